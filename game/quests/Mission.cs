using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A goal for the player's next battles.</summary>
public sealed class Mission
{
    bool isDone, isSkipped;

    public string MissionID { get; private set; } = "";

    /// <summary>The text key of the description.</summary>
    public string DescriptionKey { get; private set; } = "";
    public MissionType MissionType { get; private set; } = MissionType.Battle;
    public MissionTarget MissionTarget { get; private set; } = MissionTarget.Army;
    public int TargetValue { get; private set; }
    public int CurrentValue { get; private set; }

    /// <summary>The lowest player level for this goal.</summary>
    public int MinNationLevel { get; private set; }
    public MissionMode MissionMode { get; private set; } = MissionMode.Generic;

    /// <summary>The progress towards the goal, from 0 to 1.</summary>
    public float Progress => IsDone() ? 1 : TargetValue > 0 ? (float)CurrentValue / TargetValue : 0;

    /// <summary>Reads a goal from the catalogue; null if something is missing.</summary>
    public static Mission? ParseMission(JsonNode? row)
    {
        var mission = new Mission
        {
            MissionID = row.Text("id"),
            DescriptionKey = row.Text("desc"),
            MissionType = (MissionType)row.Int("type", -1),
            MissionTarget = (MissionTarget)row.Int("target", -1),
            TargetValue = row.Int("value", -1),
            MissionMode = (MissionMode)row.Int("mode", -1),
            MinNationLevel = row.Int("minNationLevel", -1),
        };
        var isWhole = mission is
        {
            MissionID: not "", DescriptionKey: not "", MissionType: > 0, MissionTarget: > 0, TargetValue: >= 0, MissionMode: > 0, MinNationLevel: >= 0
        };
        return isWhole ? mission : null;
    }

    /// <summary>Adds to the progress if the goal counts this kind of event. Returns whether the goal is reached.</summary>
    public bool CheckMission(MissionType type, MissionTarget target, int value)
    {
        if (type != MissionType || target != MissionTarget)
            return false;
        CurrentValue = (int)Math.Clamp((long)value + CurrentValue, 0, TargetValue);
        isDone |= CurrentValue >= TargetValue;
        return CurrentValue >= TargetValue;
    }

    public bool IsDone() => isDone;

    /// <summary>Whether the goal only counts as done because it was skipped.</summary>
    public bool IsSkipped() => isSkipped;

    [Unused] public void SetDone() => isDone = isSkipped = true;

    /// <summary>Marks the goal as one that the player has reached before. Only used for the overview of all goals.</summary>
    public void IsFinishedOnce() => isDone = true;

    public void ResetProgress() => CurrentValue = 0;

    /// <summary>Resets the goal, even if it was reached.</summary>
    public void Restart()
    {
        ResetProgress();
        isDone = isSkipped = false;
    }

    public Mission GetClone()
    {
        var clone = (Mission)MemberwiseClone();
        clone.isSkipped = false;
        return clone;
    }

    public JsonObject Save() => new()
    {
        ["id"] = MissionID,
        ["descriptionKey"] = DescriptionKey,
        ["done"] = isDone,
        ["value"] = CurrentValue,
        ["targetValue"] = TargetValue,
        ["missionType"] = (int)MissionType,
        ["missionTarget"] = (int)MissionTarget,
        ["missionMode"] = (int)MissionMode,
        ["minNationLevel"] = MinNationLevel,
    };

    public void Load(JsonNode? record)
    {
        MissionID = record.Text("id");
        DescriptionKey = record.Text("descriptionKey");
        isDone = record.Bool("done");
        TargetValue = Math.Max(0, record.Int("targetValue"));
        CurrentValue = Math.Clamp(record.Int("value"), 0, TargetValue);
        MissionType = (MissionType)record.Int("missionType", (int)MissionType.Battle);
        MissionTarget = (MissionTarget)record.Int("missionTarget", (int)MissionTarget.Army);
        MinNationLevel = record.Int("minNationLevel");
    }
}
