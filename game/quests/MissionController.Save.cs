using System.Text.Json.Nodes;

namespace Skirmora;

// The quest as it is saved.
public sealed partial class MissionController
{
    const string SaveKey = "MissionData", QuestKey = "BattleQuest", TypeKey = "BattleQuestMissionTypeIteration", DoneKey = "MissionsDone";

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new()
    {
        [QuestKey] = new JsonArray([.. missionsToBeDoneToGetNextChest.Select(mission => mission.Save())]),
        [TypeKey] = (int)nextMissionType,
        [DoneKey] = new JsonArray([.. missionsDone]),
    });

    /// <summary>Takes the state of a saved record, or without one what this machine remembers.</summary>
    public void LoadValues(JsonObject? record)
    {
        SavedRecord.Load(record, SaveKey, Take);
        BeginQuests();
    }

    void Take(JsonObject record)
    {
        missionsDone.Clear();
        missionsDone.AddRange((record.List(DoneKey) ?? []).Select(id => id.AsText()).Distinct());
        nextMissionType = (MissionType)Math.Clamp(record.Int(TypeKey, 1), 1, LastMissionType);
        missionsToBeDoneToGetNextChest.Clear();
        foreach (var saved in record.List(QuestKey) ?? [])
        {
            var mission = new Mission();
            mission.Load(saved);
            if (possibleMissions.Values.Any(known => known.MissionType == mission.MissionType && known.MissionTarget == mission.MissionTarget))
                missionsToBeDoneToGetNextChest.Add(mission);
        }
        // A quest without an open goal is paid when the player next sees it: others haven't loaded yet what the chest adds to.
        currentMission = missionsToBeDoneToGetNextChest.FindLast(static mission => !mission.IsDone()) ?? missionsToBeDoneToGetNextChest.LastOrDefault();
    }
}
