namespace Skirmora.Rooms;

/// <summary>
/// Connects a player to the others, through the lobby and into a room. Offline, the same calls lead into a room for this player alone. Everything
/// runs on the calling thread; messages are handled in <see cref="Update"/>.
/// </summary>
public sealed partial class RoomClient
{
    enum Place
    {
        Nowhere,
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
    bool givesWay;
    Region? talkedTo;
    Place place;
    bool isTalking;
    bool isChoosingRegion;
    (Line, Region?) told;
    bool isPumping;
    double nextSearch;
    double nextStreams;
    double lastHeard = double.NegativeInfinity;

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

    /// <summary><see cref="Line"/> or <see cref="Server"/> has changed.</summary>
    public event Action? LineChanged;

    /// <summary>The service has accepted this player.</summary>
    public event Action? Connected;

    /// <summary>The connection is over; the argument says why.</summary>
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
    public Region? Server => IsConnected && !IsOffline ? talkedTo : search.Best;

    /// <summary>The name of the region that answered first. The game saves it for the next launch.</summary>
    public string? BestRegion => search.Best?.Name;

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

    /// <summary>Whether the service has accepted this player; always true offline.</summary>
    public bool IsConnected => talk.IsOpen;

    /// <summary>Whether the client is still looking for a server, or waiting for its answer to the greeting.</summary>
    public bool IsConnecting => isChoosingRegion || (isTalking && !IsConnected);

    /// <summary>Whether the player is in the lobby and can ask for a room.</summary>
    public bool IsReady => IsConnected && place == Place.Lobby && !Room.IsEntering;

    /// <summary>Whether one of our servers answers.</summary>
    public bool IsServerReachable => IsConnected && !IsOffline ? !talk.IsCut : search.Best != null;

    /// <summary>Whether the connection broke before the server could let the player into a room.</summary>
    public bool IsLeftWaiting => place == Place.Lobby && Room.IsEntering && talk.IsCut;

    /// <summary>
    /// Whether no server is to be expected. An interruption is usually short, and where a server fails, another one often takes over, so this only
    /// becomes true a while after one was last heard.
    /// </summary>
    public bool IsAlone => !IsServerReachable
        && (IsTakenOver || IsOtherVersion || Regions.Count == 0 || (search.HasLooked && clock() - lastHeard > Timing.Resume));

    /// <summary>How things stand between the game and its servers.</summary>
    public Line Line =>
        IsConnected && !IsOffline ? talk.IsCut ? Line.Interrupted : Line.Online
        : search.Best != null ? Line.Found
        : IsAlone ? Line.Alone
        : Line.Searching;

    /// <summary>Whether the last server that answered only accepts clients with a different version.</summary>
    public bool IsOtherVersion { get; private set; }

    /// <summary>
    /// Whether the player has connected from another machine instead. This client then stops looking for servers until <see cref="Connect"/>.
    /// </summary>
    public bool IsTakenOver { get; private set; }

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
            EndAll();
            if (!value)
                return;
            var service = ownService = new RoomService(clock);
            Talk(_ => new LocalConnection(service, LocalPlayer.UserId));
            TakeMessages();
        }
    }

    /// <summary>Connects to a region, or to the one that answers first. Only players of the same application and version meet.</summary>
    /// <param name="givesWay">
    /// Whether to stay offline if the player is in a room on another machine. Otherwise, connecting here takes the player out of that room.
    /// </param>
    public void Connect(string application, string version, string? region = null, bool givesWay = false)
    {
        EndAll();
        (this.application, this.version, this.region, this.givesWay) = (application, version, region, givesWay);
        GoOnline();
    }

    /// <summary>Connects the same way as last time.</summary>
    public void Reconnect()
    {
        EndAll();
        GoOnline();
    }

    void GoOnline()
    {
        IsTakenOver = IsOtherVersion = false;
        if (Regions.FirstOrDefault(known => known.Name == region) is { } chosen)
        {
            Talk(chosen);
            return;
        }
        isChoosingRegion = true;
        search.Start(Regions);
    }

    /// <summary>Leaves the room and the service.</summary>
    public void Disconnect()
    {
        isChoosingRegion = false;
        End(DisconnectCause.Asked);
    }

    // Listeners may react to the disconnection by going offline or connecting again, but what the caller does next overrides that.
    void EndAll()
    {
        Disconnect();
        isChoosingRegion = false;
        HangUp();
    }

    /// <param name="opened">A connection that is already open, to begin with.</param>
    void Talk(Region with, IConnection? opened = null)
    {
        talkedTo = with;
        Talk(server =>
        {
            var connection = opened ?? with.Open(server);
            opened = null;
            return new TroubledConnection(connection, Trouble, clock);
        });
    }

    void Talk(Func<string, IConnection> open)
    {
        isTalking = true;
        talk.Start(open, application, version, givesWay);
    }

    void End(DisconnectCause cause)
    {
        if (!isTalking)
            return;
        HangUp();
        if (cause != DisconnectCause.Asked)
            search.Forget();
        (IsTakenOver, IsOtherVersion) = (cause == DisconnectCause.TakenOver, cause == DisconnectCause.OtherProtocol);
        // There is no point in trying these servers again soon: first they or the game must be updated.
        if (IsOtherVersion)
            nextSearch = clock() + Timing.UpdateEvery;
        Disconnected?.Invoke(cause);
    }

    void HangUp()
    {
        if (!isTalking)
            return;
        isTalking = false;
        ownService = null;
        place = Place.Nowhere;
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
        if (!IsConnected)
            return;
        talk.Writer.Start(ClientMessage.FindFriends).Number(Math.Min(userIds.Count, Limits.Friends));
        foreach (var id in userIds.Take(Limits.Friends))
            talk.Writer.Text(id);
        talk.Send();
    }

    /// <summary>Handles everything that has arrived, and sends what is due. Called every frame.</summary>
    public void Update()
    {
        using var memory = talk.Memory.Count();
        if (IsConnected && !IsOffline)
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
        if (told == (Line, Server))
            return;
        told = (Line, Server);
        LineChanged?.Invoke();
    }

    void Search()
    {
        search.Update();
        if (search.IsRunning || IsTakenOver || (isTalking && !IsOffline))
            return;
        if (isChoosingRegion)
            GoToBestRegion();
        else if (Regions.Count > 0 && clock() >= nextSearch)
        {
            nextSearch = clock() + Timing.SearchEvery;
            search.Start(Regions);
        }
    }

    void GoToBestRegion()
    {
        isChoosingRegion = false;
        if (search.Best is { } best)
            Talk(best, search.TakeConnection());
        else
            Disconnected?.Invoke(DisconnectCause.Unreachable);
    }
}
