namespace Skirmora.SwarmLogic;

/// <summary>Marks the volume by which trees, taps, attacks and things of the map notice a swarm.</summary>
public sealed class WholeSwarmCollider : Component
{
    public SwarmController CurrentSwarmController { get; private set; } = null!;

    protected override void Created() => CurrentSwarmController = Object.GetInParents<SwarmController>()!;
}
