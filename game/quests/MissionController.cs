namespace Skirmora;

/// <summary>Sets the player tasks for the battles.</summary>
public sealed class MissionController : Component
{
    public static MissionController? Instance => null;

    /// <summary>Goes on to the next task when this one is done.</summary>
    public void CheckCurrentMission()
    {
    }
}
