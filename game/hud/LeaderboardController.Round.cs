namespace Skirmora;

// The end of a round, by points or by time, with the same result for everybody.
public sealed partial class LeaderboardController
{
    /// <summary>The room property that holds the winning army's id.</summary>
    public const string WinnerKey = "Winner";

    bool isRoundFinished;

    /// <summary>Whether this player has decided the round as the master, but the server hasn't confirmed it yet.</summary>
    bool isDeciding;

    /// <summary>Whether the time is up on this peer, but the master hasn't decided yet.</summary>
    bool isTimeUp;

    /// <summary>Whether strangers could still be sent into the round when the master told this player the scores.</summary>
    bool wasInTime;

    /// <summary>Raised once per round, with the winner.</summary>
    public static Signal<RoomPlayer> OnRoundFinished { get; } = new();

    public bool IsRoundFinished => isRoundFinished;

    /// <summary>Whether the round is over for this player, or will be as soon as the server has confirmed it.</summary>
    public bool IsDecided => isRoundFinished || isDeciding;

    public bool HasPlayerWonRound { get; private set; }

    /// <summary>The player with the most points. A tie goes to the first in the table, or to the last when the time is up.</summary>
    RoomPlayer? FindLeader() =>
        (isTimeUp ? currentLeaderboard.Keys.Reverse() : currentLeaderboard.Keys).MaxBy(player => currentLeaderboard[player].Score);

    void EvaluateMatchEnd()
    {
        if (IsDecided || !IsOver(tolerance: 0))
            return;
        // Don't decide while the connection is interrupted: the others may have other scores, or may have already decided.
        if (Room.IsBehind)
            this.AnswerSoon(EvaluateMatchEnd);
        else if (Room.IsMaster)
            Decide();
        else if (!IsPending(DecideAlone))
            After(Multiplayer.PatienceWithDecision, DecideAlone);
    }

    /// <summary>
    /// Called every second. As the master, hides the room from strangers while the round is nearly over, and shows it again if the leader leaves.
    /// Friends enter by the room's name at any time.
    /// </summary>
    void ShowOrHideRoom()
    {
        if (Room is { IsMaster: true, IsOpen: true, IsBehind: false } && !NetworkController.IsRoomSecret && Room.IsVisible == IsNearlyOver)
            Room.Change(Room.IsOpen, isVisible: !IsNearlyOver, Room.MaxPlayers);
    }

    /// <summary>Whether somebody has nine tenths of the points, or a newcomer's battle would be over at once.</summary>
    bool IsNearlyOver =>
        IsOver(tolerance: Balancing.Instance.PointsNeededToWinRound / 10)
        || (TimeController.HasTimeLimit && TimeController.Instance?.GetRemainingTime() < ShortestBattle + SecondsToArrive);

    /// <summary>Whether the time is up, or the leader has enough points to win. With a tolerance, that many points fewer are enough.</summary>
    bool IsOver(int tolerance) => isTimeUp || (GetLeaderScore() is > 0 and var best && best + tolerance >= MatchRules.Now.PointsToWin);

    /// <summary>Called when the time is up. Ends the round, whatever the scores are.</summary>
    public void TimeIsUp()
    {
        if (isRoundFinished || NetworkController.Instance is { IsConnectionLost: true })
            return;
        isTimeUp = true;
        EvaluateMatchEnd();
    }

    /// <summary>Ends the round as the master.</summary>
    void Decide()
    {
        var winner = FindLeader() ?? Room.Local;
        var armyId = SendDecision(winner);
        if (Room.Players.Count == 1)
        {
            Finish(winner);
            return;
        }
        Room.Properties[WinnerKey] = armyId;
        isDeciding = true;
        Cancel(DecideAlone);
        Run(FinishOnceHeard(winner, armyId));
    }

    /// <summary>Lets nobody else in, and sends the others the winner and the final scores. Returns the id of the winner's army.</summary>
    int SendDecision(RoomPlayer winner)
    {
        Room.Change(isOpen: false, isVisible: false, Room.MaxPlayers);
        var armyId = currentLeaderboard.TryGetValue(winner, out var row) ? row.SwarmGroupID : winner.Actor;
        shared.Call("OnRoundDecided", To.Others, armyId, LendTable());
        return armyId;
    }

