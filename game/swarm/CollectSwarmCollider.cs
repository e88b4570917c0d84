namespace Skirmora.SwarmLogic;

/// <summary>Marks the volume with which a swarm picks up free soldiers.</summary>
public sealed class CollectSwarmCollider : Component
{
    public SwarmController CurrentSwarmController { get; private set; } = null!;

    protected override void Created() => CurrentSwarmController = Object.GetInParents<SwarmController>()!;
}
