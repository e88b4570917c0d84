namespace Skirmora;

/// <summary>Runs a match from start to end, and makes sure that it ends only once.</summary>
public sealed partial class GameController : Component
{
    public enum MatchState
    {
        /// <summary>There is no match, or it has ended.</summary>
        None,

        /// <summary>The player is joining a match.</summary>
        Prepared,

        /// <summary>The player is playing.</summary>
        Running,
    }

    const float SecondsOfCancel = 3, SecondsBetweenNotes = 5;

    /// <summary>In an honest battle, even beginners rarely go this many seconds without a fight.</summary>
    const float LongestLull = 60;

    /// <summary>Whether the player's army has arrived in this match.</summary>
    bool hasArmy;

    /// <summary>When the player's army last fought or, until it has, when the match began for the player.</summary>
    double foughtAt;

    /// <summary>Raised when a match has been prepared, including one to which the player is returning.</summary>
    public static Signal OnRestart { get; } = new();

    /// <summary>Raised once after each match that the player has played, whether finished or left. Statistics about matches are updated then.</summary>
    public static Signal OnMatchEnded { get; } = new();

    /// <summary>Raised when the player starts leaving a match.</summary>
    public static Signal OnPrepareCancelGame { get; } = new();

    /// <summary>Raised when the player has left a match. The arguments say whether they gave up, and whether they left without the usual wait.</summary>
    public static Signal<bool, bool> OnCancelGame { get; } = new();

    public static GameController? Instance { get => field.OrNone(); private set; }

    /// <summary>The state of the current match. Only code that doesn't join a match the usual way, such as the gallery, sets it directly.</summary>
    public MatchState CurrentMatch { get; set; }

    /// <summary>Whether the player left the match before its end, which reduces the rewards.</summary>
    public bool GameCanceled { get; set; }

    /// <summary>Whether the player was cut off from the match, for example because the machine went to sleep.</summary>
    public bool WasCutOff { get; set; }

    /// <summary>The winner of the last round.</summary>
    public RoomPlayer? PlayerOfTheMatch { get; set; }

    /// <summary>How many points the winner of the last round had.</summary>
    public uint WinnersPoints { get; set; }

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Multiplayer.OnMasterChanged, _ => BeginRound());
        Hear(NetworkController.OnPrepareToConnectToRoom, RestartGame);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(SwarmGroupController.OnSwarmUpgradesChanged, HandleOnSwarmUpgradesChanged);
        Hear(SwarmGroupController.OnSwarmDealDamage, HandleOnFight);
        Hear(SwarmGroupController.OnSwarmReceiveDamage, HandleOnFight);
        Hear(ConquerObjects.ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Every(SecondsBetweenNotes, NoteGains, firstAfter: SecondsBetweenNotes);
    }

    /// <summary>Prepares a new match. The counters are reset, unless the player is returning to the last match.</summary>
    public void RestartGame()
    {
        // The player may still be leaving the last match. Stop that, or it would end the new one.
        Stop(nameof(LeaveMatch));
        Cancel(LeaveIfNothingHappens);
        CurrentMatch = MatchState.Prepared;
        hasArmy = false;
        // A player who is rejoining counts as having left the match until that succeeds.
        GameCanceled = WasCutOff = NetworkController.Instance is { IsComingBack: true };
        if (!WasCutOff)
            ResetCounters();
        OnRestart.Raise();
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (CurrentMatch != MatchState.Prepared)
            return;
        CurrentMatch = MatchState.Running;
        (isUnpaid, GameCanceled, WasCutOff) = (true, false, false);
        foughtAt = Time.Now;
        // From now on the battle counts, even if the program crashes.
        NoteGains();
        After(Multiplayer.PatienceWithMaster, LeaveIfNothingHappens);
    }

    void HandleOnFight(SwarmController own, SwarmController enemy, int damage) => foughtAt = Time.Now;

    /// <summary>Looks for another room if the master hasn't started the round, or if there is nobody to fight.</summary>
    void LeaveIfNothingHappens()
    {
        if (IsWithoutBattle)
        {
            // There was no battle here, so the player is still joining one.
            CurrentMatch = MatchState.Prepared;
            NetworkController.Instance?.OpenAnotherRoom();
        }
    }

    /// <summary>
    /// Called when the room has no space for the player's army. That is clear before the battle counts. Only a hostile server could take the army away later, and
    /// then the player keeps what they have earned.
    /// </summary>
    public void LeaveWithoutArmy()
    {
        if (CurrentMatch == MatchState.Prepared)
            NetworkController.Instance?.TurnAway();
        else
            CancelGame(forceCancel: true, skipWaitingTime: false);
    }

    /// <summary>Whether another player is the master, and hasn't started the round, or there is nobody to fight.</summary>
    bool IsWithoutBattle =>
        CurrentMatch == MatchState.Running && Room is { IsJoined: true, IsMaster: false }
        && (!TimeController.HasRoundBegun || SwarmsController.Instance?.GetAllSwarmGroups().TrueForAll(static army => army.IsMine()) == true);

    /// <summary>Called when the player's army arrives. On the master, this starts the round for everybody.</summary>
    public void StartNewRound()
    {
        if (hasArmy)
            return;
        GameCanceled = WasCutOff;
        hasArmy = true;
        BeginRound();
    }

    /// <summary>Begins the round as the master. If a former master never did, the next one does.</summary>
    void BeginRound()
    {
        if (hasArmy && Room.IsMaster && !TimeController.HasRoundBegun)
            Room.Properties[RoomOptions.StartKey] = Multiplayer.Client.Stamp;
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        GameCanceled = false;
        isFinished = true;
        EndMatch();
    }

    /// <summary>Takes the player out of the match, unless it is already over.</summary>
    /// <param name="forceCancel">Whether the others are told that the player gives up.</param>
    public void CancelGame(bool forceCancel, bool skipWaitingTime)
    {
        if (CurrentMatch == MatchState.None)
            return;
        // A hostile master may take all enemies away in the middle of a battle, and wait for the next player.
        if (IsWithoutBattle)
            Room.Avoid();
        // Or the master keeps all enemies away from the player. Leaving a battle in which there are fights is no complaint.
        else if (CurrentMatch == MatchState.Running && Time.Now > foughtAt + LongestLull)
            Room.GiveUp();
        LiveMissionController.Instance?.StopLiveMission();
        if (forceCancel)
            LeaderboardController.Instance?.SendPlayerQuitGameRpc();
        EndMatch();
        Run(LeaveMatch(forceCancel, skipWaitingTime));
    }

    IEnumerator<Wait> LeaveMatch(bool forceCancel, bool skipWaitingTime)
    {
        OnPrepareCancelGame.Raise();
        if (!skipWaitingTime)
            yield return Wait.Seconds(SecondsOfCancel);
        OnCancelGame.Raise(forceCancel, skipWaitingTime);
        // A match that players can't leave was ended by its script, so it counts as finished.
        GameCanceled = MatchRules.Now.MayLeave;
    }

    /// <summary>Ends the match, but doesn't change the screen: the caller has to do that.</summary>
    public void EndMatch()
    {
        // Also true for a player who was cut off from the match and was still returning to it.
        var wasPlayed = CurrentMatch != MatchState.None && isUnpaid;
        CurrentMatch = MatchState.None;
        if (wasPlayed)
            OnMatchEnded.Raise();
        // Practice matches give no rewards.
        if (!MatchRules.Now.IsPaid)
            ResetCounters();
        // From now on the match's rewards belong to the player, even if the program crashes.
        if (wasPlayed)
            SaveController.Instance?.Save();
    }
}
