namespace Skirmora;

/// <summary>Counts what the player does for the battle quest.</summary>
/// <remarks>To come.</remarks>
public sealed class MissionController : Component
{
    public static MissionController? Instance => null;

    public static Signal<Mission> OnMissionComplete { get; } = new();

    /// <summary>Adds to the current task if that is what it asks for. True when it is done.</summary>
    public bool CheckMission(MissionType missionType, MissionTarget missionTarget, int value) => false;

    /// <summary>Goes on to the next task when this one is done.</summary>
    public void CheckCurrentMission()
    {
    }
}
