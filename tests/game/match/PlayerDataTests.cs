using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class PlayerDataTests : GameTest
{
    [Fact]
    public void AFriendIsStoredAndFoundAgain()
    {
        var friend = new PlayerData("7", "OLAF", "https://example.org/olaf.png", 12, Enums.NationType.Romans, PlayerStatus.Playing);
        const string stored = """{"playerId":"7","name":"OLAF","level":12,"url":"https://example.org/olaf.png","nation":2}""";
        Assert.Equal(stored, Json.Write(friend.GetPlayerDataJson()));

        var read = new PlayerData(JsonNode.Parse(stored));
        Assert.Equal(friend, read);
        Assert.Equal((12, Enums.NationType.Romans, PlayerStatus.Offline), (read.PlayerLevel, read.PlayerNation, read.PlayerStatus));
        Assert.NotEqual(friend, new PlayerData { PlayerName = "OLAF" });
        var unknown = new PlayerData(new JsonObject());
        Assert.Equal(("-1", "Player", 1, Enums.NationType.None), (unknown.PlayerID, unknown.PlayerName, unknown.PlayerLevel, unknown.PlayerNation));
    }

    [Theory]
    [InlineData("""{ "name": "OLE", "multiplayer_id": "9" }""", "9 OLE 1 Vikings")]
    [InlineData("""{ "name": "OLE" }""", null)]
    [InlineData("""{ "name": "", "multiplayer_id": "9" }""", null)]
    [InlineData("null", null)]
    public void TheServerTellsOfPlayersByNameAndId(string user, string? known)
    {
        var player = PlayerData.ParseUserData(JsonNode.Parse(user));
        Assert.Equal(known, player == null ? null : $"{player.PlayerID} {player.PlayerName} {player.PlayerLevel} {player.PlayerNation}");
    }

    [Theory]
    [InlineData(int.MinValue, 1)]
    [InlineData(17, 17)]
    [InlineData(int.MaxValue, 50)]
    public void APlayerOfTheRoomClaimsNoLevelThatNobodyCanHave(int claimed, int level)
    {
        var player = new RoomPlayer(2, "id", "Bo");
        player.Properties.Reset([new("level", claimed)]);
        Assert.Equal(level, new PlayerData(player).PlayerLevel);
    }

    [Theory]
    [InlineData(false, "", PlayerStatus.Offline, "")]
    [InlineData(true, "", PlayerStatus.Online, "")]
    [InlineData(true, "Valhalla", PlayerStatus.Playing, "Valhalla")]
    public void AFriendIsWhereTheServiceSays(bool isOnline, string room, PlayerStatus status, string shownRoom)
    {
        var friend = new PlayerData(new Friend("9", isOnline, room));
        Assert.Equal(("9", "9", status, shownRoom), (friend.PlayerID, friend.PlayerName, friend.PlayerStatus, friend.RoomName));
    }
}
