namespace Skirmora.Rooms;

// Handles messages from players.
public sealed partial class RoomService
{
    void Take(Visitor visitor, ReadOnlySpan<byte> whole)
    {
        visitor.LastHeard = clock();
        if (whole.Length is 0 or > Limits.MessageBytes)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"A message of {whole.Length} bytes.");
        var kind = (ClientMessage)whole[0];
        var message = new MessageReader(whole[1..]);
        if (visitor.Session is not { } session)
        {
            Greet(visitor, kind, message);
            return;
        }
        session.Hear(clock());
        if (Link.IsCounted(whole))
            session.Link.CountReceived();
        Take(session, kind, message);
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
        visitor.Session?.Link.Confirm(received, visitor.Waiting);
        if (visitor.Waiting < MostWaiting)
            visitor.Send(writer.Start(ServerMessage.Pong).Number(visitor.Session?.Link.Received ?? 0).Double(sentAt).Double(clock()).Finish());
    }

    void Hello(Visitor visitor, MessageReader message)
    {
        if (message.Number() != Protocol)
            throw new OffenceException(DisconnectCause.OtherProtocol, "It speaks another protocol.");
        var version = $"{message.Name()} {message.Name()}";
        var givesWay = message.Bool();
        message.End();

        if (givesWay && IsInRoomElsewhere(visitor.UserId))
        {
            Expel(visitor, DisconnectCause.TakenOver);
            return;
        }
        byte[][] missedNews = [];
        if (players.TryGetValue(visitor.UserId, out var former))
        {
            // The former connection may have broken just when a friend invited the player.
            missedNews = [.. former.Link.Unconfirmed.Where(sent => sent[0] == (byte)ServerMessage.News)];
            Expel(former.Visitor, DisconnectCause.TakenOver);
        }
        if (!lobbies.TryGetValue(version, out var lobby))
            lobbies.Add(version, lobby = new Lobby(version, neighbours, clock));
        var session = visitor.Session = new Session(visitor, lobby, Count, clock());
        lobby.Players.Add(session);
        players.Add(session.UserId, session);
        visitor.Send(writer.Start(ServerMessage.Welcome).Raw(session.Token.ToByteArray()).Double(clock())
            .Text(session.UserId).Text(address).Finish());
        session.Link.Open(visitor.Send);
        session.Send(lobby.List(), isShared: true);
        foreach (var news in missedNews)
            session.Send(news);
    }

    /// <summary>Whether the player is in a room on another machine. A session without a connection may be the one that this machine has lost.</summary>
    bool IsInRoomElsewhere(string userId) => players.TryGetValue(userId, out var session)
        ? session is { Member: not null, Visitor.IsClosed: false }
        : neighbours.RoomOf(userId) is not (null or "");

    void Resume(Visitor visitor, MessageReader message)
    {
        var (token, received) = (message.Token(), message.Number());
        message.End();
        if (!players.TryGetValue(visitor.UserId, out var session) || session.Token != token)
        {
            Expel(visitor, DisconnectCause.TimedOut);
            return;
        }
        session.Visitor.Close();
        Forget(session.Visitor);
        (session.Visitor, visitor.Session) = (visitor, session);
        session.Hear(clock());
        session.Missed.Clear();
        visitor.Send(writer.Start(ServerMessage.Resumed).Number(session.Link.Received).Finish());
        // The others have paid for what they sent meanwhile, but not for sending it again and again.
        if (session.Link.Resume(visitor.Send, received))
            work += Math.Min(session.Link.Backlog, Limits.Work);
    }

    void Take(Session session, ClientMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ClientMessage.Ping:
                Pong(session.Visitor, message);
                break;
            case ClientMessage.Goodbye:
                Expel(session.Visitor, DisconnectCause.Asked);
                break;
            case ClientMessage.FindFriends:
                FindFriends(session, message);
                break;
            case ClientMessage.Enter:
                Enter(session, message);
                break;
            case ClientMessage.Leave:
                Leave(session, message);
                break;
            default:
                // A player who couldn't enter a room may already have sent messages to it. They are ignored.
                session.Member?.Room.Receive(session.Member, kind, message);
                break;
        }
    }

    void Enter(Session session, MessageReader message)
    {
        var request = EnterRequest.Read(ref message) with { IsChoosy = CountPlayers(session.Lobby) >= Crowd };
        if (session.Member != null)
            throw new OffenceException(DisconnectCause.BrokenMessage, "It wants to be in two rooms.");
        var (lobby, home) = (session.Lobby, session.Visitor.Home);
        var room = lobby.Find(request, home);
        if (!request.IsSentOn && room == null && neighbours.HostFor(lobby.Version, request, players.Count) is { } host)
            session.Send(writer.Start(ServerMessage.SentOn).Text(host).Finish());
        else if ((room == null || request.Kind == EnterKind.Create ? lobby.Open(request, home, out room) : room.Refuses(home)) is { } failure)
            session.Send(writer.Start(ServerMessage.EnterFailed).Byte((byte)failure).Finish());
        else
            room.Enter(session, request);
    }

    /// <summary>How many players with this version are online on all servers of the cluster.</summary>
    int CountPlayers(Lobby lobby) => lobby.Players.Count + neighbours.CountPlayers(lobby.Version);

    void Leave(Session session, MessageReader message)
    {
        message.End();
        if (session.Member is { } member)
            session.Lobby.Leave(member);
        session.Send(writer.Start(ServerMessage.Left).Finish());
        session.Send(session.Lobby.List(), isShared: true);
    }

    void FindFriends(Session session, MessageReader message)
    {
        var count = message.Number();
        if (count > Limits.Friends)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"It asks for {count} friends.");
        work += Limits.WorkOfQuestion;
        var ids = new string[count];
        for (var i = 0; i < count; i++)
            ids[i] = message.Name();
        message.End();
        // One question at a time, because each has to be kept until the answer.
        if (clock() < session.AnswerDue)
            return;
        session.AnswerDue = clock() + LongestQuestion;
        FriendsOf(session.Visitor, friends =>
        {
            session.AnswerDue = clock();
            TellWhereAre(ids, session, friends);
        });
    }

    void TellWhereAre(string[] ids, Session session, IReadOnlySet<string> friends)
    {
        string?[] rooms = [.. ids.Select(id => friends.Contains(id) ? RoomOf(session.Lobby, id) : null)];
        // Players in the lobby already have the list of all rooms.
        if (session.Member != null && rooms.Any(room => room is { Length: > 0 }))
            session.Send(session.Lobby.List(rooms.OfType<string>().Where(room => room != "").Distinct(), session.Visitor.Home));
        writer.Start(ServerMessage.Friends).Number(ids.Length);
        foreach (var (id, room) in ids.Zip(rooms))
        {
            writer.Text(id).Bool(room != null).Text(room ?? (friends.Contains(id) && IsHere(id) ? Friend.Elsewhere : ""));
        }
        session.Send(writer.Finish());
    }

    string? RoomOf(Lobby lobby, string userId) =>
        players.TryGetValue(userId, out var friend) && friend.Lobby == lobby
            ? friend.Member?.Room.Name ?? ""
            : neighbours.RoomOf(lobby.Version, userId);

    /// <summary>Whether the player is connected to any server of the cluster, with any version.</summary>
    bool IsHere(string userId) => players.ContainsKey(userId) || neighbours.RoomOf(userId) != null;
}
