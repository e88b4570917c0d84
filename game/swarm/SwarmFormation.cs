namespace Skirmora.SwarmLogic;

/// <summary>How the soldiers of a swarm stand. The numbers are sent.</summary>
public enum SwarmFormation : byte
{
    Circle,
}
