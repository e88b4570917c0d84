namespace Skirmora;

// How a round ends: by points or by time, and for everybody in the same way.
public sealed partial class LeaderboardController
{
    /// <summary>What travels of a row at the end of the round: whose it is, score, kills and deaths.</summary>
    const int NumbersOfRow = 4;

    bool isRoundFinished;

    /// <summary>The time is up on this peer, and the master hasn't decided yet.</summary>
    bool isTimeUp;

    /// <summary>Raised once a round, with the winner.</summary>
    public static Signal<RoomPlayer> OnRoundFinished { get; } = new();

    public bool HasPlayerWonRound { get; private set; }

    RoomPlayer? FindLeader(IEnumerable<RoomPlayer> players) => players.MaxBy(player => currentLeaderboard[player].Score);

    /// <summary>Whoever has enough points wins at once; of several the one with the most, or the first of them in the table.</summary>
    void EvaluateMatchEnd()
    {
        if (isRoundFinished || Balancing.Instance.IsEndless || !Room.IsMaster || FindLeader(currentLeaderboard.Keys) is not { } leader)
            return;
        var score = currentLeaderboard[leader].Score;
        if (score > 0 && score >= Balancing.Instance.PointsNeededToWinRound)
            Decide(leader);
    }

    /// <summary>Ends the round, however many points there are; of several leaders the last in the table wins.</summary>
    public void TimeIsUp()
    {
        if (isRoundFinished || NetworkController.Instance is { IsConnectionLost: true }
            || GameState.Instance is { CurrentPlayMode: GameState.PlayMode.Endless })
            return;
        isTimeUp = true;
        if (Room.IsMaster)
            Decide(FindLeader(currentLeaderboard.Keys.Reverse()) ?? Room.Local);
    }

    /// <summary>
    /// Tells everybody who has won, and the totals that count: the last changes may have reached each peer in another order.
    /// </summary>
    void Decide(RoomPlayer winner)
    {
        Room.Change(isOpen: false, isVisible: false, Room.MaxPlayers);
        var table = new List<int>();
        foreach (var (player, row) in currentLeaderboard)
            table.AddRange([player.Actor, .. row.Totals]);
        shared.Call("OnRoundDecided", To.All, winner.Actor, winner.Nick, table.ToArray());
    }

    void OnRoundDecided(int winnerActor, string winnerNick, int[] table)
    {
        if (isRoundFinished)
            return;
        isRoundFinished = true;
        foreach (var row in table.Chunk(NumbersOfRow))
            if (row is [var actor, var score, var kills, var deaths] && FindRow(actor) is { } player)
                currentLeaderboard[player] = currentLeaderboard[player].With(score, kills, deaths);
        Announce();

        HasPlayerWonRound = winnerActor == Room.Local.Actor;
        // The winner may have left since.
        var winner = FindRow(winnerActor) ?? new(winnerActor, "", winnerNick);
        if (GameController.Instance is { } match)
        {
            match.PlayerOfTheMatch = winner;
            match.GamePoints = currentLeaderboard.GetValueOrDefault(Room.Local)?.Score ?? 0;
            // Others may have as many points as the winner.
            match.SetPlayerRank(HasPlayerWonRound ? 1 : Math.Max(2, CalcCurrentPlayerRank()));
        }
        MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.Combat, HasPlayerWonRound ? 2 : 1);
        OnRoundFinished.Raise(winner);
    }

    RoomPlayer? FindRow(int actor) => currentLeaderboard.Keys.FirstOrDefault(player => player.Actor == actor);
}
