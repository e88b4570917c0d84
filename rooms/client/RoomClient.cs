namespace Skirmora.Rooms;

/// <summary>
/// Connects a player to the others, through the lobby and into a room. Offline, the same calls lead into a room for this player alone. Everything
/// runs on the calling thread; messages are handled in <see cref="Update"/>.
/// </summary>
public sealed partial class RoomClient
{
    /// <summary>How far the player is. On the player's own service, the lobby comes at once.</summary>
    enum Place
    {
        Nowhere,
        Seeking,
        Greeting,
        Lobby,
        SentOn,
        Room,
        OnTheWayOut,
    }

    readonly Func<double> clock;
    readonly ServerTalk talk;
    readonly ServerSearch search;
    readonly Dictionary<string, RoomListing> rooms = [];
    RoomService? ownService;
    string application = "";
    string version = "";
    string? region;
    Place place;
    (Line, Region?, bool) told;
    bool isPumping;
    // How many questions about friends the server hasn't answered yet.
    int questions;
    double nextSearch;
    double nextStreams;
    // When a server was last heard, not counting one that keeps the player waiting.
    double? lastHeard;
    // The last server that was greeted, and when.
    Region? last;
    double greetedAt;
    // Whether the connection broke before the player got the room that they had asked for. Then a new greeting is no good sign, because they ask
    // again at once, and the same may happen.
    bool isRoomOwed;

    /// <param name="scene">Loads the maps and makes the objects of a room.</param>
    /// <param name="clock">Seconds of real time.</param>
    /// <param name="userId">The player's id until a server assigns one; never empty.</param>
    public RoomClient(IRoomScene scene, Func<double> clock, string userId)
    {
        ArgumentException.ThrowIfNullOrEmpty(userId);
        this.clock = clock;
        talk = new ServerTalk(clock);
        search = new ServerSearch(clock);
        var properties = new Properties { IsWritable = () => true, Publish = changes => Room!.PublishPlayer(changes) };
        LocalPlayer = new RoomPlayer(0, userId, "", properties);
        Room = new CurrentRoom(talk, scene, LocalPlayer, text => Log(text), clock);
    }

    /// <summary><see cref="Line"/>, <see cref="Server"/> or <see cref="IsOffline"/> has changed.</summary>
    public event Action? LineChanged;

    /// <summary>The service has accepted this player.</summary>
    public event Action? Connected;

    /// <summary>The player is no longer in the room, or can't go online. The argument says why.</summary>
    public event Action<DisconnectCause>? Disconnected;

    /// <summary>The player is in the lobby, for the first time or again, and can enter a room.</summary>
    public event Action? LobbyEntered;

    /// <summary>The lobby's list of rooms has changed.</summary>
    public event Action? RoomsChanged;

    /// <summary>Entering a room failed.</summary>
    public event Action<EnterFailure>? EnterFailed;

    /// <summary>The answer to <see cref="FindFriends"/>.</summary>
    public event Action<IReadOnlyList<Friend>>? FriendsFound;

    /// <summary>The server has sent a notification.</summary>
    public event Action<News>? NewsCame;

    /// <summary>Receives a line about everything that was dropped, and why.</summary>
    public Action<string> Log { get; set; } = _ => { };

    /// <summary>
    /// Receives exceptions that the game throws while it handles a message; later messages are handled as usual. If this isn't set,
    /// <see cref="Update"/> throws them.
    /// </summary>
    public Action<Exception>? Failed { get; set; }

    /// <summary>The regions with servers.</summary>
    public IReadOnlyList<Region> Regions { get; set; } = [];

    /// <summary>The region that the player is connected to, otherwise the one that answered first; null if there is none.</summary>
    public Region? Server => search.Best;

    /// <summary>The player on this machine, whether or not in a room.</summary>
    public RoomPlayer LocalPlayer { get; }

    /// <summary>The name that others see. A change takes effect in the next room.</summary>
    public string Nick
    {
        get => LocalPlayer.Nick;
        set => LocalPlayer.Nick = value[..Math.Min(value.Length, Limits.NickLetters)];
    }

    /// <summary>The player's current room, or the next one.</summary>
    public CurrentRoom Room { get; }

    /// <summary>The rooms that the lobby lists.</summary>
    public IReadOnlyCollection<RoomListing> Rooms => rooms.Values;

    /// <summary>Whether the player is in the lobby and can ask for a room.</summary>
    public bool IsReady => place == Place.Lobby && !Room.IsEntering;

