namespace Skirmora;

/// <summary>
/// The game's connection to the other players: it updates the room client in every frame, loads the maps of the room as scenes,
/// and creates its shared objects from templates, each with a <see cref="NetworkView"/>.
/// </summary>
public sealed class Multiplayer : Component, IFrame, IRoomScene
{
    /// <summary>The maps that other players may load.</summary>
    static readonly HashSet<string> Maps = [];

    /// <summary>The templates that other players may use, and how many objects of each they may have.</summary>
    static readonly Dictionary<string, Kind> Kinds = [];

    /// <summary>
    /// Two honest peers may disagree by this many seconds about when something happened, even with <see cref="CurrentRoom.NewsAge"/> taken into
    /// account.
    /// </summary>
    public const float Tolerance = 1.5f;

    /// <summary>How many seconds the others wait for the master's decision before each of them decides by itself.</summary>
    public const float PatienceWithDecision = 5;

    /// <summary>
    /// How many seconds a player who has just joined waits for the master to load the map, start the round and send the current state. Without a limit, a
    /// hostile master could keep players waiting for ever.
    /// </summary>
    public const float PatienceWithMaster = 15;

    static RoomClient? client;

    /// <summary>The minimum number of seconds between two log messages about other players.</summary>
    const double SecondsOfComplaint = 1;

    readonly Dictionary<SharedObject, SceneObject> items = [];
    double nextComplaint;

    /// <summary>The end of the last interruption for which <see cref="OnCaughtUp"/> was raised.</summary>
    double madeUpFor = double.NegativeInfinity;

    static Multiplayer() => App.OnRestart(() => client = null);

    /// <param name="userId">The player's user id; never empty.</param>
    public Multiplayer(string userId)
    {
        client = new RoomClient(this, () => Time.Real, userId) { Log = Complain, Failed = fault => Faults.Report("A message from the room", fault) };
        client.Room.IsFriend = id => FriendsController.Instance?.GetFriends().Any(friend => friend.PlayerID == id) == true;
        PassOn(client, client.Room);
    }

    /// <summary>Passes the room client's events on to listeners in the scene.</summary>
    static void PassOn(RoomClient client, CurrentRoom room)
    {
        client.LineChanged += OnLineChanged.Raise;
        client.Connected += OnConnected.Raise;
        client.Disconnected += OnDisconnected.Raise;
        client.LobbyEntered += OnLobbyEntered.Raise;
        client.RoomsChanged += OnRoomsChanged.Raise;
        client.EnterFailed += OnEnterFailed.Raise;
        client.FriendsFound += OnFriendsFound.Raise;
        client.NewsCame += OnNewsCame.Raise;
        room.Joined += OnJoined.Raise;
        room.Left += OnLeft.Raise;
        room.PlayerEntered += OnPlayerEntered.Raise;
        room.PlayerLeft += OnPlayerLeft.Raise;
        room.MasterChanged += OnMasterChanged.Raise;
        room.Properties.Changed += OnPropertyChanged.Raise;
    }

    /// <summary>Raised when the game has found, reached or lost a server, or plays without one. Requests to a new server can be sent from then on.</summary>
    public static Signal OnLineChanged { get; } = new();

    public static Signal OnConnected { get; } = new();
    public static Signal<DisconnectCause> OnDisconnected { get; } = new();
    public static Signal OnLobbyEntered { get; } = new();
    public static Signal OnRoomsChanged { get; } = new();
    public static Signal<EnterFailure> OnEnterFailed { get; } = new();

    /// <summary>Raised when the server has answered which friends are online, and in which rooms.</summary>
    public static Signal<IReadOnlyList<Friend>> OnFriendsFound { get; } = new();

    /// <summary>Raised when the server sends unrequested news. Other players can trigger it, so anything sent in response must use AnswerSoon.</summary>
    public static Signal<News> OnNewsCame { get; } = new();
    public static Signal OnJoined { get; } = new();
    public static Signal OnLeft { get; } = new();
    public static Signal<RoomPlayer> OnPlayerEntered { get; } = new();
    public static Signal<RoomPlayer> OnPlayerLeft { get; } = new();
    public static Signal<RoomPlayer> OnMasterChanged { get; } = new();

