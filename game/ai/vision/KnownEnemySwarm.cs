namespace Skirmora;

/// <summary>An enemy swarm within an army's range of sight.</summary>
/// <param name="Distance">The distance from edge to edge, if it has been calculated.</param>
public readonly record struct KnownEnemySwarm(SwarmController Swarm, float Distance = 0);