    /// <summary>
    /// How things stand between the game and its servers. An interruption is usually short, and where a server fails, another one often takes over, so
    /// nobody is alone until a search fails a while after a server was last heard.
    /// </summary>
    public Line Line =>
        IsOnline ? place == Place.Room && talk.IsCut ? Line.Interrupted : Line.Online
        : search.Best != null && (place == Place.Nowhere || IsOffline) ? Line.Found
        : Refusal != null || Regions.Count == 0 || search.FailedAt - (lastHeard ?? double.NegativeInfinity) > Timing.Resume ? Line.Alone
        : Line.Searching;

    /// <summary>
    /// Why the last server only lets others in: the player has connected from another machine instead, or the server speaks a different version of the
    /// protocol. Otherwise null.
    /// </summary>
    public DisconnectCause? Refusal { get; private set; }

    /// <summary>The region whose server speaks a different version of the protocol, and has therefore refused the player; null if none has.</summary>
    public Region? OtherVersion => Refusal == DisconnectCause.OtherProtocol ? last : null;

    /// <summary>Whether the server has left the player in a room on another machine, because this one returned after a long interruption.</summary>
    public bool HasGivenWay { get; private set; }

    bool IsOnline => place >= Place.Lobby && !IsOffline;

    /// <summary>Whether the player has asked to enter or leave a room, and the server hasn't answered yet.</summary>
    bool IsWaiting => IsOnline && (Room.IsEntering || place == Place.OnTheWayOut);

    /// <summary>The shared time in seconds; 0 until known.</summary>
    public double Time => talk.Time;

    /// <summary>The shared time as wrapping milliseconds, for <see cref="Stamps"/>; 0 until known.</summary>
    public int Stamp => talk.Stamp;

    /// <summary>The round-trip time to the server, in milliseconds.</summary>
    public int Ping => talk.Ping;

    /// <summary>How much has been sent and received so far.</summary>
    public Traffic Traffic => talk.Traffic;

    /// <summary>Simulates a bad network, for developers.</summary>
    public Trouble Trouble { get; } = new();

    /// <summary>Whether the player plays alone, without a server. Changing this ends the present connection.</summary>
    public bool IsOffline
    {
        get => ownService != null;
        set
        {
            if (value == IsOffline)
                return;
            HangUp();
            if (!value)
                return;
            var service = ownService = new RoomService(clock);
            Talk(_ => new LocalConnection(service, LocalPlayer.UserId));
            TakeMessages();
        }
    }

    /// <summary>
    /// Goes online: greets the first server that answers, and looks for the next one whenever the player loses it outside of a room. Does nothing if the
    /// player is already online or on the way there. Only players of the same application and version meet.
    /// </summary>
    /// <param name="region">The only region to look in; null for all.</param>
    public void Connect(string application, string version, string? region = null)
    {
        if (place != Place.Nowhere && !IsOffline)
            return;
        HangUp();
        search.Forget();
        (this.application, this.version, this.region, Refusal, place) = (application, version, region, null, Place.Seeking);
        // Only a new failure counts. After an old one, the player would seem to be alone until the server has answered the greeting.
        search.FailedAt = null;
        Ask();
    }

    /// <summary>
    /// Leaves the room and the service. If the player then connects again, this is on purpose: it ends whatever they are doing on another machine.
    /// </summary>
    public void Disconnect()
    {
        HangUp();
        search.Forget();
        (Refusal, lastHeard, search.FailedAt) = (null, null, null);
    }

    void Ask()
    {
        nextSearch = clock() + (place == Place.Seeking ? Timing.RetryEvery : Timing.SearchEvery);
        search.Start(Regions.FirstOrDefault(known => known.Name == region) is { } chosen ? [chosen] : Regions);
    }

    void Talk(Func<string, IConnection> open)
    {
        (place, greetedAt) = (Place.Greeting, clock());
        // After a long interruption, the player may be in a room on another machine. After a short one, it is the room that this machine has just lost.
        talk.Start(open, application, version, givesWay: clock() - lastHeard > Timing.Resume + Timing.Silence);
    }

    /// <summary>Called when the service has ended the connection, or is lost.</summary>
    void End(DisconnectCause cause)
    {
        var former = place;
        isRoomOwed |= IsWaiting;
        HangUp();
        Refusal = cause is DisconnectCause.TakenOver or DisconnectCause.OtherProtocol ? cause : null;
        HasGivenWay = former == Place.Greeting && cause == DisconnectCause.TakenOver;
        if (former == Place.Greeting || cause == DisconnectCause.Unreachable || isRoomOwed && clock() - lastHeard > Timing.Resume)
            search.Fail();
        else
            search.Forget();
        nextSearch = clock() + cause switch
        {
            // First the server or the game must be updated.
            DisconnectCause.OtherProtocol => Timing.UpdateEvery,
            // Somebody else has this player's place now, and would have to give it back.
            DisconnectCause.ServerFull => Timing.SearchEvery,
            _ => Timing.RetryEvery,
        };
        if (former != Place.Room && Line == Line.Searching)
            place = Place.Seeking;
        else
        {
            isRoomOwed = false;
            Disconnected?.Invoke(cause);
        }
    }

