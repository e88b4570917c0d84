using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Tests;

/// <summary>A connection to the hostile server's rooms, which are honest apart from one trick.</summary>
/// <param name="trick">One of <see cref="Tricks"/>; empty for none.</param>
sealed class UtgardConnection(IConnection honest, string trick) : IConnection
{
    /// <summary>How a server can keep players from a battle.</summary>
    public static readonly string[] Tricks =
    [
        "is mute", "has no rooms", "tells an impossible time", "hangs up when asked", "ignores every wish", "refuses every wish", "sends the player nowhere",
        "lets the player into nonsense", "lets the player in, and hangs up", "lets the player into a hall where nothing happens", "sends nothing but noise", "sends nothing at all",
    ];

    /// <summary>The player's calls since the server began to listen, as if it had been told them.</summary>
    List<byte[]>? said;

    readonly Queue<byte[]> own = new();
    readonly Random random = new(1);
    bool wasAsked;
    int repeated;

    public bool IsOpen => honest.IsOpen;

    public void Send(byte[] message)
    {
        if (said != null && message[0] == (byte)ClientMessage.Call)
            Learn(message);
        if (repeated > 0 && message[0] == (byte)ClientMessage.Ping)
            message = LeaveOutRepeated(new(message.AsSpan(1)));
        if (message[0] != (byte)ClientMessage.Enter)
        {
            honest.Send(message);
            return;
        }
        wasAsked = true;
        var answer = new MessageWriter();
        if (trick == "hangs up when asked")
            Close();
        else if (trick == "refuses every wish")
            own.Enqueue(answer.Start(ServerMessage.EnterFailed).Byte((byte)EnterFailure.NoSuchRoom).Finish());
        else if (trick == "sends the player nowhere")
            own.Enqueue(answer.Start(ServerMessage.SentOn).Text("nowhere:99999/ ?").Finish());
        else if (trick == "lets the player into nonsense")
            own.Enqueue(answer.Start(ServerMessage.Entered).Text("Hall").Number(int.MaxValue).Finish());
        else if (trick == "lets the player into a hall where nothing happens")
            own.Enqueue(answer.Start(ServerMessage.Entered).Text("Hall").Number(8).Bool(true).Bool(true).Text("").Properties([]).Number(7).Number(8).Number(2)
                .Number(7).Text("1000").Text("OLE").Properties([]).Number(8).Text("Skrymir").Text("Skrymir").Properties([]).Finish());
        else if (trick != "ignores every wish")
            honest.Send(message);
    }

    void Learn(byte[] message)
    {
        var call = new MessageReader(message[1..]);
        To.Read(ref call);
        call.Double();
        said!.Add(new MessageWriter().Start(ServerMessage.Called).Number(Multiplayer.Client.Room.Local.Actor).Bool(true).Bool(true).Double(Time.Real + 1e6).Raw(call.Rest).Finish());
    }

    public void Listen() => said = [];

    /// <summary>Says in the player's name whatever they have said since the server began to listen.</summary>
    public void Repeat()
    {
        said!.ForEach(own.Enqueue);
        repeated += said.Count;
    }

    /// <summary>The honest server mustn't hear that the player has received more than it has sent.</summary>
    byte[] LeaveOutRepeated(MessageReader ping) => new MessageWriter().Start(ClientMessage.Ping).Number(ping.Number() - repeated).Raw(ping.Rest).Finish();

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
    {
        if (own.TryDequeue(out message))
            return true;
        if (!honest.TryReceive(out message))
            return false;
        var kind = message is [var first, ..] ? (ServerMessage)first : 0;
        if (trick == "is mute" && kind != ServerMessage.Pong || trick == "has no rooms" && kind == ServerMessage.Rooms)
            return TryReceive(out message);
        if (trick == "tells an impossible time" && kind is ServerMessage.Welcome or ServerMessage.Pong)
            BitConverter.TryWriteBytes(message.AsSpan(kind == ServerMessage.Welcome ? 17 : message.Length - sizeof(double)), 1e300);
        if (trick == "lets the player in, and hangs up" && kind == ServerMessage.Entered)
            Close();
        if (trick == "sends nothing but noise" && wasAsked)
            random.NextBytes(message);
        if (trick == "sends nothing at all" && wasAsked)
            message = [];
        return true;
    }

    public void Close() => honest.Close();
}
