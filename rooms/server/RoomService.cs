namespace Skirmora.Rooms;

/// <summary>
/// The multiplayer service of one process: players who greet, the lobby, the rooms. Whoever owns the connections hands their messages in,
/// one at a time, and calls <see cref="Update"/> several times a second.
/// </summary>
public sealed class RoomService(Func<double> clock)
{
    /// <summary>Grows when an older client couldn't follow any more.</summary>
    internal const int Protocol = 1;

    const double UpdateEvery = 0.25;

    readonly MessageWriter writer = new();
    readonly List<Visitor> visitors = [];
    readonly List<Session> sessions = [];
    readonly Dictionary<string, Lobby> lobbies = [];
    double nextUpdate;
    double nextRoomList;

    /// <summary>Hears why a peer was cut off.</summary>
    public Action<string> Log { get; set; } = _ => { };

    /// <summary>Takes a new connection in.</summary>
    /// <param name="send">Sends a message without waiting for the peer.</param>
    /// <param name="close">Closes the connection after what was sent has left. May come twice, and after the peer closed it.</param>
    public Visitor Connect(Action<byte[]> send, Action close)
    {
        var visitor = new Visitor(send, close, clock());
        visitors.Add(visitor);
        return visitor;
    }

    /// <summary>The connection is gone. Its player has some seconds to come back with another one.</summary>
    public void Disconnect(Visitor visitor)
    {
        visitors.Remove(visitor);
        visitor.Close();
        if (visitor.Session is not { } session || session.Visitor != visitor)
            return;
        session.Visitor = null;
        session.Link.Cut();
    }

    /// <summary>Takes one message from a peer. A peer that breaks the rules is told and cut off; nobody else notices.</summary>
    public void Receive(Visitor visitor, ReadOnlySpan<byte> message)
    {
        if (visitor.IsClosed)
            return;
        try
        {
            visitor.Hear(1, message.Length, clock());
            if (message.Length is 0 or > Limits.MessageBytes)
                throw new OffenceException(DisconnectCause.LimitExceeded, $"A message of {message.Length} bytes.");
            var kind = (ClientMessage)message[0];
            if (visitor.Session is { } session)
                Receive(session, kind, message);
            else
                Greet(visitor, kind, new MessageReader(message[1..]));
        }
        catch (OffenceException offence)
        {
            Log($"{visitor.Session?.UserId ?? "A stranger"} is cut off. {offence.Message}");
            Expel(visitor, offence.Cause);
        }
    }

    /// <summary>Tells everybody that the service stops.</summary>
    public void Stop()
    {
        foreach (var visitor in visitors.ToArray())
            Expel(visitor, DisconnectCause.ServerStopped);
    }

    void Expel(Visitor visitor, DisconnectCause cause)
    {
        visitor.Send(writer.Start(ServerMessage.Goodbye).Byte((byte)cause).Finish());
        visitors.Remove(visitor);
        visitor.Close();
        if (visitor.Session is { } session)
            End(session);
    }

    void End(Session session)
    {
        if (!sessions.Remove(session))
            return;
        session.Link.Cut();
        if (session.Member is { } member)
            session.Lobby.Leave(member);
        if (!sessions.Exists(other => other.Lobby == session.Lobby))
            lobbies.Remove(session.Lobby.Version);
    }

