namespace Skirmora;

/// <summary>
/// Keeps the score table of a match. Every peer counts for itself what the armies win and lose, so nobody can claim a false score. The master's table
/// gives latecomers the earlier scores, and corrects small differences between peers.
/// </summary>
public sealed partial class LeaderboardController : Component
{
    /// <summary>What points are given for.</summary>
    public enum PointIncreaseSource : byte
    {
        Mercenary,
        RangeAttack,
        MeleeAttack,
        EnemyKilled,
        TerrorGoatAttack,
        LiveMission,
    }

    /// <summary>The player property that says whether the player has returned after a lost connection. If so, the earlier points are kept.</summary>
    public const string ComesBackKey = "comesBack";

    /// <summary>Bots are numbered from here, to tell them apart from players.</summary>
    const int FirstBotActor = 1000;

    // The order of the rows decides ties. A new row is added at the end, or fills the gap of the last one removed.
    readonly Dictionary<RoomPlayer, PlayerScore> currentLeaderboard = [];

    /// <summary>The rows of players who have left, by user id, in case they return.</summary>
    readonly Dictionary<string, PlayerScore> departed = [];

    /// <summary>Whether the round had begun when this peer joined.</summary>
    bool isLate;

    /// <summary>When the player entered the room, in real time.</summary>
    double joinedAt;

    /// <summary>Players who had left before this peer joined, and returned afterwards. This peer doesn't know their earlier points.</summary>
    readonly HashSet<RoomPlayer> unknown = [];

    /// <summary>How many points each player can still gain. Stored by user id, so that leaving and returning doesn't reset it.</summary>
    readonly Dictionary<string, Allowance> gains = [];
    SharedObject shared = null!;

    /// <summary>
    /// Decides whether the master's scores replace those counted here, which only happens after this peer has joined late or been cut off.
    /// </summary>
    MastersWord word = null!;

    /// <summary>Raised with the table when it has changed.</summary>
    public static Signal<Dictionary<RoomPlayer, PlayerScore>> OnLeaderboardChanged { get; } = new();

    /// <summary>Raised with the reason for the player's new points, and how many there are.</summary>
    public static Signal<PointIncreaseSource, uint> OnPlayerPointsChanged { get; } = new();

    public static LeaderboardController? Instance { get => field.OrNone(); private set; }

    /// <summary>What the player's latest points were given for.</summary>
    public PointIncreaseSource LastPointIncreaseSource { get; private set; }

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        word = new(this, shared, "Table", SendTable);
        shared.Receive<int[]>("OnTable", From.Master, HandleOnTable);
        shared.Receive<RoomPlayer, int>("OnPlayerQuitGame", From.Anybody, OnPlayerQuitGame);
        shared.Receive<int, int[]>("OnRoundDecided", From.Master, OnRoundDecided);
    }

    protected override void Activated()
    {
        Hear(GameController.OnRestart, HandleOnRestart);
        Hear(Multiplayer.OnJoined, HandleOnJoined);
        Hear(Multiplayer.OnPlayerEntered, HandleOnPlayerEntered);
        Hear(Multiplayer.OnPlayerLeft, HandleOnPlayerLeft);
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
        Hear(Multiplayer.OnLeft, ClearCurrentLeaderboard);
        Every(SecondsBetweenNotes, NotePoints, firstAfter: SecondsBetweenNotes);
        Every(1, ShowOrHideRoom, firstAfter: 1);
    }

    void HandleOnRestart()
    {
        (isRoundFinished, isTimeUp) = (false, false);
        // A player who returns to a match keeps the points won there.
        if (GameController.Instance is not { WasCutOff: true })
            safePoints = latestPoints = 0;
        ClearCurrentLeaderboard();
    }

    public void ClearCurrentLeaderboard()
    {
        Cancel(DecideAlone);
        Cancel(EvaluateMatchEnd);
        StopDeciding();
        currentLeaderboard.Clear();
        departed.Clear();
        unknown.Clear();
        gains.Clear();
    }

    void HandleOnJoined()
    {
        (isLate, wasInTime, joinedAt) = (TimeController.HasRoundBegun, false, Time.Real);
        if (!isLate)
            word.Take();
        foreach (var player in Room.Players)
            AddRow(player);
        Announce();
    }

    void HandleOnPlayerEntered(RoomPlayer player)
    {
        AddRow(player);
        Announce();
    }

    void AddRow(RoomPlayer player)
    {
        var comesBack = player.Properties.Get(ComesBackKey, false);
        if (!departed.Remove(player.UserId, out var former) && comesBack && isLate)
            unknown.Add(player);
        if (!comesBack)
            former = default;
        if (player == Room.Local)
            former = former with { Score = safePoints };
        currentLeaderboard.TryAdd(player, former with { SwarmGroupID = player.Actor });
    }

    void Announce() => OnLeaderboardChanged.Raise(currentLeaderboard);

    void HandleOnPlayerLeft(RoomPlayer player)
    {
        if (isRoundFinished)
            return;
        if (currentLeaderboard.TryGetValue(player, out var row))
            departed[player.UserId] = row;
        Remove(row => row == player);
    }

    /// <summary>Removes a bot from the table, because its army is gone.</summary>
    public void RemoveBot(string botName)
    {
        if (!isRoundFinished)
            Remove(row => IsBot(row, botName));
    }

    /// <summary>
    /// Moves a bot's points to its new name. If the table already has a row with that name, that one counts. The old name may belong to another bot by now.
    /// </summary>
    public void RenameBot(int armyId, string old, string name)
    {
        if (isRoundFinished || old == name || FindBot(old) is not { } bot || currentLeaderboard[bot].SwarmGroupID != armyId)
            return;
        currentLeaderboard.TryAdd(FindBot(name) ?? MakeBotPlayer(name), currentLeaderboard[bot]);
        RemoveBot(old);
    }

    void Remove(Func<RoomPlayer, bool> isMeant)
    {
        if (currentLeaderboard.Keys.FirstOrDefault(isMeant) is { } player)
            currentLeaderboard.Remove(player);
        Announce();
    }

    /// <summary>Tells the others that the player gives up.</summary>
    public void SendPlayerQuitGameRpc()
    {
        if (Room.IsJoined)
            shared.Call("OnPlayerQuitGame", To.Others, Room.Local.Actor);
    }

    void OnPlayerQuitGame(RoomPlayer sender, int actor)
    {
        if (!isRoundFinished)
            Remove(row => row == sender);
    }
}
