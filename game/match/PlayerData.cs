using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Another player, as shown in lists of friends and invitations. Players with the same id are equal.</summary>
public sealed class PlayerData : IEquatable<PlayerData>
{
    const string Nobody = "-1";

    /// <summary>The maximum length of a name, including the number that makes it unique.</summary>
    const int LongestName = 32;

    public PlayerData() { }

    public PlayerData(
        string playerID, string playerName, string avatarURL, int playerLevel, Enums.NationType playerNation, PlayerStatus playerStatus)
    {
        (PlayerID, PlayerName, AvatarUrl) = (playerID, playerName, avatarURL);
        (PlayerLevel, PlayerNation, PlayerStatus) = (playerLevel, playerNation, playerStatus);
    }

    /// <summary>A player from the stored list of friends.</summary>
    public PlayerData(JsonNode? jsonPlayerData) => ParsePlayerData(jsonPlayerData);

    /// <summary>A player of the current room. These values come from that player's machine, so any of them may be false.</summary>
    public PlayerData(RoomPlayer player)
    {
        (PlayerID, PlayerName, PlayerStatus) = (player.UserId, player.Nick, PlayerStatus.Online);
        PlayerLevel = Math.Clamp(player.Properties.Get("level", PlayerLevel), 1, Balancing.Instance.MaxPlayerLevel);
        AvatarUrl = player.Properties.Get("url", AvatarUrl);
        UpdateData();
    }

    /// <summary>A friend from the room server's answer about who is online.</summary>
    public PlayerData(Friend found)
    {
        PlayerID = PlayerName = found.UserId;
        if (FriendsController.Instance?.GetFriends().FirstOrDefault(Equals) is { } friend)
            (PlayerName, PlayerLevel, PlayerNation) = (friend.PlayerName, friend.PlayerLevel, friend.PlayerNation);
        PlayerStatus = found switch
        {
            { PlaysOtherVersion: true } => PlayerStatus.OtherVersion,
            { IsOnline: false } => PlayerStatus.Offline,
            { Room: "" } => PlayerStatus.Online,
            _ => PlayerStatus.Playing,
        };
        RoomName = PlayerStatus == PlayerStatus.Playing ? found.Room : "";
        UpdateData();
    }

    public string PlayerID { get; set; } = Nobody;
    public string PlayerName { get; set; } = "";
    public string AvatarUrl { get; set; } = "";

    /// <summary>The room in which the player is playing.</summary>
    public string RoomName { get; set; } = "";
    public int PlayerLevel { get; set; } = 1;
    public Enums.NationType PlayerNation { get; set; } = Enums.NationType.Vikings;
    public PlayerStatus PlayerStatus { get; set; }

    /// <summary>The game server's id of the friendship.</summary>
    public string FriendShipId { get; set; } = "";

    public void ParsePlayerData(JsonNode? jsonPlayerData)
    {
        PlayerID = jsonPlayerData.Text("playerId", Nobody);
        PlayerName = jsonPlayerData.Text("name", "Player");
        PlayerLevel = jsonPlayerData.Int("level", 1);
        AvatarUrl = jsonPlayerData.Text("url");
        PlayerNation = (Enums.NationType)jsonPlayerData.Int("nation");
        PlayerStatus = PlayerStatus.Offline;
    }

    public JsonObject GetPlayerDataJson() => new()
    {
        ["playerId"] = PlayerID,
        ["name"] = PlayerName,
        ["level"] = PlayerLevel,
        ["url"] = AvatarUrl,
        ["nation"] = (int)PlayerNation,
    };

    /// <summary>Reads a player from the game server's answer; null if the name or the id is invalid.</summary>
    public static PlayerData? ParseUserData(JsonNode? user) => Player.Filter(user.Text("name")) is { Length: > 0 and <= LongestName } name && user.Long("multiplayer_id") is > 0 and var id
        ? new() { PlayerID = $"{id}", PlayerName = name, PlayerLevel = Math.Clamp(user.Int("level", 1), 1, Balancing.Instance.MaxPlayerLevel) }
        : null;

    /// <summary>Updates the list of friends, if this is a friend.</summary>
    public void UpdateData() => FriendsController.Instance?.UpdateFriend(this);

    public bool Equals(PlayerData? other) => other != null && other.PlayerID == PlayerID;
    public override bool Equals(object? other) => Equals(other as PlayerData);
    public override int GetHashCode() => PlayerID.GetHashCode();
}
