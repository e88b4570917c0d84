namespace Skirmora;

/// <summary>How far an army can see, and how near enemies have to be to alarm it. All distances are from the middle of the army.</summary>
/// <param name="SwarmRadius">The radius of the whole army.</param>
public readonly record struct AiVisionZones(float SwarmRadius, float VisibilityDistance, float AlertDistance, float DangerDistance)
{
    /// <summary>How far the smallest and the largest armies can see, which is about as far as a player can see on the screen.</summary>
    public static readonly Vector2 VisibilityRanges = new(45, 75);

    // The outer limits of the inner zones: 0 is the army's edge, and 1 is the limit of its sight.
    const float AlertSize = 0.75f;
    const float DangerSize = 0.5f;

    const int HighestLevel = 9;

    /// <summary>The zones of an army with this strength level.</summary>
    public static AiVisionZones Of(int strength)
    {
        var radius = Balancing.Instance.SwarmRadius[strength];
        var level = MatchRules.Now.DoBotsSpar ? HighestLevel : strength;
        var sight = float.Lerp(VisibilityRanges.X, VisibilityRanges.Y, level / (float)HighestLevel);
        return new(radius, sight, float.Lerp(radius, sight, AlertSize), float.Lerp(radius, sight, DangerSize));
    }

    public float this[AiVisualDistance zone] => zone switch
    {
        AiVisualDistance.Visibility => VisibilityDistance,
        AiVisualDistance.Alert => AlertDistance,
        _ => DangerDistance,
    };
}
