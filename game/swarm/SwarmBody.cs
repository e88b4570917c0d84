namespace Skirmora.SwarmLogic;

/// <summary>The parts of a swarm's object that its controller moves and changes.</summary>
public sealed class SwarmBody
{
    public required Glider Glider { get; init; }

    /// <summary>The volumes, which turn and grow with the swarm.</summary>
    public required SwarmCenter Center { get; init; }

    /// <summary>All that is seen of the swarm; off while it is out of view.</summary>
    public required SceneObject Display { get; init; }
    public required SceneObject Soldiers { get; init; }
    public required SwarmBottom Bottom { get; init; }

    /// <summary>The place of the label.</summary>
    public required SceneObject Overhead { get; init; }
    public required SwarmLabel Label { get; init; }
}
