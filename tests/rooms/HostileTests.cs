namespace Skirmora.Rooms.Tests;

public class HostileTests
{
    readonly Island island = new();

    /// <summary>
    /// A peer that knows the protocol sends what it likes: true messages in any order, with bytes changed, cut short, drawn out or far too
    /// big. When it is thrown out it comes back.
    /// </summary>
    [Fact]
    public void AHundredThousandBadMessagesTroubleNobody()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var army = anna.Room.Objects.Make("Army", default)!;
        island.Wait(1);
        var random = new Random(11);
        var good = TrueMessages();
        var loki = new Intruder(island.Service);
        var heard = 0;
        long memory = 0;

        for (var i = 0; i < 100_000; i++)
        {
            if (!loki.IsInside)
                loki.Enter(random.Next(3) > 0);
            loki.Send(Spoil(good[random.Next(good.Count)], random));
            if (i % 100 == 0)
            {
                army.Call("Say", To.Others, $"{heard++}");
                island.Wait(0.1);
                // What the test itself remembers of the intruder would look like a leak.
                foreach (var diary in new[] { anna.Story, anna.Dropped, bo.Story, bo.Dropped })
                    diary.RemoveAll(line => !line.StartsWith("Anna: "));
            }
            if (i == 20_000)
                memory = GC.GetTotalMemory(forceFullCollection: true);
        }
        loki.Leave();
        island.Wait(20);

        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 1_000_000);
        Assert.True(loki.Expulsions > 10_000, $"Thrown out {loki.Expulsions} times.");
        Assert.Equal(Enumerable.Range(0, heard).Select(i => $"Anna: {i}"), bo.Story.Where(line => line.StartsWith("Anna: ")));
        Assert.Equal(["Anna", "Bo"], anna.Room.Players.Select(player => player.Nick));

        // It may have been master for a while, and closed the room.
        (anna.Room.IsMaster ? anna : bo).Room.Change(isOpen: true, isVisible: true, maxPlayers: 3);
        Assert.Equal(anna.Objects, island.Join("Cleo").Objects);
    }

    [Fact]
    public void AMessageCutShortOrDrawnOutIsRefusedWhole()
    {
        island.Join("Anna");
        var reason = "";
        island.Service.Log = line => reason = line;
        var all = TrueMessages();
        Assert.Equal(Enum.GetValues<ClientMessage>(), all.Select(message => (ClientMessage)message[0]).Distinct().Order());
        var variants = all
            .Where(message => (ClientMessage)message[0] is ClientMessage.Ping or >= ClientMessage.Enter)
            .SelectMany(message => Enumerable.Range(1, message.Length - 1).Select(length => message[..length]).Append([.. message, 0]))
            // No stream at all is no fault.
            .Where(message => message is not [(byte)ClientMessage.Streams]);
        foreach (var message in variants)
        {
            var loki = new Intruder(island.Service);
            loki.Enter(intoRoom: true);
            loki.Send(message);
            Assert.False(loki.IsInside, Convert.ToHexString(message));
            Assert.Contains("A message ", reason);
        }
    }

    /// <summary>What an honest player sends in its life, one message of each kind at least.</summary>
    List<byte[]> TrueMessages()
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
        room.Properties.Exchange("Wind", 3, 4, _ => { });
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
        sent.Add([(byte)ClientMessage.Resume, .. new byte[17]]);
        return sent;
    }

    static byte[] Spoil(byte[] message, Random random)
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

    [Theory]
    [InlineData("chatter")]
    [InlineData("big messages")]
    [InlineData("objects")]
    [InlineData("kept calls")]
    [InlineData("properties")]
    public void WhoWantsTooMuchIsToldAndCutOff(string what)
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var army = bo.Room.Objects.Make("Army", default)!;
        for (var i = 0; i < 10_000; i++)
        {
            if (what == "chatter")
                army.Call("Say", To.Others, "and");
            else if (what == "big messages")
                army.Call("Say", To.Others, new byte[10_000]);
            else if (what == "objects" && i < 1000)
                bo.Room.Objects.Make("Army", default);
            else if (what == "kept calls" && i < 1000)
                army.Call("Say", To.AllAndLater, "and");
            else if (what == "properties" && i < 100)
                bo.Client.LocalPlayer.Properties[$"{i}"] = i;
        }
        island.Wait(1);
        Assert.Equal(["left", "disconnected: LimitExceeded"], bo.Story[^2..]);
        Assert.Equal("Bo left", anna.Story[^1]);
        Assert.Empty(anna.Objects);
    }

    [Fact]
    public void WhoDoesNotListenIsCutOffBeforeItFillsTheMemory()
    {
        var anna = island.Join("Anna");
        var army = anna.Room.Objects.Make("Army", default)!;
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);
        for (var second = 0; second < 40 && loki.IsInside; second++)
        {
            for (var message = 0; message < 5; message++)
                army.Call("Say", To.Others, new byte[10_000]);
            // It has received nothing, it says.
            loki.Send(new MessageWriter().Start(ClientMessage.Ping).Number(0).Double(0).Finish());
            island.Wait(1);
        }
        Assert.False(loki.IsInside);
        Assert.Equal(["Anna"], anna.Room.Players.Select(player => player.Nick));
    }
}