    void HangUp()
    {
        ownService = null;
        place = Place.Nowhere;
        questions = 0;
        rooms.Clear();
        talk.Stop();
        Room.Leave();
    }

    /// <summary>Enters the room with this name.</summary>
    public void Join(string room) => Enter(EnterKind.Join, room, new RoomOptions());

    /// <summary>Enters the room with this name, or opens it if there is none.</summary>
    public void JoinOrCreate(string room, RoomOptions options) => Enter(EnterKind.JoinOrCreate, room, options);

    /// <summary>Opens a room and enters it.</summary>
    public void Create(string room, RoomOptions options) => Enter(EnterKind.Create, room, options);

    /// <summary>
    /// Enters a listed room with the same number of seats and the same values of some properties, or opens a new one if there is none. While few
    /// players are online, any listed room will do.
    /// </summary>
    /// <param name="alike">The keys of those properties.</param>
    public void JoinRandom(string room, RoomOptions options, params IReadOnlyList<string> alike) =>
        Enter(EnterKind.Random, room, options, alike);

    void Enter(EnterKind kind, string room, RoomOptions options, params IReadOnlyList<string> alike)
    {
        if (!IsReady)
        {
            Log("A room was asked for outside of the lobby.");
            return;
        }
        // Offline there are no rooms to find, so every request opens one.
        Room.Ask(new EnterRequest(IsOffline ? EnterKind.Create : kind, room, options, LocalPlayer.Nick, LocalPlayer.Properties.All)
        {
            Alike = alike,
        });
        if (IsOffline)
            TakeMessages();
    }

    /// <summary>Leaves the room and returns to the lobby.</summary>
    public void LeaveRoom()
    {
        isRoomOwed = false;
        if (place != Place.Room && !Room.IsEntering)
            return;
        place = Place.OnTheWayOut;
        talk.Writer.Start(ClientMessage.Leave);
        talk.Send();
        Room.Leave();
        if (IsOffline)
            TakeMessages();
    }

    /// <summary>Asks where friends are, by their user ids. Only the first 256 are looked for.</summary>
    public void FindFriends(IReadOnlyCollection<string> userIds)
    {
        if (!IsOnline)
            return;
        talk.Writer.Start(ClientMessage.FindFriends).Number(Math.Min(userIds.Count, Limits.Friends));
        foreach (var id in userIds.Take(Limits.Friends))
            talk.Writer.Text(id);
        talk.Send();
        questions++;
    }

    /// <summary>Handles everything that has arrived, and sends what is due. Called every frame.</summary>
    public void Update()
    {
        using var memory = talk.Memory.Count();
        isRoomOwed &= IsWaiting || !IsOnline || clock() - greetedAt < Timing.Silence;
        if (IsOnline && !IsWaiting && !isRoomOwed)
            lastHeard = talk.LastHeard;
        Search();
        // This comes first, because after the machine has slept, the offline service would otherwise disconnect this player for sending nothing.
        TakeMessages();
        ownService?.Update();
        TellLine();
        if (!Room.IsJoined || talk.IsCut || clock() < nextStreams)
            return;
        nextStreams = clock() + Timing.StreamEvery;
        Room.Objects.SendStreams();
    }

    void TellLine()
    {
        if (told == (Line, Server, IsOffline))
            return;
        told = (Line, Server, IsOffline);
        LineChanged?.Invoke();
    }

    void Search()
    {
        search.Update();
        if (search.IsRunning || Refusal == DisconnectCause.TakenOver || (place > Place.Seeking && !IsOffline))
            return;
        if (place == Place.Seeking && search.Best is { } best)
        {
            last = best;
            Talk(server => new TroubledConnection(search.TakeConnection() ?? best.Open(server), Trouble, clock));
        }
        else if (place == Place.Seeking && Line == Line.Alone)
        {
            (place, isRoomOwed) = (Place.Nowhere, false);
            Disconnected?.Invoke(DisconnectCause.Unreachable);
        }
        else if (Regions.Count > 0 && clock() >= nextSearch)
            Ask();
    }
}
