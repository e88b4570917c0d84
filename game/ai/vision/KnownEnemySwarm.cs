namespace Skirmora;

/// <summary>An enemy's swarm in sight of an army.</summary>
/// <param name="Distance">From edge to edge, if it was worked out.</param>
public readonly record struct KnownEnemySwarm(SwarmController Swarm, float Distance = 0);
