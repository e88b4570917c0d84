namespace Skirmora;

// How points, kills and deaths get into the table.
public sealed partial class LeaderboardController
{
    /// <summary>How many numbers are sent for each row: the army, the bot's number if it is one, the totals and the status.</summary>
    const int NumbersOfRow = 6;

    const int NoBot = -1;

    /// <summary>How many points the counts of two peers may differ by, because free soldiers join an army a moment sooner or later.</summary>
    const int UsualDifference = 100;

    /// <summary>After this many seconds the master sends its table even if nothing has changed.</summary>
    const float LongestRest = 10;

    /// <summary>Longer than a silence can go unnoticed: if the others are heard now, they were also heard at the last check.</summary>
    const float SecondsBetweenNotes = 2;

    /// <summary>The player's points that everybody has seen, and those at the last check. The former are never lost, whatever a silence hides.</summary>
    uint safePoints, latestPoints;

    /// <summary>The table that was last sent.</summary>
    int[] sentTable = [];

    static IReadOnlyList<string> BotNames => MatchRules.Now.BotNames;

    /// <summary>How much a player can still win.</summary>
    public Allowance GainsOf(string userId)
    {
        if (!gains.TryGetValue(userId, out var known))
            gains.Add(userId, known = SwarmLogic.ArmyPoints.MeasureGains());
        return known;
    }

    /// <summary>Counts what a player's army has won or lost. Every peer does this when it sees it happen.</summary>
    /// <param name="swarmGroupId">The player's number in the room, which is also the army's id.</param>
    /// <param name="playerID">The player's user id.</param>
    /// <param name="score">Counted in full for a contest, otherwise by <see cref="Balancing.ScoreToPointsFactor"/>.</param>
    public void AddScoreToPlayer(int swarmGroupId, string playerID, int score, int kill, int death, byte status, PointIncreaseSource source)
    {
        if (Room.Find(swarmGroupId) is not { } player || player.UserId != playerID)
            return;
        // Deaths count from the first point on.
        if (Sum(currentLeaderboard.GetValueOrDefault(player), score, kill, death, source) is not { Score: > 0 } sum)
            return;
        Put(player, sum with { SwarmGroupID = swarmGroupId, Status = status }, source);
        FinishChange();
    }

    /// <summary>Counts what a bot's army has won or lost.</summary>
    public void AddScoreToBot(int swarmGroupId, string botName, int botScore, int kill, int death, byte status, PointIncreaseSource source)
    {
        var bot = FindBot(botName) ?? MakeBotPlayer(botName);
        var row = currentLeaderboard.GetValueOrDefault(bot) with { IsBot = true };
        if (Sum(row, botScore, kill, death, source) is not { } sum)
            return;
        Put(bot, sum with { SwarmGroupID = swarmGroupId, Status = status }, source);
        FinishChange();
    }

    /// <summary>The new totals; null if nothing is added.</summary>
    static PlayerScore? Sum(PlayerScore row, int score, int kill, int death, PointIncreaseSource source)
    {
        var points = source == PointIncreaseSource.LiveMission ? score : MathF.Round(score * Balancing.Instance.ScoreToPointsFactor);
        if (points < 0 || points > uint.MaxValue || kill < 0 || death < 0 || (points == 0 && kill == 0 && death == 0))
            return null;
        return row with
        {
            Score = Helpers.ClampToUint(row.Score, (uint)points),
            Kills = Helpers.ClampToUint(row.Kills, (uint)kill),
            Deaths = Helpers.ClampToUint(row.Deaths, (uint)death),
        };
    }

    /// <summary>Sends the master's scores to the others.</summary>
    void SendTable()
    {
        if (Room is not { IsMaster: true, Players.Count: > 1 } || isRoundFinished)
            return;
        shared.Call("OnTable", To.Others, LendTable());
        Cancel(TellAgain);
        After(LongestRest, TellAgain);
    }

    /// <summary>The table as it is sent. The next one overwrites it, because sending makes a copy.</summary>
    int[] LendTable()
    {
        Array.Resize(ref sentTable, currentLeaderboard.Count * NumbersOfRow);
        var free = sentTable.AsSpan();
        foreach (var (player, row) in currentLeaderboard)
        {
            var (score, kills, deaths) = row.Totals;
            ReadOnlySpan<int> numbers = [row.SwarmGroupID, row.IsBot ? NumberOf(player) : NoBot, score, kills, deaths, row.Status];
            numbers.CopyTo(free);
            free = free[NumbersOfRow..];
        }
        return sentTable;
    }

