namespace Skirmora;

/// <summary>The friends that a player gets who came through somebody's link.</summary>
public sealed class InfluencerFriend
{
    public string InfluencerTracker { get; set; } = "";
    public List<PlayerData> Friends { get; set; } = [];
}
