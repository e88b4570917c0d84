namespace Skirmora.Rooms.Tests;

/// <summary>Messages from a peer that knows the protocol and breaks it.</summary>
static class Mischief
{
    /// <summary>Everything that an honest player sends, with at least one message of each kind.</summary>
    public static List<byte[]> TrueMessages()
    {
        var other = new Island();
        List<byte[]> sent = [];
        var player = new Islander(other, "Loki") { Cable = { Overhear = sent.Add } };
        player.Client.Connect("Skirmora", "1.0", "here");
        other.Add(player);
        other.Until(() => player.Client.IsReady);
        player.Client.FindFriends(["id of Anna"]);
        player.Client.JoinOrCreate("Valhalla", new RoomOptions { ShownProperties = ["Wind"] });
        other.Until(() => player.Room.IsJoined);
        var room = player.Room;
        room.LoadMap("Fjord");
        room.Change(isOpen: true, isVisible: true, maxPlayers: 8);
        room.Properties["Wind"] = 3;
        room.MakeMaster(new RoomPlayer(2, "id of Anna", "Anna"));
        player.Prepare = made => made.Stream(state => state.Add(1), _ => { });
        var made = room.Objects.Make("Army", default, 1, 2f, "three", new[] { 4 }, new byte[] { 5 })!;
        foreach (var to in new[] { To.All, To.AllAndLater, To.Others, player.Client.LocalPlayer })
            made.Call("Say", to, "hello");
        other.Wait(2);
        made.Destroy();
        player.Client.LeaveRoom();
        other.Wait(2);
        player.Client.Disconnect();
        sent.Add([(byte)ClientMessage.ReleasedMaster]);
        sent.Add([(byte)ClientMessage.ReportMaster, 1]);
        sent.Add([(byte)ClientMessage.Resume, .. new byte[17]]);
        return sent;
    }

    /// <summary>Usually returns the message as it is, otherwise with bytes changed, cut short, lengthened or far too big.</summary>
    public static byte[] Spoil(byte[] message, Random random)
    {
        var spoilt = message.ToArray();
        switch (random.Next(10))
        {
            case 0:
                return spoilt[..random.Next(spoilt.Length)];
            case 1:
                return [.. spoilt, (byte)random.Next(256)];
            case 2 when random.Next(50) == 0:
                return [.. spoilt, .. new byte[Limits.MessageBytes]];
            case 3 or 4:
                for (var changes = random.Next(1, 4); changes > 0; changes--)
                    spoilt[random.Next(spoilt.Length)] = (byte)random.Next(256);
                return spoilt;
            default:
                return spoilt;
        }
    }
}
