using Skirmora.SwarmLogic;

namespace Skirmora;

/// <summary>What a bot remembers of an enemy's swarm.</summary>
public sealed class KnownEnemySwarm
{
    public required SwarmController Swarm { get; init; }
}