    static int NumberOf(RoomPlayer bot)
    {
        var number = 0;
        while (number < BotNames.Count && BotNames[number] != bot.Nick)
            number++;
        return number;
    }

    /// <summary>A table that was sent during this peer's silence doesn't help: more missed news will follow.</summary>
    void HandleOnTable(int[] table)
    {
        if (Room.ToldAt <= Room.HeardAgainAt)
            return;
        TakeTable(table);
        safePoints = latestPoints = OwnPoints;
    }

    uint OwnPoints => currentLeaderboard.GetValueOrDefault(Room.Local).Score;

    /// <summary>
    /// Keeps the safe points up to date when no table arrives. Points counted during a silence aren't safe, because the others didn't see them.
    /// </summary>
    void NotePoints() =>
        (safePoints, latestPoints) = Room is { IsJoined: true, IsBehind: false } && !word.IsOutdated ? (latestPoints, OwnPoints) : (safePoints, safePoints);

    void TakeTable(int[] table)
    {
        for (var rest = table.AsSpan(); rest is [var armyId, var bot, var score, var kills, var deaths, var status, ..]; rest = rest[NumbersOfRow..])
            if (FindRow(armyId, bot) is { } player)
                Correct(player, new PlayerScore(0, 0, 0, (byte)status, armyId, IsBot: bot != NoBot).With(score, kills, deaths));
        // The pot of a contest that this peer doesn't know about yet may still be paid after this.
        if (LiveMissionController.Instance is not { IsNew: true })
            word.Take();
        FinishChange();
    }

    /// <summary>The player in the room with this number, or the record of a bot.</summary>
    RoomPlayer? FindRow(int armyId, int bot)
    {
        if (bot == NoBot)
            return FindPlayer(armyId);
        return BotNames.ElementAtOrDefault(bot) is { } name
            ? FindBot(name) ?? MakeBotPlayer(name)
            : null;
    }

    void Correct(RoomPlayer player, PlayerScore masters)
    {
        // With more points than this the round would already have been over.
        var most = (uint)(Balancing.Instance.PointsNeededToWinRound + Balancing.Instance.LargestPot);
        if (unknown.Remove(player) || word.IsOutdated)
            Put(player, masters with { Score = Math.Max(Math.Min(masters.Score, most), player == Room.Local ? safePoints : 0) }, LastPointIncreaseSource);
        // However often the master sends its table, a row stays so close to this peer's own count that nobody can win that way.
        else if (currentLeaderboard.TryGetValue(player, out var own)
            && masters.Score - (own.Score - own.Correction) is >= -UsualDifference and <= UsualDifference and var correction)
            Put(player, own with { Score = masters.Score, Correction = (int)correction }, LastPointIncreaseSource);
    }

    /// <summary>A record that represents a bot wherever players are shown.</summary>
    public static RoomPlayer MakeBotPlayer(string name) => new(Helpers.GetKey(name) + FirstBotActor, "", name);

    /// <summary>A player may have a bot's name, but only bots have no user id.</summary>
    static bool IsBot(RoomPlayer player, string name) => player.UserId == "" && player.Nick == name;

    /// <summary>After the round the totals stay as they are.</summary>
    void Put(RoomPlayer player, PlayerScore news, PointIncreaseSource source)
    {
        var isKnown = currentLeaderboard.TryGetValue(player, out var known);
        if ((isRoundFinished || isDeciding) && isKnown)
            news = known with { Status = news.Status, SwarmGroupID = news.SwarmGroupID };
        currentLeaderboard[player] = news;
        if (player != Room.Local || isRoundFinished)
            return;
        LastPointIncreaseSource = source;
        GameController.Instance?.GamePoints = news.Score;
        OnPlayerPointsChanged.Raise(source, news.Score - Math.Min(news.Score, known.Score));
    }

    void FinishChange()
    {
        if (!isRoundFinished)
            GameController.Instance?.SetPlayerRank(CalcCurrentPlayerRank());
        Announce();
        if (Room.IsMaster)
            word.TellSoon();
        EvaluateMatchEnd();
    }
}
