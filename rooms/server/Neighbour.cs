namespace Skirmora.Rooms;

/// <summary>Another server of the cluster, as it last described itself.</summary>
sealed class Neighbour
{
    readonly Dictionary<string, (string Lobby, string Room, double Age)> players = [];
    // By lobby, because every lobby looks through its own once a second.
    readonly Dictionary<string, List<(RoomListing Room, bool IsVisible, string MasterId)>> rooms = [];

    /// <param name="address">Where players reach it.</param>
    /// <param name="description">The output of <see cref="Describe"/> on that server.</param>
    public Neighbour(string address, ReadOnlySpan<byte> description)
    {
        Address = address;
        var message = new MessageReader(description);
        IsUnderstood = message.Number() == RoomService.Protocol;
        if (!IsUnderstood)
            return;
        for (var count = message.Number(); count > 0; count--)
            players[message.Text()] = (message.Text(), message.Text(), message.Double());
        for (var count = message.Number(); count > 0; count--)
        {
            var lobby = message.Text();
            if (!rooms.TryGetValue(lobby, out var hosted))
                rooms.Add(lobby, hosted = []);
            hosted.Add((RoomListing.Read(ref message), message.Bool(), message.Text()));
        }
        for (var count = message.Number(); count > 0; count--)
            News.Add(new(message.Text(), message.Text(), message.Text()) { UserId = message.Text(), Id = message.Token() });
    }

    /// <summary>False for a server that speaks a different protocol version, which happens while a cluster is being updated.</summary>
    public bool IsUnderstood { get; }

    public string Address { get; }
    public double HeardAt { get; set; }
    public int Players => players.Count;
    public int CountPlayers(string lobby) => players.Values.Count(player => player.Lobby == lobby);

    /// <summary>Its recent news for players who weren't on that server.</summary>
    public List<News> News { get; } = [];

    /// <param name="now">The time by this server's clock. Others have different ones, so they are only told how long ago something happened.</param>
    public static byte[] Describe(
        MessageWriter writer, double now, IReadOnlyCollection<Session> sessions, IReadOnlyCollection<Lobby> lobbies, IReadOnlyCollection<News> allNews)
    {
        writer.Start().Number(RoomService.Protocol).Number(sessions.Count);
        foreach (var session in sessions)
            writer.Text(session.UserId).Text(session.Lobby.Version).Text(session.Member?.Room.Name ?? "").Double(now - session.Since);
        writer.Number(lobbies.Sum(lobby => lobby.Rooms.Count));
        foreach (var lobby in lobbies)
        {
            foreach (var room in lobby.RoomsInTurn)
            {
                writer.Text(lobby.Version);
                room.Listing.Write(writer);
                writer.Bool(room.IsVisible).Text(room.MasterId);
            }
        }
        writer.Number(allNews.Count);
        foreach (var news in allNews)
            writer.Text(news.Kind).Text(news.From).Text(news.Room).Text(news.UserId).Raw(news.Id.ToByteArray());
        return writer.Finish();
    }

    /// <summary>In the order of <see cref="Lobby.RoomsInTurn"/>.</summary>
    public IEnumerable<RoomListing> VisibleRooms(string lobby) =>
        rooms.GetValueOrDefault(lobby, []).Where(hosted => hosted.IsVisible).Select(hosted => hosted.Room);

    /// <summary>Whether the server has a room that this random join can choose.</summary>
    public bool HasRoomFor(string lobby, EnterRequest wish) => rooms.GetValueOrDefault(lobby, []).Exists(hosted =>
        hosted.IsVisible && hosted.Room.Fits(wish) && !wish.Avoids(hosted.Room.Name, hosted.MasterId));

    public bool Hosts(string lobby, string room) => rooms.GetValueOrDefault(lobby, []).Exists(hosted => hosted.Room.Name == room);

    /// <summary>
    /// The name of the player's room; empty if the player isn't in a room, null if the player isn't on that server or has another game version.
    /// </summary>
    public string? RoomOf(string lobby, string userId) =>
        players.TryGetValue(userId, out var player) && player.Lobby == lobby ? player.Room : null;

    public string? RoomOf(string userId) => players.TryGetValue(userId, out var player) ? player.Room : null;

    /// <summary>Whether the player connected to that server after this time.</summary>
    public bool HasSince(string userId, double then) => players.TryGetValue(userId, out var player) && HeardAt - player.Age > then;
}
