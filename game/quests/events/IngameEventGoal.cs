namespace Skirmora;

/// <summary>What is to be done in an event.</summary>
public enum IngameEventGoal
{
    KillLeader,
}
