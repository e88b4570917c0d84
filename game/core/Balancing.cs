namespace Skirmora.SwarmLogic;

/// <summary>The tuning record.</summary>
public sealed class Balancing
{
    public static Balancing? Instance => null;

    /// <summary>Skills that an army carries.</summary>
    public int MaxActiveSkills = 2;
}
