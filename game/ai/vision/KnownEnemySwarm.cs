namespace Skirmora;

/// <summary>An enemy's swarm in sight of an army.</summary>
/// <param name="Distance">From edge to edge, where somebody has looked for it.</param>
public readonly record struct KnownEnemySwarm(SwarmController Swarm, float Distance = 0);
