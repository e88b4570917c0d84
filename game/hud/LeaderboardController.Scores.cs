namespace Skirmora;

// How points, kills and deaths come into the table.
public sealed partial class LeaderboardController
{
    /// <summary>What travels of a row: the army, a bot's number or none, the totals and the status.</summary>
    const int NumbersOfRow = 6;

    const int NoBot = -1;

    /// <summary>By so many points two games may differ, as free soldiers come to an army a moment sooner or later.</summary>
    const int UsualDifference = 100;

    /// <summary>After so many seconds the master tells its table also when nothing has changed.</summary>
    const float LongestRest = 10;

    /// <summary>Longer than a silence that nobody notices: a player who hears the others now also heard them at the last look.</summary>
    const float SecondsBetweenNotes = 2;

    /// <summary>The player's points as everybody saw them, and those at the last look. They are never lost, whatever a silence hides.</summary>
    uint safePoints, latestPoints;

    /// <summary>The table as it was sent last.</summary>
    int[] sentTable = [];

    static IReadOnlyList<string> BotNames => MatchRules.Now.BotNames;

    /// <summary>What a player may still win.</summary>
    public Allowance GainsOf(string userId)
    {
        if (!gains.TryGetValue(userId, out var known))
            gains.Add(userId, known = SwarmLogic.ArmyPoints.MeasureGains());
        return known;
    }

    /// <summary>Counts what a player's army has won or lost. Every peer does so when it sees it.</summary>
    /// <param name="swarmGroupId">The player's number in the room, which is that of the army.</param>
    /// <param name="playerID">The player's user id.</param>
    /// <param name="score">Counted in full for a live mission, else by <see cref="Balancing.ScoreToPointsFactor"/>.</param>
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

    /// <summary>The new totals; none if nothing is added.</summary>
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

    /// <summary>The master tells the others how it has counted.</summary>
    void SendTable()
    {
        if (Room is not { IsMaster: true, Players.Count: > 1 } || isRoundFinished)
            return;
        shared.Call("OnTable", To.Others, LendTable());
        Cancel(TellAgain);
        After(LongestRest, TellAgain);
    }

    /// <summary>The table as it travels. The next one is written over it, as whoever sends it copies it.</summary>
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

    /// <summary>A table from a silence of this peer doesn't help: more that was missed comes after it.</summary>
    void HandleOnTable(int[] table)
    {
        if (Room.ToldAt <= Room.HeardAgainAt)
            return;
        TakeTable(table);
        safePoints = latestPoints = OwnPoints;
    }

    uint OwnPoints => currentLeaderboard.GetValueOrDefault(Room.Local).Score;

    /// <summary>
    /// For a player whose master keeps its table to itself, or who is the master. What is counted during a silence stays out: the others don't see it.
    /// </summary>
    void NotePoints() =>
        (safePoints, latestPoints) = Room is { IsJoined: true, IsBehind: false } && !word.IsOutdated ? (latestPoints, OwnPoints) : (safePoints, safePoints);

    void TakeTable(int[] table)
    {
        for (var rest = table.AsSpan(); rest is [var armyId, var bot, var score, var kills, var deaths, var status, ..]; rest = rest[NumbersOfRow..])
            if (FindRow(armyId, bot) is { } player)
                Correct(player, new PlayerScore(0, 0, 0, (byte)status, armyId, IsBot: bot != NoBot).With(score, kills, deaths));
        // The pot of a contest that this peer doesn't know yet may be paid after that.
        if (LiveMissionController.Instance is not { IsNew: true })
            word.Take();
        FinishChange();
    }

    /// <summary>The player of the room with that number, or the record of a bot.</summary>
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
        // With more than that the round would have been over before.
        var most = (uint)(Balancing.Instance.PointsNeededToWinRound + Balancing.Instance.LargestPot);
        if (unknown.Remove(player) || word.IsOutdated)
            Put(player, masters with { Score = Math.Max(Math.Min(masters.Score, most), player == Room.Local ? safePoints : 0) }, LastPointIncreaseSource);
        // However often the master tells its table, a row stays so near to the own count that nobody wins by it.
        else if (currentLeaderboard.TryGetValue(player, out var own)
            && masters.Score - (own.Score - own.Correction) is >= -UsualDifference and <= UsualDifference and var correction)
            Put(player, own with { Score = masters.Score, Correction = (int)correction }, LastPointIncreaseSource);
    }

    /// <summary>A record that stands for a bot wherever players are shown.</summary>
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
