namespace Skirmora;

// Counts points, kills and deaths, and compares them with the master's table.
public sealed partial class LeaderboardController
{
    /// <summary>How many numbers are sent for each row: the army's id, the bot's number, the score, the kills, the deaths and the status.</summary>
    const int NumbersOfRow = 6;

    const int NoBot = -1;

    /// <summary>
    /// How far apart the counts of two honest peers may be, in points, because free soldiers don't join an army at the same moment everywhere.
    /// </summary>
    const int UsualDifference = 100;

    /// <summary>Seconds after which the master sends its table again, even if nothing has changed.</summary>
    const float LongestRest = 10;

    /// <summary>
    /// Seconds between two updates of the safe points. An interruption is noticed in less time than this. So if none is noticed now, the connection was
    /// fine at the last update, and the others have counted the points that the player had then.
    /// </summary>
    const float SecondsBetweenNotes = 2;

    /// <summary>
    /// The safe points, which all other peers are sure to have counted, and the player's points at the last update. Even after an interruption, the
    /// player keeps the safe points.
    /// </summary>
    uint safePoints, latestPoints;

    /// <summary>The table that was last sent.</summary>
    int[] sentTable = [];

    static IReadOnlyList<string> BotNames => MatchRules.Now.BotNames;

    /// <summary>The limit on how many points a player can still gain, so that a cheating master can't give anybody too many.</summary>
    public Allowance GainsOf(string userId)
    {
        if (!gains.TryGetValue(userId, out var known))
            gains.Add(userId, known = SwarmLogic.ArmyPoints.MeasureGains());
        return known;
    }

    /// <summary>Adds to a player's points, kills and deaths. Every peer does this for the events that it sees itself.</summary>
    /// <param name="swarmGroupId">The player's number in the room, which is also the army's id.</param>
    /// <param name="playerID">The player's user id.</param>
    /// <param name="score">Counted in full if it is for a contest, otherwise multiplied by <see cref="Balancing.ScoreToPointsFactor"/>.</param>
    public void AddScoreToPlayer(int swarmGroupId, string playerID, int score, int kill, int death, byte status, PointIncreaseSource source)
    {
        if (Room.Find(swarmGroupId) is not { } player || player.UserId != playerID)
            return;
        // Deaths only count once a player has points.
        if (Sum(currentLeaderboard.GetValueOrDefault(player), score, kill, death, source) is not { Score: > 0 } sum)
            return;
        Put(player, sum with { SwarmGroupID = swarmGroupId, Status = status }, source);
        FinishChange();
    }

    /// <summary>Adds to a bot's points, kills and deaths.</summary>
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

    /// <summary>Sends the master's scores to the others, and again after a while, in case the peers' counts differ.</summary>
    void SendTable()
    {
        if (Room is not { IsMaster: true, Players.Count: > 1 } || isRoundFinished)
            return;
        shared.Call("OnTable", To.Others, LendTable());
        Cancel(SendTable);
        After(LongestRest, SendTable);
    }

    /// <summary>The table in the format in which it is sent. The array is reused, because sending makes a copy.</summary>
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

    /// <summary>
    /// Handles the master's table. A table sent while this peer was cut off counts, too: if the others are cut off before they can send a newer one, this
    /// peer may have to lead the battle.
    /// </summary>
    void HandleOnTable(int[] table)
    {
        TakeTable(table);
        // After a silence, this peer's own count may be wrong until a newer table has arrived.
        if (Room.ToldAt > Room.HeardAgainAt)
            safePoints = latestPoints = OwnPoints;
    }

    uint OwnPoints => currentLeaderboard.GetValueOrDefault(Room.Local).Score;

    /// <summary>
    /// Called regularly to update the safe points. Points counted during an interruption aren't safe, because the others may not have counted them.
    /// </summary>
    void NotePoints() =>
        (safePoints, latestPoints) = Room is { IsJoined: true, IsBehind: false } && !word.IsOutdated ? (latestPoints, OwnPoints) : (safePoints, safePoints);

    void TakeTable(int[] table)
    {
        for (var rest = table.AsSpan(); rest is [var armyId, var bot, var score, var kills, var deaths, var status, ..]; rest = rest[NumbersOfRow..])
            if (FindRow(armyId, bot) is { } player)
                Correct(player, new PlayerScore(0, 0, 0, (byte)status, armyId, IsBot: bot != NoBot).With(score, kills, deaths));
        if (word.IsOutdated)
            wasInTime = !IsNearlyOver;
        // Until this peer knows the state of the contests, it may fail to count a pot, so keep accepting the master's table.
        if (LiveMissionController.Instance is not { IsNew: true })
            word.Take();
        FinishChange();
    }

    /// <summary>
    /// The player whose army has this id, or the record that represents the bot with this number. Null for a bot whose army is already gone here: nobody
    /// would remove its row again.
    /// </summary>
    RoomPlayer? FindRow(int armyId, int bot)
    {
        if (bot == NoBot)
            return FindPlayer(armyId);
        if (BotNames.ElementAtOrDefault(bot) is not { } name || SwarmsController.Instance is { } armies && armies.GetSwarmGroupByID(armyId) == null)
            return null;
        return FindBot(name) ?? MakeBotPlayer(name);
    }

    void Correct(RoomPlayer player, PlayerScore masters)
    {
        // Nobody can have more points than this, because the round would already be over. Endless matches have no limit, except for what a master can give
        // this player: a hostile one would make the player rich.
        var most = MatchRules.Now.IsEndless && player != Room.Local
            ? int.MaxValue
            : (uint)(Balancing.Instance.PointsNeededToWinRound + Balancing.Instance.LargestPot);
        if (unknown.Remove(player) || word.IsOutdated)
            Put(player, masters with { Score = Math.Max(Math.Min(masters.Score, most), player == Room.Local ? safePoints : 0) }, LastPointIncreaseSource);
        // Small corrections are accepted. They don't add up, because each one is measured against this peer's own count.
        else if (currentLeaderboard.TryGetValue(player, out var own)
            && masters.Score - (own.Score - own.Correction) is >= -UsualDifference and <= UsualDifference and var correction)
            Put(player, own with { Score = masters.Score, Correction = (int)correction }, LastPointIncreaseSource);
    }

    /// <summary>A record that represents a bot wherever players are shown.</summary>
    public static RoomPlayer MakeBotPlayer(string name) => new(Helpers.GetKey(name) + FirstBotActor, "", name);

    /// <summary>A player may have a bot's name, but only bots have no user id.</summary>
    static bool IsBot(RoomPlayer player, string name) => player.UserId == "" && player.Nick == name;

    /// <summary>Updates a row. The totals no longer change once the round is over.</summary>
    void Put(RoomPlayer player, PlayerScore news, PointIncreaseSource source)
    {
        var isKnown = currentLeaderboard.TryGetValue(player, out var known);
        if (IsDecided && isKnown)
            news = known with { Status = news.Status, SwarmGroupID = news.SwarmGroupID };
        // The player's points are saved and sent as an int, and a hostile master can give them billions.
        news = news with { Score = Math.Min(news.Score, int.MaxValue) };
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
