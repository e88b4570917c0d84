namespace Skirmora;

/// <summary>
/// The game's way to the other players: it lets the room client live in every frame, loads the maps of the room as scenes,
/// and makes its shared objects from templates, each with a <see cref="NetworkView"/>.
/// </summary>
public sealed class Multiplayer : Component, IFrame, IRoomScene
{
    /// <summary>The maps and templates that may come from outside.</summary>
    static readonly HashSet<string> Shared = [];

    static RoomClient? client;

    readonly Dictionary<SharedObject, SceneObject> items = [];

    static Multiplayer() => App.OnRestart(() => client = null);

    /// <param name="userId">Who the player is; never empty.</param>
    public Multiplayer(string userId)
    {
        client = new RoomClient(this, () => Time.Real, userId) { Log = Log.Warning };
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
    public static Signal OnJoined { get; } = new();
    public static Signal OnLeft { get; } = new();
    public static Signal<RoomPlayer> OnPlayerEntered { get; } = new();
    public static Signal<RoomPlayer> OnPlayerLeft { get; } = new();
    public static Signal<RoomPlayer> OnMasterChanged { get; } = new();

    /// <summary>A property of the room, by its name.</summary>
    public static Signal<string> OnPropertyChanged { get; } = new();

    /// <summary>The room client of this game.</summary>
    public static RoomClient Client => client ?? throw new InvalidOperationException("The game has no way to other players yet.");

    /// <summary>Names a scene that the master of a room may load for all players. What it shares gets its numbers here.</summary>
    public static void RegisterMap(string map, Func<IEnumerable<SceneObject>> content)
    {
        Shared.Add(map);
        Scenes.Register(map, () => NetworkView.Number(content()));
    }

    /// <summary>Names a template from which a player may make objects for all.</summary>
    public static void Register(string template, Func<SceneObject> build)
    {
        Shared.Add(template);
        Templates.Register(template, build);
    }

    void IFrame.Frame() => Client.Update();

    protected override void AppQuit() => Client.Disconnect();

    void IRoomScene.Load(string map, Action loaded) => Run(Load(map, loaded));

    static IEnumerator<Wait> Load(string map, Action loaded)
    {
        if (!Shared.Contains(map))
            Log.Error($"No map is named '{map}'.");
        else if (Scenes.Load(map) is { } load)
            yield return Wait.For(load);
        loaded();
    }

    bool IRoomScene.Create(SharedObject made)
    {
        if (!Shared.Contains(made.Template) || !IsHonest(made))
            return false;
        var item = Templates.Build(made.Template);
        item.LocalPosition = made.Position;
        item.Add(new NetworkView(made));
        items.Add(made, item);
        Scenes.Current.Add(item);
        return true;
    }

    // Scores and orders go by the army's id, so nobody may make an army in another one's name.
    static bool IsHonest(SharedObject made) =>
        made.Template is not (SwarmGroupTemplate.Name or SwarmTemplate.Name)
        || (made.Values is [var first] && first.TryGet(out byte[] record) && UnitValues.ReadBytes(record) is { } unit
            && (unit.PlayerType == UnitValues.Player ? unit.OwnerID == made.Maker && !made.IsRooms : made.IsRooms));

    void IRoomScene.Destroy(SharedObject gone)
    {
        if (items.Remove(gone, out var item))
            item.Destroy();
    }
}
