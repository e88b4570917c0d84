namespace Skirmora;

/// <summary>What an army remembers of an enemy's swarm.</summary>
public sealed class KnownEnemySwarm(SwarmController swarm)
{
    public SwarmController Swarm => swarm;

    /// <summary>From edge to edge, when it was last looked for.</summary>
    public float Distance { get; set; }
}
