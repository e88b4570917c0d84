namespace Skirmora;

// How points, kills and deaths come into the table.
public sealed partial class LeaderboardController
{
    static IReadOnlyList<string> BotNames =>
        GameState.IsTraining ? BotData.TrainingBotPlayers : BotData.BotPlayers;

    /// <summary>Adds to the totals of a player. The player's own peer may do so, and the master.</summary>
    /// <param name="playerID">The player's user id.</param>
    /// <param name="score">Counted in full for a live mission, else by <see cref="Balancing.ScoreToPointsFactor"/>.</param>
    public void AddScoreToPlayer(int swarmGroupId, string playerID, int score, int kill, int death, byte status, PointIncreaseSource source)
    {
        // Each player's own peer adds up: of two that did so at the same moment, one would undo what the other has added.
        if (playerID != Room.Local.UserId && Room.Players.FirstOrDefault(player => player.UserId == playerID) is { } other)
        {
            shared.Call("OnScoreGiven", other, swarmGroupId, score, kill, death, status, (byte)source);
            return;
        }
        var row = currentLeaderboard.LastOrDefault(row => row.Key.UserId == playerID).Value;
        if (Sum(row, score, kill, death, source) is { } sum)
            SendPlayer(To.All, Helpers.GetKey(playerID), sum with { SwarmGroupID = swarmGroupId, Status = status }, source);
    }

    void OnScoreGiven(int swarmGroupId, int score, int kill, int death, byte status, byte source) =>
        AddScoreToPlayer(swarmGroupId, Room.Local.UserId, score, kill, death, status, (PointIncreaseSource)source);

    /// <summary>Adds to the totals of a bot. Only the master may.</summary>
    public void AddScoreToBot(int swarmGroupId, string botName, int botScore, int kill, int death, byte status, PointIncreaseSource source)
    {
        var row = currentLeaderboard.FirstOrDefault(row => IsBot(row.Key, botName)).Value;
        if (Sum(row, botScore, kill, death, source) is { } sum)
            SendBot(To.All, botName, sum with { SwarmGroupID = swarmGroupId, Status = status });
    }

    /// <summary>The new totals; none if nothing is added.</summary>
    static PlayerScore? Sum(PlayerScore? row, int score, int kill, int death, PointIncreaseSource source)
    {
        var points = source == PointIncreaseSource.LiveMission ? score : MathF.Round(score * Balancing.Instance.ScoreToPointsFactor);
        if (points < 0 || points > uint.MaxValue || kill < 0 || death < 0 || (points == 0 && kill == 0 && death == 0))
            return null;
        row ??= new(0, 0, 0, 0, 0, false);
        return row with
        {
            Score = Helpers.ClampToUint(row.Score, (uint)points),
            Kills = Helpers.ClampToUint(row.Kills, (uint)kill),
            Deaths = Helpers.ClampToUint(row.Deaths, (uint)death),
        };
    }

    /// <summary>Tells somebody all that is in the table.</summary>
    void SendTable(To to)
    {
        foreach (var (player, row) in currentLeaderboard)
        {
            if (row.IsBot)
                SendBot(to, player.Nick, row);
            else
                SendPlayer(to, Helpers.GetKey(player.UserId), row, LastPointIncreaseSource);
        }
    }

    void SendPlayer(To to, int playerKey, PlayerScore row, PointIncreaseSource source) =>
        shared.Call("OnPlayerScore", to, [row.SwarmGroupID, playerKey, .. row.Totals, row.Status, (byte)source]);

    void SendBot(To to, string name, PlayerScore row)
    {
        var number = BotNames.TakeWhile(known => known != name).Count();
        if (number < BotNames.Count)
            shared.Call("OnBotScore", to, [row.SwarmGroupID, (byte)number, .. row.Totals, row.Status]);
    }

    void OnPlayerScore(RoomPlayer sender, int armyId, int playerKey, int score, int kills, int deaths, byte status, byte source)
    {
        var news = new PlayerScore(0, 0, 0, status, armyId, IsBot: false).With(score, kills, deaths);
        foreach (var player in Room.Players)
        {
            if (Helpers.GetKey(player.UserId) != playerKey || (sender != player && sender != Room.Master))
                continue;
            if (!Take(player, news, (PointIncreaseSource)source))
                return;
        }
        FinishChange();
    }

    /// <summary>False if the totals are older than those in the table.</summary>
    bool Take(RoomPlayer player, PlayerScore news, PointIncreaseSource source)
    {
        var known = currentLeaderboard.GetValueOrDefault(player)?.Score ?? 0;
        if (news.Score > 0 && news.Score < known)
        {
            Log.Warning($"!!!! New score is less than current game points! - source: {source} new score: {news.Score}"
                + $" current score: {GameController.Instance?.GamePoints}");
            return false;
        }
        if (news.Score > 0 || !currentLeaderboard.ContainsKey(player))
            Put(player, news);
        if (player == Room.Local)
            TellOwnPoints(news.Score, source, added: news.Score > 0 ? news.Score - known : 0);
        return true;
    }

    void TellOwnPoints(uint score, PointIncreaseSource source, uint added)
    {
        LastPointIncreaseSource = source;
        // What is paid is what the last table shows.
        if (score > 0 && !isRoundFinished)
            GameController.Instance?.GamePoints = score;
        OnPlayerPointsChanged.Raise(source, added);
    }

    void OnBotScore(int armyId, byte botNumber, int score, int kills, int deaths, byte status)
    {
        if (BotNames.ElementAtOrDefault(botNumber) is not { } name)
            return;
        var bot = currentLeaderboard.Keys.FirstOrDefault(row => IsBot(row, name)) ?? MakeBotPlayer(name);
        Put(bot, new PlayerScore(0, 0, 0, status, armyId, IsBot: true).With(score, kills, deaths));
        FinishChange();
    }

    /// <summary>A record that stands for a bot wherever players are shown.</summary>
    public static RoomPlayer MakeBotPlayer(string name) => new(Helpers.GetKey(name) + FirstBotActor, "", name);

    /// <summary>A player may have a bot's name, but only bots have no user id.</summary>
    static bool IsBot(RoomPlayer player, string name) => player.UserId == "" && player.Nick == name;

    /// <summary>After the round the totals stay as they are.</summary>
    void Put(RoomPlayer player, PlayerScore news) =>
        currentLeaderboard[player] = isRoundFinished && currentLeaderboard.GetValueOrDefault(player) is { } final
            ? final with { Status = news.Status, SwarmGroupID = news.SwarmGroupID }
            : news;

    void FinishChange()
    {
        if (!isRoundFinished)
            GameController.Instance?.SetPlayerRank(CalcCurrentPlayerRank());
        Announce();
        EvaluateMatchEnd();
    }
}
