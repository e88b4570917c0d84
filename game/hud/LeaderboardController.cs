namespace Skirmora;

/// <summary>
/// Keeps the score table of a match. Every peer counts for itself what the armies win and lose, so nobody can claim anything. The master's
/// table tells those who come late what was before, and evens out the little in which two games differ.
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

    /// <summary>A player's property: the connection broke, and the points from before still count.</summary>
    public const string ComesBackKey = "comesBack";

    /// <summary>Keeps the records that stand for bots apart from the players.</summary>
    const int FirstBotActor = 1000;

    // The order of the rows decides ties. A new row comes last, or takes the place of the one that was removed last.
    readonly Dictionary<RoomPlayer, PlayerScore> currentLeaderboard = [];

    /// <summary>The rows of players who are gone, by user id: some come back.</summary>
    readonly Dictionary<string, PlayerScore> departed = [];

    /// <summary>The round had begun when this peer came.</summary>
    bool isLate;

    /// <summary>When the player came into the room, in real time.</summary>
    double joinedAt;

    /// <summary>They come back into a round that they had left before this peer came: what they had then only the others know.</summary>
    readonly HashSet<RoomPlayer> unknown = [];

    /// <summary>What each player may still win, by user id: who comes back has won before.</summary>
    readonly Dictionary<string, Allowance> gains = [];
    SharedObject shared = null!;

    /// <summary>Who has counted from the beginning, and heard the others all the time, knows better than the master.</summary>
    MastersWord word = null!;

    /// <summary>Raised with the table when it has changed.</summary>
    public static Signal<Dictionary<RoomPlayer, PlayerScore>> OnLeaderboardChanged { get; } = new();

    /// <summary>Raised with what the player got points for, and how many.</summary>
    public static Signal<PointIncreaseSource, uint> OnPlayerPointsChanged { get; } = new();

    public static LeaderboardController? Instance { get => field.OrNone(); private set; }

    /// <summary>What the player's last points were for.</summary>
    public PointIncreaseSource LastPointIncreaseSource { get; private set; }

    /// <summary>Another peer may have counted something that the master hasn't. A lambda, so that it isn't taken for an answer that is due.</summary>
    Action TellAgain => field ??= () => SendTable();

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
    }

    void HandleOnRestart()
    {
        (isRoundFinished, isTimeUp) = (false, false);
        // Whoever comes back into a match has won them there.
        if (GameController.Instance is not { WasCutOff: true })
            safePoints = latestPoints = 0;
        ClearCurrentLeaderboard();
    }

    public void ClearCurrentLeaderboard()
    {
        Cancel(DecideAlone);
        Cancel(EvaluateMatchEnd);
        Stop(nameof(FinishOnceHeard));
        isDeciding = false;
        currentLeaderboard.Clear();
        departed.Clear();
        unknown.Clear();
        gains.Clear();
    }

    void HandleOnJoined()
    {
        (isLate, joinedAt) = (TimeController.HasRoundBegun, Time.Real);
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

    /// <summary>The last master may have left before it could decide the round.</summary>
    void HandleOnMasterChanged(RoomPlayer master) => EvaluateMatchEnd();

    /// <summary>Takes a bot whose army is gone out of the table.</summary>
    public void RemoveBot(string botName)
    {
        if (!isRoundFinished)
            Remove(row => IsBot(row, botName));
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