    /// <summary>
    /// Raised after an interruption, when this player and the others have received everything that they missed from each other. Code that keeps its
    /// own copy of something, such as the score table, then asks for the master's version.
    /// </summary>
    public static Signal OnCaughtUp { get; } = new();

    /// <summary>Raised with the name of the room property that has changed.</summary>
    public static Signal<string> OnPropertyChanged { get; } = new();

    /// <summary>The regions with servers, whether or not these answer.</summary>
    public static IReadOnlyList<Region> Regions => client?.Regions ?? [];

    /// <summary>Whether the server doesn't support this version of the game.</summary>
    public static bool IsOtherVersion => client is { OtherVersion: not null };

    /// <summary>The room client of this game.</summary>
    public static RoomClient Client => client ?? throw new InvalidOperationException("The game has no way to other players yet.");

    /// <summary>
    /// Whether this peer has just joined or reconnected. If so, the messages it receives may be old, and can't be checked against the current state.
    /// Other players can't put a peer into this state, and the master is never in it, because it has to check everything.
    /// </summary>
    public static bool IsCatchingUp => Client.Room is { IsInformed: false, IsMaster: false };

    /// <summary>The real time at which the current call was sent.</summary>
    public static double SaidAt => Time.Real - Client.Room.NewsAge;

    /// <summary>Registers a scene that the master of a room may load for all players, and numbers its shared objects.</summary>
    public static void RegisterMap(string map, Func<IEnumerable<SceneObject>> content)
    {
        Maps.Add(map);
        Scenes.Register(map, () => NetworkView.Number(content()));
    }

    /// <summary>The names of the templates from which players may create shared objects.</summary>
    public static IReadOnlyCollection<string> SharedTemplates => Kinds.Keys;

    /// <summary>Forgets all registered maps and templates, so that other players can't use any.</summary>
    public static void ForgetNames()
    {
        Maps.Clear();
        Kinds.Clear();
    }

    /// <summary>Registers a template from which players may create shared objects.</summary>
    /// <param name="ofPlayer">How many of them one player may have at a time.</param>
    /// <param name="ofRoom">How many of them may belong to the room.</param>
    /// <param name="isHonest">
    /// Whether the object's maker may create it, here and now. Every peer checks this before it builds the object. The object's values can be anything,
    /// so the check must cover all that could harm others, such as its side, its damage and its number of soldiers.
    /// </param>
    public static void Register(string template, Func<SceneObject> build, int ofPlayer, int ofRoom, Func<SharedObject, bool> isHonest)
    {
        Kinds[template] = new(ofPlayer, ofRoom, isHonest);
        Templates.Register(template, build);
    }

    /// <summary>Logs a warning, but rarely enough that a hostile player can't fill the log.</summary>
    void Complain(string text)
    {
        if (Time.Real < nextComplaint)
            return;
        nextComplaint = Time.Real + SecondsOfComplaint;
        Log.Warning(text);
    }

    void IFrame.Frame()
    {
        Client.Update();
        if (Client.Room is not { IsJoined: true, IsBehind: false } room || room.HeardAgainAt == madeUpFor)
            return;
        madeUpFor = room.HeardAgainAt;
        if (double.IsFinite(madeUpFor))
            OnCaughtUp.Raise();
    }

    protected override void AppQuit() => Client.Disconnect();

    void IRoomScene.Load(string map, Action loaded) => Run(Load(map, loaded));

    static IEnumerator<Wait> Load(string map, Action loaded)
    {
        if (!Maps.Contains(map))
            Log.Error($"No map is named '{map}'.");
        else if (Scenes.Load(map) is { } load)
            yield return Wait.For(load);
        loaded();
    }

    bool IRoomScene.Create(SharedObject made)
    {
        if (!Kinds.TryGetValue(made.Template, out var kind) || !kind.Allows(made, items.Keys))
            return false;
        var item = Templates.Build(made.Template);
        item.LocalPosition = made.Position;
        item.Add(new NetworkView(made));
        items.Add(made, item);
        Scenes.Current.Add(item);
        return true;
    }

    Value IRoomScene.Cut(Value value) => Cut.Any(value);

    void IRoomScene.Destroy(SharedObject gone)
    {
        if (items.Remove(gone, out var item))
            item.Destroy();
    }
}
