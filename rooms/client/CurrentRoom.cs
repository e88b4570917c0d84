namespace Skirmora.Rooms;

/// <summary>The room as this player sees it. The same object serves one room after another, so listeners subscribe once.</summary>
public sealed class CurrentRoom
{
    readonly ServerTalk talk;
    readonly IRoomScene scene;
    readonly List<RoomPlayer> players = [];

    readonly Grudges grudges;

    // Whether a random join led here. Players who were invited, follow a friend or return have chosen this room on purpose.
    bool cameByChance;
    bool isInside;
    bool hasReleased;
    int mapsLoading;
    EnterRequest? asked;
    // Changes when the room is left, so that a map that finishes loading afterwards is ignored.
    int stay;

    internal CurrentRoom(ServerTalk talk, IRoomScene scene, RoomPlayer local, Action<string> log, Func<double> clock)
    {
        (this.talk, this.scene, Local, grudges) = (talk, scene, local, new(clock, id => IsFriend(id)));
        Properties = new Properties { IsWritable = () => IsMaster, Publish = PublishProperties };
        Objects = new SharedObjects(talk, scene, this, log);
    }

    /// <summary>This player has joined, and the room's map is loaded.</summary>
    public event Action? Joined;

    /// <summary>This player has left the room, or lost the connection to it.</summary>
    public event Action? Left;

    /// <summary>Another player came in.</summary>
    public event Action<RoomPlayer>? PlayerEntered;

    /// <summary>Another player is gone, and its objects with it.</summary>
    public event Action<RoomPlayer>? PlayerLeft;

    /// <summary>The room has a new master.</summary>
    public event Action<RoomPlayer>? MasterChanged;

    /// <summary>True from <see cref="Joined"/> to <see cref="Left"/>.</summary>
    public bool IsJoined { get; private set; }

    /// <summary>The room's name. After leaving, it stays until the next room is entered.</summary>
    public string Name { get; private set; } = "";

    /// <summary>How many seats the room has.</summary>
    public int MaxPlayers { get; private set; }

    /// <summary>Whether others may enter.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the lobby lists the room.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Everybody in the room in the order in which they came, the same on every peer.</summary>
    public IReadOnlyList<RoomPlayer> Players => players;

    /// <summary>The player on this machine.</summary>
    public RoomPlayer Local { get; }

    /// <summary>The player who decides for everybody; null outside of a room.</summary>
    public RoomPlayer? Master { get; private set; }

    /// <summary>Whether this player decides for everybody. While the role is being handed over, nobody does for a moment.</summary>
    public bool IsMaster => Master == Local && !hasReleased;

    /// <summary>
    /// Whether this player's view of the room may be out of date, because it has just joined, or its connection or machine stopped for a while. It
    /// may even wrongly believe that it is the master.
    /// </summary>
    public bool IsBehind => talk.IsBehind;

    /// <inheritdoc cref="ServerTalk.IsInformed"/>
    public bool IsInformed => talk.IsInformed;

    /// <summary>
    /// The shared time at which this player last began to receive messages again after an interruption; far in the past if there was none. During an
    /// interruption, its state may have differed from the others'.
    /// </summary>
    public double HeardAgainAt => talk.HeardAgainAt;

    /// <summary>
    /// How many seconds ago the call or the object that is being handled was sent; 0 at all other times. Timers that are started in response must
    /// begin that long ago, so that they end at the right time even if the message was late.
    /// </summary>
    public double NewsAge => Objects.NewsAge;

    /// <summary>Whether a call or an object that came from the server is being handled, and not one that was made on this machine.</summary>
    public bool IsHearing => Objects.IsHearing;

    /// <summary>The shared time at which the call or the object that is being handled was sent, to compare with <see cref="HeardAgainAt"/>.</summary>
    public double ToldAt => talk.Time - NewsAge;

    /// <summary>The room's properties.</summary>
    public Properties Properties { get; }

    /// <summary>The objects that all peers share.</summary>
    public SharedObjects Objects { get; }

    /// <summary>Whether the room's map is loaded or being loaded.</summary>
    public bool HasMap { get; private set; }

    /// <summary>Whether the user with this id is a friend. Random joins never avoid friends.</summary>
    public Func<string, bool> IsFriend { get; set; } = _ => false;

