namespace Skirmora;

/// <summary>Friends for players who come to the game through a certain link. Tuning files may list them, but the game ignores them.</summary>
public sealed class InfluencerFriend
{
    [Unused] public string InfluencerTracker { get; set; } = "";
    [Unused] public List<PlayerData> Friends { get; set; } = [];
}
