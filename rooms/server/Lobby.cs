namespace Skirmora.Rooms;

/// <summary>The rooms of one game version. Players with different versions never meet.</summary>
sealed class Lobby(string version, Neighbours neighbours, Func<double> clock)
{
    static readonly Dictionary<string, Value> NoProperties = [];

    readonly MessageWriter writer = new();
    readonly Dictionary<string, Room> rooms = [];
    // The listings that the players in the lobby were last sent, by room name.
    readonly Dictionary<string, RoomListing> told = [];
    // Where they were opened. A room that is gone still takes its turn there, until these players have been told.
    readonly Dictionary<string, object> homes = [];
    // Since when each changed room has been waiting to be sent to them.
    Dictionary<string, double> waitsSince = [];
    byte[]? list;

    public string Version { get; } = version;

    /// <summary>Everybody with this version, also those in rooms.</summary>
    public HashSet<Session> Players { get; } = [];

    public IReadOnlyCollection<Room> Rooms => rooms.Values;

    /// <summary>
    /// One room from each address at a time, the shortest listings first. So nobody keeps others' rooms out of the list by opening many.
    /// </summary>
    public IEnumerable<Room> RoomsInTurn => InTurn(rooms.Values.OrderBy(room => room.Listing.Bytes).GroupBy(room => room.Home));

    /// <summary>The room on this server that a player asks for.</summary>
    public Room? Find(EnterRequest request, Home home) =>
        request.Kind == EnterKind.Random ? FindRandom(request, home) : rooms.GetValueOrDefault(request.Room);

    /// <summary>Opens the room that a player asks for, if there is none yet.</summary>
    public EnterFailure? Open(EnterRequest request, Home home, out Room room)
    {
        room = new Room(request.Room, request.Options, home, clock);
        if (request.Kind == EnterKind.Join)
            return EnterFailure.NoSuchRoom;
        // If a random join opens a new room, its name may already belong to a room that doesn't fit the request.
        return rooms.TryAdd(request.Room, room) ? null : EnterFailure.NameTaken;
    }

    // The fullest room first, so that battles fill up.
    Room? FindRandom(EnterRequest wish, Home home) =>
        rooms.Values.Where(room => room.IsVisible && room.Refuses(home) == null && room.Listing.Fits(wish) && !wish.Avoids(room.Name, room.MasterId))
            .MaxBy(room => room.Listing.Players);

    /// <summary>Takes a player out of its room, and closes the room if nobody is left.</summary>
    public void Leave(Member member)
    {
        member.Room.Leave(member);
        if (member.Room.Players == 0)
            rooms.Remove(member.Room.Name);
    }

    public void UpdateRooms()
    {
        foreach (var room in rooms.Values)
            room.Update();
    }

    /// <summary>The full room list for a player who has just entered the lobby, the same as the others already have.</summary>
    public byte[] List() => list ??= Write(isWhole: true, told.Values);

    /// <summary>These rooms as they are now, for a player at that home who isn't in the lobby and doesn't hear of changes.</summary>
    public byte[] List(IEnumerable<string> names, Home home) =>
        Write(isWhole: false, [.. UpTo(Limits.ListChangesBytes, names.Select(name => Find(name, home)).OrderBy(listing => listing.Bytes))]);

    /// <summary>What a player at that home may see of a room, on whichever server it is.</summary>
    RoomListing Find(string name, Home home) =>
        (rooms.TryGetValue(name, out var room) ? room.IsVisible ? room.ListingFor(home) : null : told.GetValueOrDefault(name)) ?? Gone(name);

    static RoomListing Gone(string name) => new(name, 0, 0, false, NoProperties);

    /// <summary>
    /// The changes since the last list, for everybody in the lobby; null if there are none. A listing without seats stands for a room that is gone.
    /// </summary>
    public byte[]? Changes()
    {
        if (IsAsTold())
            return null;
        var current = Listings().ToDictionary(listing => listing.Name);
        var gone = told.Keys.Where(name => !current.ContainsKey(name)).Select(Gone);
        RoomListing[] all = [.. current.Values.Where(listing => listing != told.GetValueOrDefault(listing.Name)), .. gone];
        if (all.Length == 0)
            return null;
        waitsSince = all.ToDictionary(change => change.Name, change => waitsSince.GetValueOrDefault(change.Name, clock()));
        RoomListing[] changes = [.. UpTo(Limits.ListChangesBytes, InTurn(all))];
        foreach (var change in changes)
        {
            waitsSince.Remove(change.Name);
            if (change.MaxPlayers == 0)
            {
                told.Remove(change.Name);
                homes.Remove(change.Name);
            }
            else
                (told[change.Name], homes[change.Name]) = (change, HomeOf(change));
        }
        list = null;
        return Write(isWhole: false, changes);
    }

    /// <summary>
    /// The rooms that have waited longest first, but one from each address at a time. So nobody keeps others' rooms out of the list by changing many.
    /// </summary>
    IEnumerable<RoomListing> InTurn(IEnumerable<RoomListing> changes) => InTurn(changes
        .OrderBy(change => waitsSince[change.Name])
        .GroupBy(HomeOf));

    /// <summary>Other servers don't say where theirs were opened, so each of those counts as from elsewhere.</summary>
    object HomeOf(RoomListing listing) =>
        rooms.TryGetValue(listing.Name, out var room) ? room.Home : homes.GetValueOrDefault(listing.Name, listing.Name);

    /// <summary>The first of each, then the second of each, and so on.</summary>
    static IEnumerable<T> InTurn<T>(IEnumerable<IEnumerable<T>> all) =>
        all.SelectMany(one => one.Index()).OrderBy(next => next.Index).Select(next => next.Item);

    static IEnumerable<RoomListing> UpTo(int mostBytes, IEnumerable<RoomListing> listings)
    {
        var bytes = 0;
        return listings.TakeWhile(listing => (bytes += listing.Bytes) <= mostBytes);
    }

    /// <summary>
    /// A quick check that no listing has changed since the last message. Always false while there are other servers, because their rooms aren't
    /// checked.
    /// </summary>
    bool IsAsTold()
    {
        var visible = 0;
        foreach (var room in rooms.Values)
        {
            if (!room.IsVisible)
                continue;
            visible++;
            if (!ReferenceEquals(room.Listing, told.GetValueOrDefault(room.Name)))
                return false;
        }
        return neighbours.AreNone && visible == told.Count;
    }

    /// <summary>The rooms to list: as many as fit into <see cref="Limits.ListBytes"/>, one from each server at a time.</summary>
    IEnumerable<RoomListing> Listings()
    {
        var own = RoomsInTurn.Where(room => room.IsVisible).Select(room => room.Listing);
        return UpTo(Limits.ListBytes, InTurn(neighbours.VisibleRooms(Version).Prepend(own)).DistinctBy(listing => listing.Name));
    }

    byte[] Write(bool isWhole, IReadOnlyCollection<RoomListing> listings)
    {
        writer.Start(ServerMessage.Rooms).Bool(isWhole).Number(listings.Count);
        foreach (var listing in listings)
            listing.Write(writer);
        return writer.Finish();
    }
}
