namespace Skirmora;

/// <summary>The friends that players get if they join through a certain link.</summary>
public sealed class InfluencerFriend
{
    public string InfluencerTracker { get; set; } = "";
    public List<PlayerData> Friends { get; set; } = [];
}
