namespace Skirmora;

/// <summary>The task in an event.</summary>
public enum IngameEventGoal
{
    KillLeader,
}
