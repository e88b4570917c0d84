namespace Skirmora.Rooms.Tests;

public class LobbyTests
{
    Island island = new();

    static RoomOptions Tier(int tier) => new()
    {
        MaxPlayers = 2,
        Properties = new Dictionary<string, Value> { ["Tier"] = tier, ["Seed"] = "secret" },
        ShownProperties = ["Tier", "Host"],
    };

    Islander Ready(string name, string version = "1.0")
    {
        var player = island.Add(name, version);
        island.Until(() => player.Client.IsReady);
        return player;
    }

    [Theory]
    [InlineData("by another name", EnterFailure.NoSuchRoom)]
    [InlineData("full", EnterFailure.RoomFull)]
    [InlineData("closed", EnterFailure.RoomClosed)]
    [InlineData("other version", EnterFailure.NoSuchRoom)]
    [InlineData("create", EnterFailure.NameTaken)]
    [InlineData("join or create", null)]
    public void EachWayIntoARoomSaysWhyItFails(string way, EnterFailure? failure)
    {
        var anna = Ready("Anna");
        anna.Client.Create("Hall", Tier(7));
        island.Until(() => anna.Room.IsJoined);
        if (way == "full")
            Ready("Cleo").Client.Join("Hall");
        if (way == "closed")
            anna.Room.Change(isOpen: false, isVisible: true, maxPlayers: 2);

        var bo = Ready("Bo", way == "other version" ? "1.1" : "1.0");
        if (way == "create")
            bo.Client.Create("Hall", Tier(7));
        else if (way == "join or create")
            bo.Client.JoinOrCreate("Hall", Tier(7));
        else
            bo.Client.Join(way == "by another name" ? "Hut" : "Hall");
        island.Wait(1);

        Assert.Equal([failure == null ? "joined" : $"not let in: {failure}"], bo.Story);
        Assert.Equal(failure != null, bo.Client.IsReady);
    }

    [Theory]
    [InlineData("nothing", 48, true)]
    [InlineData("tier", 48, false)]
    [InlineData("tier", 47, true)]
    [InlineData("tier", 48, true, "1.1")] // The strangers have another version.
    [InlineData("size", 48, false)]
    [InlineData("size", 47, true)]
    [InlineData("visible", 0, false)]
    public void ARandomJoinFindsARoomThatFitsOrOpensOne(string different, int strangers, bool isFound, string version = "1.0")
    {
        for (; strangers > 0; strangers--)
        {
            var id = $"id of stranger {strangers}";
            new Intruder(() => new LocalConnection(island.Service, id)).Enter(intoRoom: true);
        }
        var (anna, bo) = (Ready("Anna", version), Ready("Bo", version));
        anna.Client.Create("Hall", Tier(7) with { IsVisible = different != "visible" });
        island.Until(() => anna.Room.IsJoined);

        var wish = Tier(different == "tier" ? 8 : 7) with { MaxPlayers = different == "size" ? 4 : 2 };
        bo.Client.JoinRandom("Hut", wish, "Tier");
        island.Wait(1);
        Assert.Equal(isFound ? "Hall" : "Hut", bo.Room.Name);
    }

    [Fact]
    public void ARandomJoinOpensNoRoomUnderTheNameOfAnother()
    {
        var (anna, bo) = (Ready("Anna"), Ready("Bo"));
        anna.Client.Create("Hall", Tier(7) with { IsVisible = false });
        bo.Client.JoinRandom("Hall", Tier(7), "Tier");
        island.Wait(1);
        Assert.Equal(["not let in: NameTaken"], bo.Story);
    }

    [Fact]
    public void TheLobbyShowsRoomsAsTheyAre()
    {
        var (anna, bo) = (Ready("Anna"), Ready("Bo"));
        anna.Client.Create("Hall", Tier(7));
        island.Wait(2);
        var listing = Assert.Single(bo.Client.Rooms);
        Assert.Equal(("Hall", 1, 2, true), (listing.Name, listing.Players, listing.MaxPlayers, listing.IsOpen));
        Assert.Equal(new Dictionary<string, Value> { ["Tier"] = 7 }, listing.Properties);

        anna.Room.Properties["Host"] = "Anna";
        island.Wait(2);
        Assert.Equal("Anna", Assert.Single(bo.Client.Rooms).Properties["Host"]);
        Assert.Equal("Anna", Assert.Single(Ready("Cleo").Client.Rooms).Properties["Host"]);

        anna.Client.LeaveRoom();
        island.Wait(2);
        Assert.Empty(bo.Client.Rooms);
        Assert.Equal(["joined", "left"], anna.Story);
        Assert.True(anna.Client.IsReady);
    }

