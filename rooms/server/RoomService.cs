using System.Collections.Frozen;

namespace Skirmora.Rooms;

/// <summary>
/// The multiplayer service of one process, with its players, lobbies and rooms. The owner of the connections passes on their messages, and
/// calls <see cref="Update"/> several times a second, never two at a time.
/// </summary>
/// <param name="clock">The time in seconds, which never goes back.</param>
/// <param name="address">Where players reach this particular server of a cluster.</param>
/// <param name="maxVisitors">How many connections it holds at the same time.</param>
/// <param name="maxMemory">How much memory may be taken up by what is kept for all players together, in bytes.</param>
public sealed partial class RoomService(Func<double> clock, string address = "", int maxVisitors = int.MaxValue, long maxMemory = long.MaxValue)
{
    /// <summary>Must be raised when older clients or servers wouldn't understand the messages any more.</summary>
    internal const int Protocol = 8;

    /// <summary>With fewer players of the same version than this, random joins accept any room, so that everybody meets.</summary>
    const int Crowd = 50;

    /// <summary>While this many messages wait for a peer, its pings aren't answered. Nobody who reads lets so many answers wait.</summary>
    const int MostWaiting = 100;

    /// <summary>After this long, a question about friends won't be answered any more.</summary>
    const double LongestQuestion = 10;

    const double UpdateEvery = 0.25;

    /// <summary>What a player would lose with the place, the least first.</summary>
    enum Claim
    {
        InMenu,
        Alone,
        InBattle,
    }

    readonly MessageWriter writer = new();
    readonly HashSet<Visitor> visitors = [];
    readonly Dictionary<string, Session> players = [];
    readonly Usages<string, Usage> users = new(_ => new());
    readonly Usages<string, Home> homes = new(address => new(address));
    readonly Queue<(double ToldAt, News News)> newsForOthers = [];
    readonly Dictionary<string, Lobby> lobbies = [];
    readonly Neighbours neighbours = new(address, clock);
    double nextUpdate;
    double nextRoomList;

    /// <summary>What the service has done so far because of the message that it is handling, in bytes.</summary>
    int work;

    /// <summary>The same for everything since it last looked how much is kept for all players together.</summary>
    long workSinceLook;

    /// <summary>Receives the reason whenever a peer is disconnected.</summary>
    public Action<string> Log { get; set; } = _ => { };

    /// <summary>
    /// Looks up the user ids of a player's friends, and passes them on: a player can only ask where these are. That may take a while, and without an answer,
    /// the player asks again.
    /// </summary>
    public Action<Visitor, Action<IReadOnlySet<string>>> FriendsOf { get; set; } = (_, tell) => tell(FrozenSet<string>.Empty);

    /// <summary>How busy the service is, in words.</summary>
    public string Status => $"Players: {players.Count}, rooms: {lobbies.Values.Sum(lobby => lobby.Rooms.Count)}";

    /// <summary>Accepts a new connection.</summary>
    /// <param name="userId">The user that it belongs to, as far as the owner of the connection could verify.</param>
    /// <param name="home">The address that the connection comes from. All accounts there may belong to one person.</param>
    public Visitor Connect(string userId, IPeer peer, string home = "")
    {
        var now = clock();
        var visitor = new Visitor(userId, peer, homes.Of(home, now), users.Of(userId, now), now);
        if (players.TryGetValue(userId, out var session))
        {
            session.Latest = visitor;
            // A player who was cut off has kept this place.
            if (session.Visitor.IsClosed)
                Forget(session.Visitor);
        }
        visitors.Add(visitor);
        visitor.Home.Places++;
        visitor.Pay(Limits.WorkFor(0), now);
        if (visitors.Count > maxVisitors || IsCrowd(visitor.Home))
            MakeSpace(visitor);
        return visitor;
    }

    void Forget(Visitor visitor)
    {
        if (visitors.Remove(visitor))
            visitor.Home.Places--;
    }

    /// <summary>
    /// Gives a newcomer the place of somebody outside of a room, from the home with the most places. If all others are in rooms, the new connection is
    /// refused, unless its player is returning to a room. A home that has its share of the places makes space for its own newcomers, and there, rooms with
    /// a single player don't count.
    /// </summary>
    void MakeSpace(Visitor newcomer)
    {
        var isCrowd = IsCrowd(newcomer.Home);
        // A full server has to look at everybody for each newcomer, so this is a plain loop, three times as fast as a query.
        var (other, least) = (default(Visitor), (isCrowd ? Claim.InBattle : Claim.Alone, int.MinValue, 0.0));
        foreach (var visitor in visitors)
        {
            if (visitor != newcomer && (!isCrowd || visitor.Home == newcomer.Home) && RankOf(visitor) is var rank && rank.CompareTo(least) < 0)
                (other, least) = (visitor, rank);
        }
        if (other != null)
            Expel(other, DisconnectCause.ServerFull);
        else if (!IsReturning(newcomer))
            Expel(newcomer, DisconnectCause.ServerFull);
    }

