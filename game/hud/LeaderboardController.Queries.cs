namespace Skirmora;

// What others ask of the table.
public sealed partial class LeaderboardController
{
    public IReadOnlyDictionary<RoomPlayer, PlayerScore> GetCurrentLeaderboard() => currentLeaderboard;

    public int GetNumberOfRankedPlayers() => currentLeaderboard.Count;

    /// <summary>The place of the local player, from 1.</summary>
    public int CalcCurrentPlayerRank() => CalcCurrentPlayerRank(Room.Local.UserId, isBot: false);

    /// <summary>The place of a player or bot, from 1. Who isn't in the table comes after all who are.</summary>
    /// <param name="id">The player's user id, or the bot's name.</param>
    public int CalcCurrentPlayerRank(string id, bool isBot) =>
        1 + currentLeaderboard.OrderByDescending(row => row.Value.Score)
            .TakeWhile(row => (isBot ? row.Key.Nick : row.Key.UserId) != id).Count();

    public uint GetScoreOfPlayer(int swarmGroupId) =>
        currentLeaderboard.Values.FirstOrDefault(row => row.SwarmGroupID == swarmGroupId)?.Score ?? 0;

    public string GetPlayerName(int swarmGroupId) =>
        currentLeaderboard.FirstOrDefault(row => row.Value.SwarmGroupID == swarmGroupId).Key?.Nick ?? "unknown";

    public uint GetLeaderScore() => GetActiveScores().DefaultIfEmpty().Max();

    /// <summary>The army with most points; none as long as nobody has any.</summary>
    public SwarmGroupController? GetLeadingArmy()
    {
        var (best, id) = (0u, 0);
        foreach (var row in currentLeaderboard.Values)
            if (row.Score > best)
                (best, id) = (row.Score, row.SwarmGroupID);
        return best > 0 ? SwarmsController.Instance?.GetSwarmGroupByID(id) : null;
    }

    /// <summary>The points of the first and the second army.</summary>
    public (uint First, uint Second) GetBestScores()
    {
        var (first, second) = (0u, 0u);
        foreach (var row in currentLeaderboard.Values)
            if (row.Score > first)
                (first, second) = (row.Score, first);
            else if (row.Score > second)
                second = row.Score;
        return (first, second);
    }

    public uint GetLastPlayerScore() => GetActiveScores().DefaultIfEmpty(currentLeaderboard.Count == 0 ? 0 : uint.MaxValue).Min();

    IEnumerable<uint> GetActiveScores() => currentLeaderboard.Values.Where(row => row.Status == 0).Select(row => row.Score);

    public uint GetScoreOfBestBot() => currentLeaderboard.Values.Where(row => row.IsBot).Select(row => row.Score).DefaultIfEmpty().Max();

    /// <summary>Whether somebody who isn't in the room has more points than the local player.</summary>
    public bool DidAiWonMatch()
    {
        var own = currentLeaderboard.GetValueOrDefault(Room.Local)?.Score ?? 0;
        return currentLeaderboard.Any(row => Room.Find(row.Key.Actor) == null && row.Value.Score > own);
    }

    public bool IsHumanPlayer(RoomPlayer player)
    {
        if (currentLeaderboard.TryGetValue(player, out var row))
            return !row.IsBot;
        Log.Warning("Unable to tell, if player is human or not, no entry in currentLeaderBoard!");
        return false;
    }
}
