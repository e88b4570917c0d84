namespace Skirmora;

/// <summary>The friends that a player gets for coming through somebody's link.</summary>
public sealed class InfluencerFriend
{
    public string InfluencerTracker { get; set; } = "";
    public List<PlayerData> Friends { get; set; } = [];
}
