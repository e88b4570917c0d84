namespace Skirmora;

// Queries of the score table.
public sealed partial class LeaderboardController
{
    public Dictionary<RoomPlayer, PlayerScore> GetCurrentLeaderboard() => currentLeaderboard;

    [Unused] public int GetNumberOfRankedPlayers() => currentLeaderboard.Count;

    /// <summary>The place of the local player, from 1.</summary>
    public int CalcCurrentPlayerRank() => CalcCurrentPlayerRank(Room.Local.UserId, isBot: false);

    /// <summary>The place of a player or bot, from 1. Anyone who isn't in the table comes last.</summary>
    /// <param name="id">The player's user id, or the bot's name.</param>
    public int CalcCurrentPlayerRank(string id, bool isBot)
    {
        var own = isBot ? FindBot(id) : FindPlayer(id);
        if (own == null)
            return currentLeaderboard.Count + 1;
        var (score, rank, isAbove) = (currentLeaderboard[own].Score, 1, true);
        foreach (var (player, row) in currentLeaderboard)
        {
            isAbove &= player != own;
            // If scores are equal, the earlier row ranks higher.
            if (row.Score > score || isAbove && row.Score == score)
                rank++;
        }
        return rank;
    }

    RoomPlayer? FindPlayer(string userId)
    {
        foreach (var player in currentLeaderboard.Keys)
            if (player.UserId == userId)
                return player;
        return null;
    }

    RoomPlayer? FindPlayer(int armyId)
    {
        foreach (var player in currentLeaderboard.Keys)
            if (player.UserId != "" && player.Actor == armyId)
                return player;
        return null;
    }

    RoomPlayer? FindBot(string name)
    {
        foreach (var player in currentLeaderboard.Keys)
            if (IsBot(player, name))
                return player;
        return null;
    }

    public uint GetScoreOfPlayer(int swarmGroupId)
    {
        foreach (var row in currentLeaderboard.Values)
            if (row.SwarmGroupID == swarmGroupId)
                return row.Score;
        return 0;
    }

    [Unused]
    public string GetPlayerName(int swarmGroupId) =>
        currentLeaderboard.FirstOrDefault(row => row.Value.SwarmGroupID == swarmGroupId).Key?.Nick ?? "unknown";

    public uint GetLeaderScore()
    {
        var most = 0u;
        foreach (var row in currentLeaderboard.Values)
            if (row.Status == 0)
                most = Math.Max(most, row.Score);
        return most;
    }

    /// <summary>The army with the most points; null if nobody has any.</summary>
    public SwarmGroupController? GetLeadingArmy()
    {
        var (best, id) = (0u, 0);
        foreach (var row in currentLeaderboard.Values)
            if (row.Score > best)
                (best, id) = (row.Score, row.SwarmGroupID);
        return best > 0 ? SwarmsController.Instance?.GetSwarmGroupByID(id) : null;
    }

    /// <summary>The two highest scores.</summary>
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

    public uint GetLastPlayerScore()
    {
        var least = currentLeaderboard.Count == 0 ? 0 : uint.MaxValue;
        foreach (var row in currentLeaderboard.Values)
            if (row.Status == 0)
                least = Math.Min(least, row.Score);
        return least;
    }

    [Unused] public uint GetScoreOfBestBot() => currentLeaderboard.Values.Where(row => row.IsBot).Select(row => row.Score).DefaultIfEmpty().Max();

    /// <summary>Whether a bot, or a player who has left, has more points than the local player.</summary>
    [Unused]
    public bool DidAiWonMatch()
    {
        var own = currentLeaderboard.GetValueOrDefault(Room.Local).Score;
        return currentLeaderboard.Any(row => Room.Find(row.Key.Actor) == null && row.Value.Score > own);
    }

    [Unused]
    public bool IsHumanPlayer(RoomPlayer player)
    {
        if (currentLeaderboard.TryGetValue(player, out var row))
            return !row.IsBot;
        Log.Warning("Unable to tell, if player is human or not, no entry in currentLeaderBoard!");
        return false;
    }
}
