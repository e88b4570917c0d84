namespace Skirmora.LiveMissions;

/// <summary>What a contest asks for.</summary>
public sealed class LiveMissionData
{
    public LiveMissionType LiveMissionType { get; init; }
}
