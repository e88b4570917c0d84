namespace Skirmora.SwarmLogic;

/// <summary>Marks the volume with which a swarm picks up free soldiers.</summary>
public sealed class CollectSwarmCollider : SwarmVolume;
