namespace Skirmora;

/// <summary>
/// The game's way to the other players: it lets the room client live in every frame, loads the maps of the room as scenes,
/// and makes its shared objects from templates, each with a <see cref="NetworkView"/>.
/// </summary>
public sealed class Multiplayer : Component, IFrame, IRoomScene
{
    /// <summary>The maps that may come from outside.</summary>
    static readonly HashSet<string> Maps = [];

    /// <summary>The templates that may come from outside, and who may have how many of them.</summary>
    static readonly Dictionary<string, Kind> Kinds = [];

    /// <summary>
    /// By so many seconds two honest games may differ in when something was, after <see cref="CurrentRoom.NewsAge"/> is taken into account.
    /// </summary>
    public const float Tolerance = 1.5f;

    /// <summary>Seconds that the others wait for a decision of the master. Then their own count decides.</summary>
    public const float PatienceWithDecision = 5;

    /// <summary>
    /// Seconds that a player who has just come waits for the master's map, for the round to begin, and for word of how things are. Whoever waited
    /// longer could be kept forever.
    /// </summary>
    public const float PatienceWithMaster = 15;

    static RoomClient? client;

    /// <summary>The complaints about other players that are written down: no more than this one at a time.</summary>
    const double SecondsOfComplaint = 1;

    readonly Dictionary<SharedObject, SceneObject> items = [];
    double nextComplaint;

    /// <summary>The end of the last silence that is made up for.</summary>
    double madeUpFor = double.NegativeInfinity;

    static Multiplayer() => App.OnRestart(() => client = null);

    /// <param name="userId">Who the player is; never empty.</param>
    public Multiplayer(string userId)
    {
        client = new RoomClient(this, () => Time.Real, userId) { Log = Complain, Failed = fault => Faults.Report("A message from the room", fault) };
        PassOn(client, client.Room);
    }

    /// <summary>What the room client tells, for those who listen in the scene.</summary>
    static void PassOn(RoomClient client, CurrentRoom room)
    {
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

    public static Signal OnConnected { get; } = new();
    public static Signal<DisconnectCause> OnDisconnected { get; } = new();
    public static Signal OnLobbyEntered { get; } = new();
    public static Signal OnRoomsChanged { get; } = new();
    public static Signal<EnterFailure> OnEnterFailed { get; } = new();

    /// <summary>Where those friends are for whom the room client was asked.</summary>
    public static Signal<IReadOnlyList<Friend>> OnFriendsFound { get; } = new();

    /// <summary>The server tells something of its own accord. Others cause it, so whoever sends something for it does so with AnswerSoon.</summary>
    public static Signal<News> OnNewsCame { get; } = new();
    public static Signal OnJoined { get; } = new();
    public static Signal OnLeft { get; } = new();
    public static Signal<RoomPlayer> OnPlayerEntered { get; } = new();
    public static Signal<RoomPlayer> OnPlayerLeft { get; } = new();
    public static Signal<RoomPlayer> OnMasterChanged { get; } = new();

    /// <summary>
    /// After a silence this player has heard again what was said meanwhile, and the others what it did. Who has counted alone asks now how things are.
    /// </summary>
    public static Signal OnCaughtUp { get; } = new();

    /// <summary>A property of the room, by its name.</summary>
    public static Signal<string> OnPropertyChanged { get; } = new();

    /// <summary>Where there are servers; nowhere while there is no way to them.</summary>
    public static IReadOnlyList<Region> Regions => client?.Regions ?? [];

    /// <summary>The server can't talk to this version of the game.</summary>
    public static bool IsOtherVersion => client is { IsOtherVersion: true };

    /// <summary>The room client of this game.</summary>
    public static RoomClient Client => client ?? throw new InvalidOperationException("The game has no way to other players yet.");

    /// <summary>
    /// This peer has just come, or hears again after a while, and what it hears of may be old: whoever did it may be elsewhere now. Nobody else
    /// can bring that about. A master decides, so it never takes anything on trust.
    /// </summary>
    public static bool IsCatchingUp => Client.Room is { IsInformed: false, IsMaster: false };

    /// <summary>The real time at which was said what is happening now: whoever counts seconds from a call, or judges when one was, asks this.</summary>
    public static double SaidAt => Time.Real - Client.Room.NewsAge;

    /// <summary>Names a scene that the master of a room may load for all players. What it shares gets its numbers here.</summary>
    public static void RegisterMap(string map, Func<IEnumerable<SceneObject>> content)
    {
        Maps.Add(map);
        Scenes.Register(map, () => NetworkView.Number(content()));
    }

    /// <summary>The names of the templates from which players may make objects for all.</summary>
    public static IReadOnlyCollection<string> SharedTemplates => Kinds.Keys;

    /// <summary>Lets nothing come from outside until it is named again.</summary>
    public static void ForgetNames()
    {
        Maps.Clear();
        Kinds.Clear();
    }

    /// <summary>Names a template from which a player may make objects for all.</summary>
    /// <param name="ofPlayer">So many of them one player may have at a time.</param>
    /// <param name="ofRoom">So many of them the master may have made for the room.</param>
    /// <param name="isHonest">
    /// Whether its maker may make this one, here and now. Every peer asks before it builds the object: its values may be anything,
    /// so this judges all by which it could harm others, such as for whom it fights, how hard it hits and how many there are.
    /// </param>
    public static void Register(string template, Func<SceneObject> build, int ofPlayer, int ofRoom, Func<SharedObject, bool> isHonest)
    {
        Kinds[template] = new(ofPlayer, ofRoom, isHonest);
        Templates.Register(template, build);
    }

    /// <summary>What a hostile player does mustn't fill the log.</summary>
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