    /// <summary>Whether a map is being loaded. Until that is done, nothing else happens in the room.</summary>
    public bool IsLoading => mapsLoading > 0;

    /// <summary>Whether this player has asked for a room and not been answered yet.</summary>
    public bool IsEntering => asked != null;

    /// <summary>The player with that number; null if it isn't in the room.</summary>
    public RoomPlayer? Find(int actor)
    {
        foreach (var player in players)
            if (player.Actor == actor)
                return player;
        return null;
    }

    /// <summary>Changes who can enter and see the room. Only the master can.</summary>
    public void Change(bool isOpen, bool isVisible, int maxPlayers)
    {
        if (!IsMaster)
            return;
        (IsOpen, IsVisible, MaxPlayers) = (isOpen, isVisible, maxPlayers);
        talk.Writer.Start(ClientMessage.ChangeRoom).Number(maxPlayers).Bool(isOpen).Bool(isVisible);
        talk.Send();
    }

    /// <summary>Hands the master's role over. Only the master can.</summary>
    public void MakeMaster(RoomPlayer next)
    {
        if (!IsMaster || next == Master)
            return;
        talk.Writer.Start(ClientMessage.HandOverMaster).Number(next.Actor);
        talk.Send();
    }

    /// <summary>
    /// Reports a master that fails to make a decision, or decides something impossible. If most of the others complain, too, somebody else becomes
    /// master. A complaint may be a mistake, so random joins only avoid a master after several.
    /// </summary>
    public void ReportMaster()
    {
        // While this player's own connection is broken, it isn't the master's fault that nothing arrives.
        if (Master == null || Master == Local || talk.IsCut)
            return;
        if (cameByChance)
            grudges.Complain(Master.UserId);
        talk.Writer.Start(ClientMessage.ReportMaster).Number(Master.Actor);
        talk.Send();
    }

    /// <summary>
    /// Called when the player gives up a battle without fights. After the third with the same master, random joins avoid that master for a while.
    /// The room isn't told, because the player may only have looked on. It doesn't count if a friend is there, to whom the player may want to return.
    /// </summary>
    public void GiveUp()
    {
        if (cameByChance && !talk.IsCut && Master is { } master && master != Local && !players.Exists(player => IsFriend(player.UserId)))
            grudges.Complain(master.UserId);
    }

    /// <summary>
    /// Called when this room turned out to have no battle to join. Random joins then avoid this room for a while, and after a second one its master, too.
    /// </summary>
    /// <returns>
    /// Whether to try another random join. After several such rooms in a row, it is better to open a new one: hostile players may have opened all the
    /// others.
    /// </returns>
    public bool Avoid()
    {
        if (!cameByChance)
            return false;
        grudges.Leave(Name, Master?.UserId ?? "");
        return grudges.MayFindBattle;
    }

    /// <summary>Loads the room's map on every peer, including those that join later. Only the master can, and only once.</summary>
    public void LoadMap(string map)
    {
        if (!IsMaster || HasMap)
            return;
        talk.Writer.Start(ClientMessage.LoadMap).Text(map);
        talk.Send();
        Load(map, () => { });
    }

    void Load(string map, Action then)
    {
        HasMap = true;
        mapsLoading++;
        var during = stay;
        scene.Load(map, () =>
        {
            if (during != stay)
                return;
            mapsLoading--;
            then();
        });
    }

    bool PublishProperties(KeyValuePair<string, Value>[] changes) => SendProperties(ofRoom: true, changes);

    // Changes can already be sent while this player is entering: they arrive after the request to enter.
    internal bool PublishPlayer(KeyValuePair<string, Value>[] changes) =>
        (isInside || IsEntering) && SendProperties(ofRoom: false, changes);

    bool SendProperties(bool ofRoom, KeyValuePair<string, Value>[] changes)
    {
        talk.Writer.Start(ClientMessage.ChangeProperties).Bool(ofRoom).Properties(changes);
        talk.Send();
        return true;
    }

    internal void Ask(EnterRequest request)
    {
        asked = request with { AvoidedMasters = grudges.Masters, AvoidedRooms = grudges.Rooms };
        asked.Write(talk.Writer);
        talk.Send();
    }

