namespace Skirmora;

// How a round ends: by points or by time, and for everybody in the same way.
public sealed partial class LeaderboardController
{
    /// <summary>The room's property with the winning army.</summary>
    const string WinnerKey = "Winner";

    bool isRoundFinished;

    /// <summary>Whether this player, as the master, has decided the round, but the room may not know it yet.</summary>
    bool isDeciding;

    /// <summary>Whether the time is up on this peer, but the master hasn't decided yet.</summary>
    bool isTimeUp;

    /// <summary>Raised once per round, with the winner.</summary>
    public static Signal<RoomPlayer> OnRoundFinished { get; } = new();

    public bool IsRoundFinished => isRoundFinished;

    public bool HasPlayerWonRound { get; private set; }

    /// <summary>The player with the most points. Of several, the first in the table, or the last when the time is up.</summary>
    RoomPlayer? FindLeader() =>
        (isTimeUp ? currentLeaderboard.Keys.Reverse() : currentLeaderboard.Keys).MaxBy(player => currentLeaderboard[player].Score);

    void EvaluateMatchEnd()
    {
        if (isRoundFinished || isDeciding || !IsOver(tolerance: 0))
            return;
        // It may be different for the others, or they may have already decided.
        if (Room.IsBehind)
            this.AnswerSoon(EvaluateMatchEnd);
        else if (Room.IsMaster)
            Decide();
        else if (!IsPending(DecideAlone))
            After(Multiplayer.PatienceWithDecision, DecideAlone);
    }

    /// <summary>Whether somebody has enough points, or the time is up.</summary>
    bool IsOver(int tolerance) => isTimeUp || (!MatchRules.Now.IsEndless && HasWinner(tolerance));

    bool HasWinner(int tolerance) =>
        GetLeaderScore() is > 0 and var best && best + tolerance >= Balancing.Instance.PointsNeededToWinRound;

    /// <summary>Ends the round, whatever the scores are.</summary>
    public void TimeIsUp()
    {
        if (isRoundFinished || NetworkController.Instance is { IsConnectionLost: true })
            return;
        isTimeUp = true;
        EvaluateMatchEnd();
    }

    /// <summary>Tells everybody who has won, and the master's scores.</summary>
    void Decide()
    {
        Room.Change(isOpen: false, isVisible: false, Room.MaxPlayers);
        var winner = FindLeader() ?? Room.Local;
        var armyId = currentLeaderboard.TryGetValue(winner, out var row) ? row.SwarmGroupID : winner.Actor;
        if (Room.Players.Count == 1)
        {
            Finish(winner);
            return;
        }
        shared.Call("OnRoundDecided", To.Others, armyId, LendTable());
        Room.Properties[WinnerKey] = armyId;
        isDeciding = true;
        Cancel(DecideAlone);
        Run(FinishOnceHeard(winner, armyId));
    }

    /// <summary>If the connection breaks at this moment, the room gets a new master, and the battle may end differently for the others.</summary>
    IEnumerator<Wait> FinishOnceHeard(RoomPlayer winner, int armyId)
    {
        while (Room.Properties.IsUnderway(WinnerKey))
            yield return Wait.Frame;
        isDeciding = false;
        // The room may have no space left for a property, but then this player is still its master.
        if (!isRoundFinished && (Room.IsMaster || Room.Properties.Get(WinnerKey, 0) == armyId))
            Finish(winner);
        else
            EvaluateMatchEnd();
    }

    /// <summary>
    /// Called when the master stays silent for too long. The round may no longer be over, because a table may have arrived in the meantime.
    /// </summary>
    void DecideAlone()
    {
        if (Room.IsBehind)
            EvaluateMatchEnd();
        else if (!isRoundFinished && IsOver(tolerance: 0))
            Finish(FindLeader() ?? Room.Local);
    }

    /// <summary>A master can't end a round that isn't over, or make somebody win who is far behind.</summary>
    void OnRoundDecided(int winnerId, int[] table)
    {
        if (isRoundFinished)
            return;
        // The others never heard what this player decided as the master.
        isDeciding = false;
        TakeTable(table);
        if (isRoundFinished || !(IsOver(UsualDifference) || TimeController.Instance is { WasTimeUp: true }))
            return;
        var (winner, row) = currentLeaderboard.FirstOrDefault(row => row.Value.SwarmGroupID == winnerId);
        Finish(winner != null && row.Score + UsualDifference >= GetLeaderScore() ? winner : FindLeader() ?? Room.Local);
    }

    /// <summary>A player who was there for fewer seconds than this hasn't had a battle.</summary>
    const float ShortestBattle = 30;

    /// <summary>
    /// Whether the player joined late, and the round was over a moment later. That is no defeat, and doesn't use up anything rented for one battle.
    /// </summary>
    public bool WasOverAtOnce =>
        isRoundFinished && !Room.Local.Properties.Get(ComesBackKey, false)
        && Time.Real - joinedAt is < ShortestBattle and var stay && TimeController.Instance?.RoundSeconds > stay + Multiplayer.Tolerance;

    /// <summary>Whether the round ends during the player's countdown. That is no defeat, but a reason to fight somewhere else.</summary>
    static bool IsOnlyComingIn =>
        GameController.Instance is { CurrentMatch: GameController.MatchState.Prepared, WasCutOff: false };

    void Finish(RoomPlayer winner)
    {
        isRoundFinished = true;
        Cancel(DecideAlone);
        if (IsOnlyComingIn)
        {
            NetworkController.Instance?.TurnAway();
            return;
        }
        // A hostile master may end the round for everybody who joins.
        if (WasOverAtOnce)
            Room.Avoid();
        Announce();
        HasPlayerWonRound = winner == Room.Local;
        if (GameController.Instance is { } match)
        {
            match.PlayerOfTheMatch = winner;
            match.WinnersPoints = currentLeaderboard.GetValueOrDefault(winner).Score;
            match.GamePoints = currentLeaderboard.GetValueOrDefault(Room.Local).Score;
            // Others may have the same number of points as the winner.
            match.SetPlayerRank(HasPlayerWonRound ? 1 : Math.Max(2, CalcCurrentPlayerRank()));
        }
        MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.Combat, HasPlayerWonRound ? 2 : 1);
        OnRoundFinished.Raise(winner);
    }
}
