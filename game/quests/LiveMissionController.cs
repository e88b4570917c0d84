namespace Skirmora.LiveMissions;

/// <summary>Runs the contests within a match.</summary>
/// <remarks>To come.</remarks>
public sealed class LiveMissionController : Component
{
    public static Signal<LiveMissionData> OnLiveMissionStarted { get; } = new();

    /// <summary>Raised with the winner's name and army id, -1 when nobody won.</summary>
    public static Signal<string, int> OnLiveMissionFinished { get; } = new();

    public static LiveMissionController? Instance => null;

    /// <summary>The contest that runs now.</summary>
    public LiveMissionType GetCurrentLiveMissionType() => LiveMissionType.None;

    public void StopLiveMission()
    {
    }
}
