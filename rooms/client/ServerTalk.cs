using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms;

/// <summary>The client's session with the service: sends the greeting, measures the service's clock, and reconnects when the connection breaks.</summary>
sealed class ServerTalk(Func<double> clock)
{
    readonly SharedClock shared = new(clock);
    readonly Queue<byte[]> inbox = new();
    int inboxWork;
    Func<string, IConnection>? open;
    IConnection? connection;
    Link link = new();
    string[] greeting = [];
    // Whether the service should refuse this player while it is in a room on another machine.
    bool givesWay;
    // The address of the server that answered the greeting, or that this player was sent to; empty for any.
    string server = "";
    Guid? token;
    double connectedAt;
    double caughtUpAt;
    double nextPing;
    double nextTry;
    Traffic traffic;

    /// <summary>The one buffer in which the client writes its messages.</summary>
    public MessageWriter Writer { get; } = new();

    /// <summary>The id that the service has assigned to this player.</summary>
    public string UserId { get; private set; } = "";

    /// <summary>Why the session ended; null while it lasts.</summary>
    public DisconnectCause? Ended { get; private set; }

    /// <summary>Whether the connection is broken, and the service hasn't answered on a new one yet. The session may still continue.</summary>
    public bool IsCut => link.IsCut;

    /// <summary>When the service was last heard, or first greeted.</summary>
    public double LastHeard { get; private set; }

    /// <summary>Whether nothing is arriving at the moment, or this player may still be receiving what it has missed.</summary>
    public bool IsBehind => IsDeaf || clock() < caughtUpAt;

    /// <summary>Whether this player is up to date. If it was behind, it has since had time to ask for the current state of the match.</summary>
    public bool IsInformed => !IsDeaf && clock() > caughtUpAt + Timing.Inquiry;

    /// <summary>The shared time at which messages last began to arrive again after an interruption; far in the past if there was none.</summary>
    public double HeardAgainAt { get; private set; }

    bool IsDeaf => clock() - LastHeard > Timing.Deafness;

    public double Time => shared.Now;
    public int Stamp => shared.IsKnown ? Stamps.At(shared.Now) : 0;

    /// <summary>The round-trip time to the server, in milliseconds.</summary>
    public int Ping { get; private set; }

    public Traffic Traffic => traffic with { Memory = Memory.Bytes };

    public MessageMemory Memory { get; } = new();

    public void Start(Func<string, IConnection> connect, string application, string version, bool givesWay)
    {
        open = connect;
        greeting = [application, version];
        this.givesWay = givesWay;
        Ended = null;
        Greet("");
    }

    /// <summary>Switches to another server. Anything sent in the meantime waits until that server has answered the greeting.</summary>
    public void MoveTo(string address)
    {
        Transmit(Writer.Start(ClientMessage.Goodbye).Finish());
        Greet(address);
    }

    void Greet(string address)
    {
        Cut();
        server = address;
        token = null;
        link = new Link();
        ClearInbox();
        shared.Forget();
        HeardAgainAt = double.NegativeInfinity;
        LastHeard = clock();
        Connect();
    }

    void Connect()
    {
        connection = open!(server);
        connectedAt = clock();
        nextPing = clock() + Timing.PingEvery;
        if (token is { } known)
        {
            Transmit(Writer.Start(ClientMessage.Resume).Raw(known.ToByteArray()).Number(link.Received).Finish());
            return;
        }
        Writer.Start(ClientMessage.Hello).Number(RoomService.Protocol);
        foreach (var text in greeting)
            Writer.Text(text);
        Transmit(Writer.Bool(givesWay).Finish());
    }

    void Transmit(byte[] message)
    {
        traffic.MessagesOut++;
        traffic.BytesOut += message.Length;
        connection?.Send(message);
    }

    /// <summary>Sends what <see cref="Writer"/> holds, now or once the connection is back.</summary>
    public void Send() => Send(Writer);

