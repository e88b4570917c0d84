namespace Skirmora.SwarmLogic;

/// <summary>How a swarm's soldiers are arranged.</summary>
public enum SwarmFormation : byte
{
    Circle,
}