    bool IsCrowd(Home home) => !home.IsOwn && home.Places > Limits.PlacesOfHome;

    /// <summary>Whoever has the lowest rank goes first.</summary>
    (Claim, int, double) RankOf(Visitor visitor) => (ClaimOf(visitor), -visitor.Home.Places, visitor.Since);

    Claim ClaimOf(Visitor visitor) => visitor.Session switch
    {
        null => IsReturning(visitor) ? Claim.InBattle : Claim.InMenu,
        { Member: null } => Claim.InMenu,
        { Member.Room.Players: 1 } => Claim.Alone,
        _ => Claim.InBattle,
    };

    /// <summary>
    /// Whether this new connection's player is still in a room, and has probably lost the connection there. If there are several, only the latest counts.
    /// </summary>
    bool IsReturning(Visitor visitor) =>
        players.TryGetValue(visitor.UserId, out var session) && session.Member != null && session.Latest == visitor;

    /// <summary>Called when a connection is gone. Its player has some seconds to return with a new one, and keeps the place until then.</summary>
    public void Disconnect(Visitor visitor)
    {
        visitor.Close();
        if (visitor.Session is { } session && session.Visitor == visitor)
            session.Link.Cut();
        else
            Forget(visitor);
    }

    /// <summary>Takes one message from a peer. A peer that breaks the rules is notified and disconnected; nobody else is affected.</summary>
    /// <returns>
    /// 0, or how many seconds the message has to wait, because the service has lately done too much for the user. Then it should be passed on again, before any
    /// other from this peer.
    /// </returns>
    public double Receive(Visitor visitor, ReadOnlySpan<byte> message)
    {
        if (visitor.IsClosed)
            return 0;
        if (visitor.SecondsToWait(clock()) is > 0 and var seconds)
        {
            // The peer isn't silent, it can't be heard before then.
            visitor.LastHeard = clock() + seconds;
            return seconds;
        }
        var itself = work = Limits.WorkFor(message.Length);
        var former = visitor.Session?.Member?.Room;
        try
        {
            Take(visitor, message);
        }
        catch (OffenceException offence)
        {
            // A client with a different version tries again every few minutes until it is updated. That isn't worth logging.
            if (offence.Cause != DisconnectCause.OtherProtocol)
                Log($"Player {visitor.UserId} is cut off. {offence.Message}");
            Expel(visitor, offence.Cause);
        }
        // Telling one player costs as much as telling everybody. Otherwise several hostile players could together drown one.
        if ((former ?? visitor.Session?.Member?.Room) is { } room)
            work = Math.Max(work, itself * room.Players);
        visitor.Pay(work, clock());
        workSinceLook += work;
        if (workSinceLook > maxMemory / 32)
            LimitMemory();
        return 0;
    }

    /// <summary>
    /// A little may be kept for each player, but thousands could together fill the memory. So when it is too much, the home for which the most is kept loses the
    /// player for whom the most is kept.
    /// </summary>
    void LimitMemory()
    {
        foreach (var session in players.Values)
            (session.Memory, session.Visitor.Home.Memory) = (session.Link.Own, 0);
        foreach (var room in lobbies.Values.SelectMany(lobby => lobby.Rooms))
            room.ShareMemory();
        var all = 0L;
        foreach (var session in players.Values)
        {
            all += session.Memory;
            session.Visitor.Home.Memory += session.Memory;
        }
        // Otherwise it looks again with the next message.
        if (all <= maxMemory)
            workSinceLook = 0;
        else
            Expel(players.Values.MaxBy(session => (session.Visitor.Home.Memory, session.Memory))!.Visitor, DisconnectCause.TooSlow);
    }

    void Count(byte[] message) => work += Limits.WorkFor(message.Length);

    /// <summary>Disconnects everybody, and tells them that the server is stopping.</summary>
    public void Stop()
    {
        foreach (var visitor in visitors.ToArray())
            Expel(visitor, DisconnectCause.ServerStopped);
    }