    void Greet(Visitor visitor, ClientMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ClientMessage.Ping:
                Pong(visitor, message);
                break;
            case ClientMessage.Hello:
                Hello(visitor, message);
                break;
            case ClientMessage.Resume:
                Resume(visitor, message);
                break;
            default:
                throw new OffenceException(DisconnectCause.BrokenMessage, $"A stranger's first message is {(byte)kind}.");
        }
    }

    void Pong(Visitor visitor, MessageReader message)
    {
        var (received, sentAt) = (message.Number(), message.Double());
        message.End();
        visitor.Session?.Link.Confirm(received);
        visitor.Send(
            writer.Start(ServerMessage.Pong).Number(visitor.Session?.Link.Received ?? 0).Double(sentAt).Double(clock()).Finish());
    }

    void Hello(Visitor visitor, MessageReader message)
    {
        if (message.Number() != Protocol)
            throw new OffenceException(DisconnectCause.OtherProtocol, "It speaks another protocol.");
        var version = $"{message.Text(Limits.NameBytes)} {message.Text(Limits.NameBytes)}";
        var userId = message.Text(Limits.NameBytes);
        message.End();
        if (userId.Length == 0)
            throw new OffenceException(DisconnectCause.BrokenMessage, "A player without an id.");

        // Who greets anew has given up the session that was cut.
        if (sessions.Find(session => session.UserId == userId && session.Visitor == null) is { } former)
            End(former);
        if (!lobbies.TryGetValue(version, out var lobby))
            lobbies.Add(version, lobby = new Lobby(version, clock));
        var session = new Session(userId, lobby) { LastHeard = clock() };
        sessions.Add(session);
        Attach(session, visitor);
        visitor.Send(writer.Start(ServerMessage.Welcome).Raw(session.Token.ToByteArray()).Double(clock()).Finish());
        session.Link.Open(visitor.Send);
        session.Send(lobby.List());
    }

    static void Attach(Session session, Visitor visitor)
    {
        session.Visitor = visitor;
        visitor.Session = session;
    }

    void Resume(Visitor visitor, MessageReader message)
    {
        var (token, received) = (message.Token(), message.Number());
        message.End();
        if (sessions.Find(session => session.Token == token) is not { } session)
        {
            Expel(visitor, DisconnectCause.TimedOut);
            return;
        }
        if (session.Visitor is { } former)
        {
            visitors.Remove(former);
            former.Close();
        }
        Attach(session, visitor);
        session.LastHeard = clock();
        visitor.Send(writer.Start(ServerMessage.Resumed).Number(session.Link.Received).Finish());
        session.Link.Resume(visitor.Send, received);
    }

    void Receive(Session session, ClientMessage kind, ReadOnlySpan<byte> whole)
    {
        session.LastHeard = clock();
        if (Link.IsCounted(whole))
            session.Link.CountReceived();
        var message = new MessageReader(whole[1..]);
        switch (kind)
        {
            case ClientMessage.Ping:
                Pong(session.Visitor!, message);
                break;
            case ClientMessage.Goodbye:
                Expel(session.Visitor!, DisconnectCause.Asked);
                break;
            case ClientMessage.Enter:
                Enter(session, message);
                break;
            case ClientMessage.Leave:
                Leave(session, message);
                break;
            case ClientMessage.FindFriends:
                FindFriends(session, message);
                break;
            default:
                // A player whose way into a room failed may have said something to the room meanwhile.
                session.Member?.Room.Receive(session.Member, kind, message);
                break;
        }
    }

    void Enter(Session session, MessageReader message)
    {
        var request = EnterRequest.Read(ref message);
        if (session.Member != null)
            throw new OffenceException(DisconnectCause.BrokenMessage, "It wants to be in two rooms.");
        if (session.Lobby.Find(request, out var room) is { } failure)
            session.Send(writer.Start(ServerMessage.EnterFailed).Byte((byte)failure).Finish());
        else
            room.Enter(session, request);
    }

    void Leave(Session session, MessageReader message)
    {
        message.End();
        if (session.Member is { } member)
            session.Lobby.Leave(member);
        session.Send(writer.Start(ServerMessage.Left).Finish());
        session.Send(session.Lobby.List());
    }

    void FindFriends(Session session, MessageReader message)
    {
        var count = message.Number();
        if (count > Limits.Friends)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"It asks for {count} friends.");
        // Each costs a search, so each counts.
        session.Visitor!.Hear(count, 0, clock());
        writer.Start(ServerMessage.Friends).Number(count);
        for (; count > 0; count--)
        {
            var id = message.Text(Limits.NameBytes);
            var friend = sessions.Find(other => other.UserId == id && other.Lobby == session.Lobby);
            writer.Text(id).Bool(friend != null).Text(friend?.Member?.Room.Name ?? "");
        }
        message.End();
        session.Send(writer.Finish());
    }

    /// <summary>Ends who has been silent for too long, gives rooms whose master is lost another one, and tells the lobby the news.</summary>
    public void Update()
    {
        if (clock() < nextUpdate)
            return;
        nextUpdate = clock() + UpdateEvery;
        for (var i = visitors.Count - 1; i >= 0; i--)
        {
            if (clock() - visitors[i].LastHeard > Timing.Silence)
                Disconnect(visitors[i]);
        }
        for (var i = sessions.Count - 1; i >= 0; i--)
            Check(sessions[i]);
        foreach (var lobby in lobbies.Values)
            lobby.UpdateRooms();
        if (clock() >= nextRoomList)
            TellRoomLists();
    }

    void Check(Session session)
    {
        if (session.Link.Backlog > Limits.BacklogBytes && session.Visitor is { } visitor)
            Expel(visitor, DisconnectCause.TooSlow);
        else if (session.Link.Backlog > Limits.BacklogBytes || clock() - session.LastHeard > Timing.Resume)
            End(session);
    }

    void TellRoomLists()
    {
        nextRoomList = clock() + Timing.RoomListEvery;
        foreach (var lobby in lobbies.Values)
        {
            if (lobby.Changes() is not { } changes)
                continue;
            foreach (var session in sessions)
            {
                if (session.Lobby == lobby && session.Member == null)
                    session.Send(changes);
            }
        }
    }
}
