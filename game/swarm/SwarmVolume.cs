namespace Skirmora.SwarmLogic;

/// <summary>Links a volume to its swarm, so that anything that touches it can find the swarm.</summary>
public abstract class SwarmVolume : Component
{
    public SwarmController CurrentSwarmController { get; private set; } = null!;

    protected override void Created() => CurrentSwarmController = Object.GetInParents<SwarmController>()!;
}
