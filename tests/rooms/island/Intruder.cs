using System.Diagnostics;

namespace Skirmora.Rooms.Tests;

/// <summary>A peer without a client. It sends the service whatever bytes it likes, and uses the previous version of the protocol.</summary>
sealed class Intruder(Func<IConnection> connect)
{
    public static readonly byte[] LongQuestion = AskFor([.. Enumerable.Range(0, 120).Select(stranger => $"{stranger}".PadLeft(Limits.NameBytes))]);

    IConnection? connection;
    byte[] token = [];
    int received;
    double answered;

    public Intruder(RoomService service)
        : this(() => new LocalConnection(service, "id of Loki"))
    {
    }

    public int Expulsions { get; private set; }

    public bool IsInside => connection?.IsOpen == true;

    /// <summary>How many messages it was sent, over all connections.</summary>
    public int Heard { get; private set; }

    /// <summary>How many bytes the service has to keep because it hasn't confirmed them: answers, and what others in its room have said.</summary>
    public int Unconfirmed { get; private set; }

    /// <summary>Opens a new connection, and also joins the room if asked to.</summary>
    public void Enter(bool intoRoom)
    {
        Expulsions++;
        connection = connect();
        received = Unconfirmed = 0;
        if (intoRoom)
            Greet(EnterKind.Join, "Valhalla");
    }

    /// <summary>Opens a new connection, and enters the room with this name, or opens it.</summary>
    public void Enter(string room)
    {
        Enter(intoRoom: false);
        Greet(EnterKind.JoinOrCreate, room);
    }

    /// <summary>Continues over a new connection, like a player whose connection broke.</summary>
    public void Resume()
    {
        connection!.Close();
        connection = connect();
        Send(new MessageWriter().Start(ClientMessage.Resume).Raw(token).Number(0).Finish());
    }

    /// <summary>Sends everybody in the room as much as fits into a few messages.</summary>
    public void Shout(int messages)
    {
        for (; messages > 0 && IsInside; messages--)
            Send(new MessageWriter().Start(ClientMessage.Streams).Number(ObjectIds.Of(0, 1)).Values([new byte[Limits.MessageBytes - 100]]).Finish());
    }

    /// <summary>Opens a room and becomes its master.</summary>
    public void Open(string room)
    {
        Enter(intoRoom: false);
        Greet(EnterKind.Create, room);
    }

    public void Make(int id, bool forRoom = false) =>
        Send(new MessageWriter().Start(ClientMessage.Make).Double(0).Number(id).Text("").Vector(default).Byte(0).Bool(forRoom).Values([]).Finish());

    public void Destroy(int id) => Send(new MessageWriter().Start(ClientMessage.Destroy).Number(id).Finish());

    /// <summary>Makes a call that the room keeps for newcomers.</summary>
    public void CallForLater(int id)
    {
        var message = new MessageWriter().Start(ClientMessage.Call);
        To.OthersAndLater.Write(message);
        Send(message.Double(0).Number(id).Int(1).Values([]).Finish());
    }

    /// <summary>Confirms everything that has arrived, like an honest player.</summary>
    public void Confirm(double time = 0)
    {
        TakeAll();
        Unconfirmed = 0;
        Send(new MessageWriter().Start(ClientMessage.Ping).Number(received).Double(time).Finish());
    }

    /// <summary>Returns how many milliseconds the service takes to answer. Confirms everything that has arrived, like an honest player.</summary>
    public double Ask()
    {
        var start = Stopwatch.GetTimestamp();
        for (Confirm(start); answered != start && IsInside; TakeAll())
            Thread.Sleep(1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static byte[] AskFor(string[] players)
    {
        var message = new MessageWriter().Start(ClientMessage.FindFriends).Number(players.Length);
        Array.ForEach(players, player => message.Text(player));
        return message.Finish();
    }

    /// <summary>Asks where many strangers are. The answer is as long as the question.</summary>
    public void AskForLongAnswer() => Send(LongQuestion);

    /// <summary>Leaves the room, and looks for another that has the last of these properties, but none of the others. If there is none, opens one.</summary>
    public void Search(string room, string[] properties)
    {
        var message = new MessageWriter();
        Send(message.Start(ClientMessage.Leave).Finish());
        var options = new RoomOptions { Properties = new Dictionary<string, Value> { [properties[^1]] = 1 } };
        new EnterRequest(EnterKind.Random, room, options, "Loki", new Dictionary<string, Value>()) { Alike = properties }.Write(message);
        Send(message.Finish());
    }

    /// <summary>Opens a room that shows this many long texts in the lobby.</summary>
    public void OpenLoudRoom(string name, int texts = Limits.Properties)
    {
        Enter(intoRoom: false);
        string[] keys = [.. Enumerable.Range(0, texts).Select(number => $"{number}")];
        Greet(EnterKind.Create, name, keys);
        foreach (var key in keys)
            Shout(key, '!');
    }

    /// <summary>Changes one of the texts that its room shows.</summary>
    public void Shout(string key, char letter) =>
        Send(new MessageWriter().Start(ClientMessage.ChangeProperties).Bool(true).Properties([new(key, new string(letter, Limits.TextBytes - 3))]).Finish());

    void Greet(EnterKind kind, string room, params string[] shown)
    {
        Send(new MessageWriter().Start(ClientMessage.Hello).Number(RoomService.Protocol).Text("Skirmora").Text("1.0").Bool(false).Finish());
        var message = new MessageWriter();
        new EnterRequest(kind, room, new RoomOptions { ShownProperties = shown }, "Loki", new Dictionary<string, Value>()).Write(message);
        Send(message.Finish());
    }

    public void Send(byte[] message)
    {
        connection!.Send(message);
        TakeAll();
    }

    void TakeAll()
    {
        while (connection!.TryReceive(out var answer))
            Take(answer);
    }

    void Take(byte[] answer)
    {
        Heard++;
        if (Link.IsCounted(answer))
            received++;
        if (answer[0] is (byte)ServerMessage.Friends or (byte)ServerMessage.Streamed)
            Unconfirmed += answer.Length;
        if (answer[0] == (byte)ServerMessage.Pong)
        {
            var pong = new MessageReader(answer.AsSpan(1));
            pong.Number();
            answered = pong.Double();
        }
        if (answer[0] == (byte)ServerMessage.Welcome)
            token = answer[1..17];
    }

    /// <summary>Waits until the service has taken everything that was sent, or has closed the connection.</summary>
    public void Wait()
    {
        connection!.Send(new MessageWriter().Start(ClientMessage.Ping).Number(0).Double(0).Finish());
        while (connection.IsOpen)
        {
            if (!connection.TryReceive(out var message))
                Thread.Sleep(1);
            else if (message[0] == (byte)ServerMessage.Pong)
                return;
            else
                Take(message);
        }
    }

    public void Leave() => connection?.Close();
}
