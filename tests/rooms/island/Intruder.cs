namespace Skirmora.Rooms.Tests;

/// <summary>A peer without a client, who sends the service whatever bytes it likes.</summary>
sealed class Intruder(RoomService service)
{
    LocalConnection? connection;

    public int Expulsions { get; private set; }

    public bool IsInside => connection?.IsOpen == true;

    /// <summary>Comes back, as a stranger or right into the room.</summary>
    public void Enter(bool intoRoom)
    {
        Expulsions++;
        connection = new LocalConnection(service);
        if (!intoRoom)
            return;
        Send(new MessageWriter().Start(ClientMessage.Hello).Number(RoomService.Protocol)
            .Text("Skirmora").Text("1.0").Text("id of Loki").Finish());
        var message = new MessageWriter();
        new EnterRequest(EnterKind.Join, "Valhalla", new RoomOptions(), "Loki", new Dictionary<string, Value>()).Write(message);
        Send(message.Finish());
    }

    public void Send(byte[] message)
    {
        connection!.Send(message);
        while (connection.TryReceive(out _))
        {
        }
    }

    public void Leave() => connection?.Close();
}