    /// <summary>Resends the request to enter, this time to the server that this player was redirected to.</summary>
    internal void AskAgain()
    {
        Local.Properties.Settle();
        Ask(asked! with { PlayerProperties = Local.Properties.All, IsSentOn = true });
    }

    internal void Refuse()
    {
        asked = null;
        Local.Properties.Settle();
    }

    /// <summary>Reads the state of a room that has let this player in, and returns its map. A room that can't be read counts as no answer.</summary>
    internal string Read(MessageReader message)
    {
        Name = message.Name();
        (MaxPlayers, IsOpen, IsVisible) = (message.Number(), message.Bool(), message.Bool());
        var map = message.Name();
        Properties.Reset(message.Properties());
        var (actor, master, count) = (message.Number(), message.Number(), message.Number());
        players.Clear();
        for (; count > 0; count--)
            Add(ReadPlayer(ref message, actor));
        Master = Find(master);
        if (Master == null || !players.Contains(Local))
            throw new OffenceException(DisconnectCause.BrokenMessage, "A room without this player or a master.");
        return map;
    }

    internal void Enter(string map)
    {
        cameByChance = asked is { Kind: EnterKind.Random };
        asked = null;
        hasReleased = false;
        isInside = true;
        if (map.Length == 0)
            ReportJoined();
        else
            Load(map, ReportJoined);
    }

    void ReportJoined()
    {
        IsJoined = true;
        // The player who opened the room has nothing to catch up on.
        if (!IsMaster)
            talk.CatchUp();
        Joined?.Invoke();
    }

    RoomPlayer ReadPlayer(ref MessageReader message, int localActor = 0)
    {
        var (actor, userId, nick, properties) = (message.Number(), message.Name(), message.Name(), message.Properties());
        if (actor == localActor)
        {
            Local.Actor = actor;
            return Local;
        }
        var player = new RoomPlayer(actor, userId, scene.Cut(nick).Or(""));
        player.Properties.Reset(properties);
        return player;
    }

    void Add(RoomPlayer player)
    {
        if (players.Count >= Limits.Players)
            throw new OffenceException(DisconnectCause.LimitExceeded, "A room with too many players.");
        players.Add(player);
    }

    internal void Leave()
    {
        asked = null;
        Local.Properties.Settle();
        if (!isInside)
            return;
        isInside = false;
        mapsLoading = 0;
        HasMap = false;
        stay++;
        Objects.Clear();
        players.Clear();
        Master = null;
        Local.Actor = 0;
        Properties.Settle();
        if (!IsJoined)
            return;
        IsJoined = false;
        Left?.Invoke();
    }

    internal void Receive(ServerMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ServerMessage.PlayerEntered:
                var newcomer = ReadPlayer(ref message);
                Add(newcomer);
                PlayerEntered?.Invoke(newcomer);
                break;
            case ServerMessage.PlayerLeft:
                RemovePlayer(message.Number());
                break;
            case ServerMessage.RoomChanged:
                (MaxPlayers, IsOpen, IsVisible) = (message.Number(), message.Bool(), message.Bool());
                break;
            case ServerMessage.PropertiesChanged:
                var (author, owner) = (message.Number(), message.Number());
                var table = owner == 0 ? Properties : Find(owner)?.Properties;
                table?.Receive(message.Properties(), areOwn: author == Local.Actor);
                break;
            case ServerMessage.ReleaseMaster:
                hasReleased = true;
                talk.Writer.Start(ClientMessage.ReleasedMaster);
                talk.Send();
                break;
            case ServerMessage.MasterChanged:
                ChangeMaster(message.Number());
                break;
            case ServerMessage.MapChanged:
                Load(message.Name(), () => { });
                break;
            default:
                Objects.Receive(kind, message);
                break;
        }
    }

    void RemovePlayer(int actor)
    {
        if (Find(actor) is not { } player)
            return;
        players.Remove(player);
        Objects.RemoveOf(actor);
        PlayerLeft?.Invoke(player);
    }

    void ChangeMaster(int actor)
    {
        if (Find(actor) is not { } master)
            return;
        Master = master;
        hasReleased = false;
        Objects.TellMaster(master);
        MasterChanged?.Invoke(master);
    }
}
