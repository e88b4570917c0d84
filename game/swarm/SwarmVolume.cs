namespace Skirmora.SwarmLogic;

/// <summary>Marks a volume of a swarm, so that whoever touches it can find the swarm.</summary>
public abstract class SwarmVolume : Component
{
    public SwarmController CurrentSwarmController { get; private set; } = null!;

    protected override void Created() => CurrentSwarmController = Object.GetInParents<SwarmController>()!;
}
