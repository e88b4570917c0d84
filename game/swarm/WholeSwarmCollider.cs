namespace Skirmora.SwarmLogic;

/// <summary>Marks the volume with which trees, taps, attacks and objects on the map detect a swarm.</summary>
public sealed class WholeSwarmCollider : SwarmVolume;
