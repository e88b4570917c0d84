namespace Skirmora.SwarmLogic;

/// <summary>How a swarm's soldiers are arranged. The numbers are sent.</summary>
public enum SwarmFormation : byte
{
    Circle,
}
