namespace Skirmora.SwarmLogic;

/// <summary>Marks the volume by which trees, taps, attacks and things on the map notice a swarm.</summary>
public sealed class WholeSwarmCollider : SwarmVolume;