    public void Send(MessageWriter writer)
    {
        var message = writer.Finish();
        if (message.Length > Limits.MessageBytes)
            throw new InvalidOperationException($"{message.Length} bytes are too much for one message.");
        link.Send(message);
    }

    /// <summary>Called when this player has missed something, and needs a moment to catch up.</summary>
    public void CatchUp() => caughtUpAt = clock() + Timing.CatchUp;

    public void Stop()
    {
        if (connection != null)
            Transmit(Writer.Start(ClientMessage.Goodbye).Finish());
        ClearInbox();
        End(DisconnectCause.Asked);
    }

    void End(DisconnectCause cause)
    {
        Ended ??= cause;
        Cut();
    }

    void Cut()
    {
        link.Cut();
        connection?.Close();
        connection = null;
        nextTry = clock() + Timing.RetryEvery;
    }

    /// <summary>Keeps the connection alive and handles what has arrived; called every frame.</summary>
    public void Update()
    {
        if (open == null || Ended != null)
            return;
        if (connection == null && clock() >= nextTry)
            Connect();
        if (connection != null && clock() >= nextPing)
        {
            nextPing = clock() + Timing.PingEvery;
            Transmit(Writer.Start(ClientMessage.Ping).Number(link.Received).Double(clock()).Finish());
        }
        try
        {
            // Whatever would take too long now stays in the network, or the picture would stand still.
            for (var work = 0; work < Limits.WorkOfFrame && inboxWork < Limits.Backlog && connection?.TryReceive(out var message) == true;)
            {
                work += Limits.WorkFor(message.Length);
                Hear(message);
            }
        }
        catch (OffenceException offence)
        {
            End(offence.Cause);
        }
        CheckConnection();
    }

    /// <summary>Takes the next message that is meant for the game.</summary>
    public bool TryTake([MaybeNullWhen(false)] out byte[] message)
    {
        if (!inbox.TryDequeue(out message))
            return false;
        inboxWork -= Limits.WorkFor(message.Length);
        return true;
    }

    void ClearInbox()
    {
        inbox.Clear();
        inboxWork = 0;
    }

    void CheckConnection()
    {
        if (Ended != null)
            return;
        // A server that answers everything but the greeting is of no use.
        var lastSign = token == null ? connectedAt : Math.Max(LastHeard, connectedAt);
        var isBroken = connection != null && (!connection.IsOpen || clock() - lastSign > Timing.Silence);
        if (isBroken && token == null && server != "")
            Greet("");
        else if (isBroken && token == null)
            End(DisconnectCause.Unreachable);
        else if (clock() - LastHeard > Timing.Resume)
            End(DisconnectCause.TimedOut);
        else if (isBroken)
            Cut();
    }

    void Hear(byte[] whole)
    {
        if (whole.Length == 0)
            throw new OffenceException(DisconnectCause.BrokenMessage, "A message is empty.");
        if (IsDeaf)
        {
            CatchUp();
            HeardAgainAt = shared.Now;
        }
        LastHeard = clock();
        traffic.MessagesIn++;
        traffic.BytesIn += whole.Length;
        if (Link.IsCounted(whole))
        {
            link.CountReceived();
            inbox.Enqueue(whole);
            inboxWork += Limits.WorkFor(whole.Length);
            return;
        }
        var message = new MessageReader(whole.AsSpan(1));
        switch ((ServerMessage)whole[0])
        {
            case ServerMessage.Welcome:
                token = message.Token();
                shared.Learn(message.Time(), connectedAt);
                (UserId, server) = (message.Name(), message.Name());
                givesWay = false;
                link.Resume(Transmit, 0);
                break;
            case ServerMessage.Resumed:
                link.Resume(Transmit, message.Number());
                break;
            case ServerMessage.Pong:
                link.Confirm(message.Number());
                var sentAt = message.Double();
                shared.Learn(message.Time(), sentAt);
                Ping = (int)Math.Round((clock() - sentAt) * 1000);
                break;
            case ServerMessage.Goodbye:
                End((DisconnectCause)message.Byte());
                break;
        }
    }
}
