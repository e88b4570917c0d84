namespace Skirmora;

/// <summary>Another player, as lists of friends and invitations show one.</summary>
public sealed class PlayerData
{
    public string PlayerID { get; set; } = "-1";
    public string PlayerName { get; set; } = "";
    public string AvatarUrl { get; set; } = "";

    /// <summary>The room in which the player is playing.</summary>
    public string RoomName { get; set; } = "";
    public int PlayerLevel { get; set; } = 1;
    public Enums.NationType PlayerNation { get; set; } = Enums.NationType.Vikings;
    public PlayerStatus PlayerStatus { get; set; }

    /// <summary>The game server's id of the friendship.</summary>
    public string? FriendShipId { get; set; }
}
