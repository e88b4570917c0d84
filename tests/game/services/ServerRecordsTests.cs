using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class ServerRecordsTests : GameTest
{
    const string Home = "home.example:7777", Friends = "friends.example:7777";

    readonly ServerRecords records = new();
    JsonObject saved = [];

    public ServerRecordsTests() => _ = new Multiplayer("Ole");

    /// <summary>Goes to a server, and returns the note that the player has left there. Then leaves another one, if any.</summary>
    /// <param name="server">The server's addresses.</param>
    /// <param name="given">The saved game that the server has sent; null to go on with this machine's.</param>
    string Visit(string server, string note = "", JsonObject? given = null)
    {
        Multiplayer.Client.Regions =
        [
            .. from address in server.Split(' ')
               select new Region("eu", static _ => throw new InvalidOperationException("Nobody connects.")) { Address = new($"ws://{address}") },
        ];
        records.Load(given, isFromHere: given != null);
        var former = records.Here.GetValueOrDefault("Note").Text("text");
        if (note != "")
            records.Here["Note"] = new() { ["text"] = note };
        saved = records.Save("test-1");
        return former;
    }

    [Fact]
    public void AServerIsKnownAgainUnderEachAddressOfThePlayersMachines()
    {
        Assert.Equal("", Visit(Home, "a team"));
        Assert.Equal("", Visit(Friends, "another team"));
        Assert.Equal("a team", Visit(Home));
        Assert.Equal("another team", Visit(Friends));
        // The other machine gets the friends' copy.
        Assert.Equal("another team", Visit("10.0.0.9:7777", given: saved));
        foreach (var server in (string[])["10.0.0.9:7777", Friends])
            Assert.Equal("another team", Visit(server));
        Assert.Equal("a team", Visit(Home));
    }

    [Fact]
    public void AServerOnThisMachineIsTheSameForOthersOnTheNetwork()
    {
        Assert.SkipWhen(Machine.FindAddress() == null, "This machine has no network.");
        Visit("localhost:7000", "a team");
        Visit(Friends);
        Assert.Equal("a team", Visit($"{Machine.FindAddress()}:7000"));
    }

    /// <summary>A server on a laptop has another address on each network, and one that stays.</summary>
    [Fact]
    public void AServerIsKnownAgainOnHoweverManyNetworks()
    {
        Visit(Home, "a team");
        for (var network = 0; network < 20; network++)
            Assert.Equal("a team", Visit($"{Home} 10.0.{network}.9:7777"));
        // What hasn't changed is written as before. Otherwise, it would count as news for the player's other machine.
        var written = Json.Write(saved);
        Visit(Home);
        Assert.Equal(written, Json.Write(saved));
    }

    /// <summary>
    /// The player has gone on from one saved game at two machines. If they have been on the server with both, one remains as it is: a mixture could give them
    /// a message's gift twice.
    /// </summary>
    [Theory]
    [InlineData("", "theirs")]
    [InlineData("ours", "ours")]
    public void WhatWasLastDoneOnAServerRemains(string done, string remaining)
    {
        Visit(Home, "before");
        var other = new SaveGame { Lineage = Lineage.Read("test-1 other-1") };
        other.Sections[ServerRecords.Section] = new() { [Home] = new JsonObject { ["Note"] = new JsonObject { ["text"] = "theirs" }, ["ChangedIn"] = "other-1" } };
        if (done != "")
            records.Here["Note"] = new() { ["text"] = done };
        records.Save("own-1");
        records.Update(Lineage.Read("test-1 own-1"), other);
        Assert.Equal(remaining, records.Here["Note"].Text("text"));
    }

    /// <summary>A hostile server has sent the player's saved game, with too much in the home server's record. Otherwise, home would refuse the saved game for good.</summary>
    [Fact]
    public void WhateverAServerAddsToAnotherOnesRecordTheSavedGameStaysShort()
    {
        Visit(Home, new('a', 100));
        Visit(Friends, given: new()
        {
            [Friends] = new JsonObject(),
            [$"{Home} {new string('x', 100_000)}"] = new JsonObject { ["Note"] = new JsonObject { ["text"] = new string('b', 60_000) }, ["More"] = new JsonObject { ["text"] = new string('c', 60_000) } },
            [new string('ä', 60_000)] = new JsonObject(),
        });
        Visit(Home);
        Assert.InRange(Json.Write(saved).Length, 1, 1000);
        var other = new SaveGame { Lineage = Lineage.Read("test-1 other-1") };
        other.Sections[ServerRecords.Section] = new() { [Home] = new JsonObject { ["More"] = new JsonObject { ["text"] = new string('c', 120_000) }, ["ChangedIn"] = "other-1" } };
        records.Update(Lineage.Read("test-1"), other);
        Assert.InRange(Json.Write(records.Save("test-2")).Length, 1, 1000);
    }

    [Fact]
    public void HoweverManyServersThePlayerVisitsAndHoweverMuchTheyWriteNoOtherIsForgotten()
    {
        Visit(Home, new('a', 1000));
        for (var server = 0; server < 100; server++)
            Visit($"{server}.example:7777", new('b', server % 10 == 0 ? 50_000 : 500));
        Assert.Equal((1000, 500), (Visit(Home).Length, Visit("99.example:7777").Length));
        Assert.InRange(Json.Write(saved).Length, 1, 100_000);
    }
}
