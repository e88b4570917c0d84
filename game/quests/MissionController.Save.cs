using System.Text.Json.Nodes;

namespace Skirmora;

// Saving and loading the quest.
public sealed partial class MissionController
{
    const string SaveKey = "MissionData", QuestKey = "BattleQuest", TypeKey = "BattleQuestMissionTypeIteration", DoneKey = "MissionsDone";

    /// <summary>A goal from another version may ask for at most this many times as much as here. With more, the player might never get another quest.</summary>
    const int MostTimes = 10;

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new()
    {
        [QuestKey] = new JsonArray([.. missionsToBeDoneToGetNextChest.Select(mission => mission.Save())]),
        [TypeKey] = (int)nextMissionType,
        [DoneKey] = new JsonArray([.. missionsDone]),
    });

    /// <summary>
    /// How far the player has come with the quest. Battles with an upgrade only count once the goal is reached, because it is replaced if the upgrade ends
    /// before.
    /// </summary>
    internal static IEnumerable<Belonging> ListOwned(JsonObject record) =>
        from goal in record.List(QuestKey) ?? []
        where goal.Bool("done") || !ForgeTargets.ContainsKey((MissionTarget)goal.Int("missionTarget"))
        select new Belonging($"Goal {goal.Text("id")}", goal.Int("value"));

    /// <summary>Loads the quest from a saved record, or from this machine's settings if there is none.</summary>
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
            if (possibleMissions.Values.Any(known => (known.MissionType, known.MissionTarget) == (mission.MissionType, mission.MissionTarget)
                && mission.TargetValue <= known.TargetValue * MostTimes))
                missionsToBeDoneToGetNextChest.Add(mission);
        }
        // If all goals are reached, the chest is awarded later, because the controllers that receive its contents aren't loaded yet.
        currentMission = FindOpenMission() ?? missionsToBeDoneToGetNextChest.LastOrDefault();
    }
}