    /// <summary>Each second, all these accounts open new rooms with long names. An invitation only shows once its room is listed.</summary>
    [Theory]
    [InlineData(85, 1)]
    [InlineData(600, 3)]
    [InlineData(2700, 9)]
    public void NobodyKeepsOthersRoomsOutOfTheList(int accounts, int homes)
    {
        island = new() { Places = 10_000 };
        Intruder[] lokis = [.. Enumerable.Range(0, accounts).Select(i => new Intruder(() => new LocalConnection(island.Service, $"Loki {i}", $"{i % homes}")))];
        var (anna, bo) = (Ready("Anna"), Ready("Bo"));
        for (var second = 0; second < 10; second++)
        {
            foreach (var (i, loki) in lokis.Index())
                loki.Open($"{new string('x', 90)} {second} {i}");
            if (second == 5)
                anna.Client.Create("Hall", Tier(7) with { Properties = new Dictionary<string, Value> { ["Host"] = new string('a', 200) } });
            island.Wait(1);
        }
        Assert.Contains(bo.Client.Rooms, room => room.Name == "Hall");
    }

    [Fact]
    public void FriendsAreFoundInTheirRooms()
    {
        var (anna, bo) = (island.Join("Anna"), Ready("Bo"));
        IReadOnlyList<Friend> found = [];
        bo.Client.FriendsFound += friends => found = friends;
        island.Service.FriendsOf = (visitor, tell) => tell(visitor.UserId == "id of Bo" ? new HashSet<string> { "id of Anna", "id of Cleo" } : []);
        bo.Client.FindFriends(["id of Anna", "id of Dag", "id of Cleo"]);
        island.Join("Dag");
        island.Wait(1);
        // Bo isn't told where Dag is, because they aren't friends. Cleo is a friend, but not online.
        Assert.Equal(
            [new Friend("id of Anna", true, "Valhalla"), new Friend("id of Dag", false, ""), new Friend("id of Cleo", false, "")], found);

        // Cleo is now online, but with a different version of the game. "*" stands for that.
        Ready("Cleo", "1.1");
        bo.Client.FindFriends(["id of Cleo", "id of Dag"]);
        island.Wait(1);
        Assert.Equal([new Friend("id of Cleo", false, "*"), new Friend("id of Dag", false, "")], found);
        Assert.True(found[0].PlaysOtherVersion);

        // One request can only ask about 256 friends. A player who has more still gets an answer, and isn't cut off.
        bo.Client.FindFriends([.. Enumerable.Range(0, 1000).Select(number => $"id of friend {number}")]);
        island.Wait(1);
        Assert.Equal(256, found.Count);
    }

    /// <summary>A player in a room isn't sent the list of rooms.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverAsksFromARoomAlsoLearnsWhatTheFriendsRoomIsLike(bool isVisible)
    {
        var (anna, bo, cleo) = (Ready("Anna"), Ready("Bo"), Ready("Cleo"));
        island.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of Anna" });
        bo.Client.Create("Hut", Tier(7));
        island.Wait(1);
        anna.Client.Create("Hall", Tier(7) with { IsVisible = isVisible });
        cleo.Client.Create("Hovel", Tier(7));
        island.Wait(2);
        Assert.DoesNotContain(bo.Client.Rooms, room => room.Name == "Hall");
        bo.Client.FindFriends(["id of Anna", "id of Cleo"]);
        island.Wait(1);
        Assert.Equal(isVisible ? ["Hall 1/2"] : [], from room in bo.Client.Rooms where room.Name != "Hut" select $"{room.Name} {room.Players}/{room.MaxPlayers}");
    }

    [Fact]
    public void WhoComesFromElsewhereAsTheSamePlayerTakesOver()
    {
        var (former, other) = (island.Join("Anna"), island.Join("Bo"));
        island.Join("Anna");
        island.Wait(10);
        // The first client doesn't reconnect, because that would throw out the second one.
        Assert.Equal(("disconnected: TakenOver", Line.Alone), (former.Story[^1], former.Client.Line));
        Assert.Equal(2, other.Room.Players.Count);
    }

    [Fact]
    public void AMachineThatReturnsLateLeavesThePlayerInTheRoomOfAnother()
    {
        var returning = island.Join("Anna");
        returning.Cable.IsCut = true;
        island.Wait(21);
        var anna = island.Join("Anna");
        returning.Cable.IsCut = false;
        returning.Client.Connect("Skirmora", "1.0", "here");
        island.Wait(10);
        Assert.Equal(("disconnected: TakenOver", true), (returning.Story[^1], anna.Room.IsJoined));

        // Now the machine in the room is cut off. The other one is let in, because it could be the same machine reconnecting.
        anna.Cable.IsCut = true;
        island.Wait(6);
        returning.Client.Connect("Skirmora", "1.0", "here");
        island.Wait(1);
        Assert.True(returning.Client.IsReady);
    }
}
