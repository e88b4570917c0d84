using System.Text.Json.Nodes;

namespace Skirmora.LiveMissions;

/// <summary>A row of the catalogue of contests.</summary>
public sealed class LiveMissionData
{
    public LiveMissionType LiveMissionType { get; init; }

    /// <summary>The score that wins the contest at once; 0 if there is none.</summary>
    public int TargetValue { get; init; }

    public int DurationInSeconds { get; init; }

    /// <summary>The points that the contest adds to the pot when it starts.</summary>
    public int Points { get; init; }

    internal static LiveMissionData Parse(JsonNode? row) => new()
    {
        LiveMissionType = (LiveMissionType)row.Int("type"),
        TargetValue = row.Int("target"),
        DurationInSeconds = row.Int("durationInSeconds"),
        Points = row.Int("points"),
    };
}
