namespace Skirmora;

// How a round ends: by points or by time, and for everybody in the same way.
public sealed partial class LeaderboardController
{
    /// <summary>The room's property that names the army which has won.</summary>
    const string WinnerKey = "Winner";

    bool isRoundFinished;

    /// <summary>This player has decided the round as its master, and the room may not have heard it yet.</summary>
    bool isDeciding;

    /// <summary>The time is up on this peer, and the master hasn't decided yet.</summary>
    bool isTimeUp;

    /// <summary>Raised once a round, with the winner.</summary>
    public static Signal<RoomPlayer> OnRoundFinished { get; } = new();

    public bool IsRoundFinished => isRoundFinished;

    public bool HasPlayerWonRound { get; private set; }

    /// <summary>Of several with the same points the first in the table, or the last when the time is up.</summary>
    RoomPlayer? FindLeader() =>
        (isTimeUp ? currentLeaderboard.Keys.Reverse() : currentLeaderboard.Keys).MaxBy(player => currentLeaderboard[player].Score);

    void EvaluateMatchEnd()
    {
        if (isRoundFinished || isDeciding || !IsOver(tolerance: 0))
            return;
        // For the others it may be otherwise, or they have decided already.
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

    /// <summary>Ends the round, however many points there are.</summary>
    public void TimeIsUp()
    {
        if (isRoundFinished || NetworkController.Instance is { IsConnectionLost: true })
            return;
        isTimeUp = true;
        EvaluateMatchEnd();
    }

    /// <summary>Tells everybody who has won, and how the master has counted.</summary>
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

    /// <summary>If the line breaks just now, the room gets another master, and the battle of the others may end otherwise.</summary>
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

    /// <summary>The master says nothing. Nobody waits for it for ever, if the round is still over: a table may have come meanwhile.</summary>
    void DecideAlone()
    {
        if (Room.IsBehind)
            EvaluateMatchEnd();
        else if (!isRoundFinished && IsOver(tolerance: 0))
            Finish(FindLeader() ?? Room.Local);
    }

    /// <summary>A master ends no round that can't be over, and makes nobody win who is far behind.</summary>
    void OnRoundDecided(int winnerId, int[] table)
    {
        if (isRoundFinished)
            return;
        // Nobody has heard what this player decided alone meanwhile.
        isDeciding = false;
        TakeTable(table);
        if (isRoundFinished || !(IsOver(UsualDifference) || TimeController.Instance is { WasTimeUp: true }))
            return;
        var (winner, row) = currentLeaderboard.FirstOrDefault(row => row.Value.SwarmGroupID == winnerId);
        Finish(winner != null && row.Score + UsualDifference >= GetLeaderScore() ? winner : FindLeader() ?? Room.Local);
    }

    /// <summary>Whoever was there for fewer seconds has had no battle.</summary>
    const float ShortestBattle = 30;

    /// <summary>
    /// The player came late, and the round was over a moment later. That counts as no defeat, and ends nothing that was rented for one battle.
    /// </summary>
    public bool WasOverAtOnce =>
        isRoundFinished && !Room.Local.Properties.Get(ComesBackKey, false)
        && Time.Real - joinedAt is < ShortestBattle and var stay && TimeController.Instance?.RoundSeconds > stay + Multiplayer.Tolerance;

    /// <summary>The round ends during the player's countdown, so it is nobody's defeat but a reason to fight elsewhere.</summary>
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
        // Its master may do this to whoever comes.
        if (WasOverAtOnce)
            Room.Avoid();
        Announce();
        HasPlayerWonRound = winner == Room.Local;
        if (GameController.Instance is { } match)
        {
            match.PlayerOfTheMatch = winner;
            match.WinnersPoints = currentLeaderboard.GetValueOrDefault(winner).Score;
            match.GamePoints = currentLeaderboard.GetValueOrDefault(Room.Local).Score;
            // Others may have as many points as the winner.
            match.SetPlayerRank(HasPlayerWonRound ? 1 : Math.Max(2, CalcCurrentPlayerRank()));
        }
        MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.Combat, HasPlayerWonRound ? 2 : 1);
        OnRoundFinished.Raise(winner);
    }
}