    void Expel(Visitor visitor, DisconnectCause cause)
    {
        if (!visitor.IsClosed)
            visitor.Send(writer.Start(ServerMessage.Goodbye).Byte((byte)cause).Finish());
        visitor.Close();
        Forget(visitor);
        if (visitor.Session is not { } session || !session.Lobby.Players.Remove(session))
            return;
        players.Remove(session.UserId);
        session.Link.Cut();
        if (session.Member is { } member)
            session.Lobby.Leave(member);
        if (session.Lobby.Players.Count == 0)
            lobbies.Remove(session.Lobby.Version);
    }

    /// <summary>What the other servers of the cluster need to know about this one.</summary>
    public byte[] Describe() => Neighbour.Describe(writer, clock(), players.Values, lobbies.Values, newsForOthers.Select(told => told.News).ToList());

    /// <summary>Stores another server's description of itself, which is valid for some seconds.</summary>
    internal void Learn(Neighbour neighbour)
    {
        if (!neighbour.IsUnderstood)
            return;
        neighbour.HeardAt = clock();
        foreach (var news in neighbours.Renew(neighbour))
            Deliver(news);
    }

    /// <summary>Tells a player something at once, on whichever server of the cluster they are. A player who isn't online never receives it.</summary>
    public void Tell(string userId, News news)
    {
        news = news with { UserId = userId };
        if (!Deliver(news) && address != "")
            newsForOthers.Enqueue((clock(), news));
    }

    bool Deliver(News news)
    {
        if (!players.TryGetValue(news.UserId, out var session) || GoesOnElsewhere(session))
            return false;
        if (!session.Link.IsCut || session.Missed.Add((news.Kind, news.From, news.Room)))
            session.Send(writer.Start(ServerMessage.News).Text(news.Kind).Text(news.From).Text(news.Room).Finish());
        return true;
    }

    /// <summary>The name of the player's room on any server of the cluster; null if the player isn't in a room.</summary>
    public string? RoomOf(string userId) =>
        players.TryGetValue(userId, out var session) ? session.Member?.Room.Name : neighbours.RoomOf(userId) is not "" and var room ? room : null;

    /// <summary>Ends sessions that have been silent for too long or go on elsewhere, replaces lost masters, and tells the lobby what has changed.</summary>
    public void Update()
    {
        foreach (var _ in UpdateInSteps())
        {
        }
    }

    /// <summary>
    /// The same in short steps. Anything else can be done between them, so that nobody has to wait while hundreds of players who left together are taken out.
    /// </summary>
    public IEnumerable<bool> UpdateInSteps()
    {
        if (clock() < nextUpdate)
            yield break;
        nextUpdate = clock() + UpdateEvery;
        foreach (var visitor in visitors.ToArray())
        {
            if (!IsSilent(visitor))
                continue;
            Disconnect(visitor);
            yield return true;
        }
        foreach (var session in players.Values.ToArray())
        {
            if (CauseToEnd(session) is not { } cause)
                continue;
            Expel(session.Visitor, cause);
            yield return true;
        }
        neighbours.ForgetSilent();
        while (newsForOthers.TryPeek(out var oldest) && clock() - oldest.ToldAt > Timing.Silence)
            newsForOthers.Dequeue();
        var isListDue = clock() >= nextRoomList;
        if (isListDue)
            nextRoomList = clock() + Timing.RoomListEvery;
        foreach (var lobby in lobbies.Values.ToArray())
        {
            lobby.UpdateRooms();
            if (isListDue)
                TellChanges(lobby);
            yield return true;
        }
    }

    bool IsSilent(Visitor visitor) => clock() - visitor.LastHeard > Timing.Silence;

    DisconnectCause? CauseToEnd(Session session) =>
        session.IsTooSlow(clock()) ? DisconnectCause.TooSlow
        : clock() - session.LastHeard > Timing.Resume ? DisconnectCause.TimedOut
        : GoesOnElsewhere(session) ? DisconnectCause.TakenOver
        : null;

    /// <summary>Whether the player has since connected to another server of the cluster. Nobody can be in two rooms.</summary>
    bool GoesOnElsewhere(Session session) => neighbours.HaveSince(session.UserId, session.Since);

    static void TellChanges(Lobby lobby)
    {
        if (lobby.Changes() is not { } changes)
            return;
        foreach (var session in lobby.Players)
        {
            if (session.Member == null)
                session.Send(changes, isShared: true);
        }
    }
}