    /// <summary>Checks again whether the round is over, because the previous master may have fallen silent or left before ending it.</summary>
    void HandleOnMasterChanged(RoomPlayer master)
    {
        // The room refuses what this player has decided during a silence, so what the others sent meanwhile counts again.
        if (isDeciding && Room.Properties.IsUnderway(WinnerKey))
            StopDeciding();
        // After this player has ended the round alone, the others may still be waiting. Once the winner leaves, they couldn't tell who has won.
        if (isRoundFinished && Room.IsMaster && GameController.Instance?.PlayerOfTheMatch is { } winner)
            SendDecision(winner);
        EvaluateMatchEnd();
    }

    void StopDeciding()
    {
        isDeciding = false;
        Stop(nameof(FinishOnceHeard));
    }

    /// <summary>
    /// Ends the round here once the server has confirmed it. If the connection breaks before that, a new master may decide differently.
    /// </summary>
    IEnumerator<Wait> FinishOnceHeard(RoomPlayer winner, int armyId)
    {
        while (Room.Properties.IsUnderway(WinnerKey))
            yield return Wait.Frame;
        isDeciding = false;
        // The server refuses to store the winner if the room has too many properties. The decision counts anyway if this player is still the master.
        if (!isRoundFinished && (Room.IsMaster || Room.Properties.Get(WinnerKey, 0) == armyId))
            Finish(winner);
        else
            EvaluateMatchEnd();
    }

    /// <summary>
    /// Called when the master hasn't ended the round in time. Checks the scores again, because the master's table may have corrected them.
    /// </summary>
    void DecideAlone()
    {
        if (Room.IsBehind)
            EvaluateMatchEnd();
        else if (!isRoundFinished && IsOver(tolerance: 0))
            Finish(FindLeader() ?? Room.Local);
    }

    /// <summary>
    /// Handles the master's decision. Ignores it if the round can't be over yet. If the named winner is far behind the leader, the leader wins
    /// instead.
    /// </summary>
    void OnRoundDecided(int winnerId, int[] table)
    {
        if (isRoundFinished)
            return;
        // A new master has decided, so this player's own decision never reached the others.
        isDeciding = false;
        TakeTable(table);
        if (isRoundFinished || !(IsOver(UsualDifference) || TimeController.Instance is { WasTimeUp: true }))
            return;
        var (winner, row) = currentLeaderboard.FirstOrDefault(row => row.Value.SwarmGroupID == winnerId);
        Finish(winner != null && row.Score + UsualDifference >= GetLeaderScore() ? winner : FindLeader() ?? Room.Local);
    }

    /// <summary>Players who were in the room for fewer seconds than this haven't really played the battle.</summary>
    const float ShortestBattle = 30;

    /// <summary>The longest time from the lobby's choice of a room until the player is in it.</summary>
    const float SecondsToArrive = 10;

    /// <summary>
    /// Whether the round ended just after the player had joined late. That doesn't count as a defeat, and doesn't use up anything rented for one battle.
    /// </summary>
    public bool WasOverAtOnce =>
        isRoundFinished && !Room.Local.Properties.Get(ComesBackKey, false)
        && Time.Real - joinedAt is < ShortestBattle and var stay && TimeController.Instance?.RoundSeconds > stay + Multiplayer.Tolerance;

    /// <summary>Whether the player is still in the countdown. If the round ends then, it doesn't count, and the player is sent to another room.</summary>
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
        // The master should have hidden the room. It may be hostile, and end the round whenever somebody joins, so don't return.
        if (WasOverAtOnce && !wasInTime)
            Room.Avoid();
        Announce();
        HasPlayerWonRound = winner == Room.Local;
        if (GameController.Instance is { } match)
        {
            match.PlayerOfTheMatch = winner;
            match.WinnersPoints = currentLeaderboard.GetValueOrDefault(winner).Score;
            match.GamePoints = currentLeaderboard.GetValueOrDefault(Room.Local).Score;
            // Only the winner is first, even if others have as many points.
            match.SetPlayerRank(HasPlayerWonRound ? 1 : Math.Max(2, CalcCurrentPlayerRank()));
        }
        MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.Combat, HasPlayerWonRound ? 2 : 1);
        OnRoundFinished.Raise(winner);
    }
}
