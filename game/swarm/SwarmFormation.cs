namespace Skirmora.SwarmLogic;

/// <summary>How a swarm's soldiers are arranged. The numbers are sent to other peers, so they must not change.</summary>
public enum SwarmFormation : byte
{
    Circle,
}
