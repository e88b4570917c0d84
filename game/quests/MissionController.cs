using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Gives the player a quest of a few goals, one after another, and opens a chest when all are reached. Everything that happens in battles and
/// menus is reported to <see cref="CheckMission"/>.
/// </summary>
public sealed partial class MissionController : Component
{
    /// <summary>How many goals a quest has.</summary>
    const int MissionsToBeDoneToGetNextChestMissionCount = 3;

    const int LastMissionType = (int)MissionType.Split;

    /// <summary>The goals by their ids, in the order of the catalogue.</summary>
    readonly OrderedDictionary<string, Mission> possibleMissions = [], possibleTutorialMissions = [];

    /// <summary>The ids of all goals that the player has ever reached.</summary>
    readonly List<string> missionsDone = [];

    /// <summary>The quest.</summary>
    readonly List<Mission> missionsToBeDoneToGetNextChest = [];

    /// <summary>The contents of chests that the player hasn't been shown yet.</summary>
    readonly Queue<ChestContent> wonContents = [];

    Mission? currentMission;

    /// <summary>The kind of goal that is drawn next.</summary>
    MissionType nextMissionType = MissionType.Battle;

    /// <summary>Raised when the current goal may have progressed.</summary>
    public static Signal<Mission> OnMissionUpdate { get; } = new();

    /// <summary>Raised when the current goal is reached.</summary>
    public static Signal<Mission> OnMissionComplete { get; } = new();

    /// <summary>Raised when there is a goal to present.</summary>
    public static Signal<Mission> OnMissionCreated { get; } = new();

    public static MissionController? Instance { get => field.OrNone(); private set; }

    /// <summary>The quest's progress when somebody last asked.</summary>
    public float BattleQuestProgressLastChecked { get; private set; }

    /// <summary>The goals of the quest.</summary>
    public IReadOnlyList<Mission> BattleQuest => missionsToBeDoneToGetNextChest;

    protected override void Created()
    {
        Instance = this;
        ParseMissions();
    }

    void ParseMissions()
    {
        var catalogue = Content.ReadJson("data/missions.json");
        Fill(possibleMissions, catalogue.List("Missions"));
        Fill(possibleTutorialMissions, catalogue.List("TutorialMissions"));
    }

    static void Fill(OrderedDictionary<string, Mission> missions, JsonArray? rows)
    {
        missions.Clear();
        foreach (var mission in (rows ?? []).Select(Mission.ParseMission).OfType<Mission>())
            missions[mission.MissionID] = mission;
    }

    public Mission? GetCurrentMission() => currentMission;

    /// <summary>Whether the quest is paused because the match isn't ranked. The tutorial's goals never are.</summary>
    bool IsWaiting => currentMission is not { MissionMode: MissionMode.Tutorial } && !MatchRules.Now.IsRanked;

    /// <summary>Adds to the current goal if this is what it counts. True if it is reached.</summary>
    public bool CheckMission(MissionType missionType, MissionTarget missionTarget, int value)
    {
        if (currentMission is not { } mission || IsWaiting)
            return false;
        var isReached = mission.CheckMission(missionType, missionTarget, value);
        OnMissionUpdate.Raise(mission);
        return isReached;
    }

    /// <summary>Announces that the current goal is reached, and moves on to the next one, but not in the middle of a battle.</summary>
    public void CheckFinishMission()
    {
        if (currentMission is not { } mission || IsWaiting || !mission.IsDone())
            return;
        OnMissionComplete.Raise(mission);
        if (mission.MissionMode == MissionMode.Tutorial)
        {
            currentMission = null;
            return;
        }
        if (!mission.IsSkipped() && !missionsDone.Contains(mission.MissionID))
            missionsDone.Add(mission.MissionID);
        if (MainUIController.Instance?.CurrentGameScreen != GameScreen.Battle)
            GetNextMission(mission.IsSkipped());
    }

    /// <summary>Moves on to the next goal if this one is reached, so that no battle starts without one.</summary>
    public void CheckCurrentMission()
    {
        ReplaceLostGoals();
        if (currentMission is { MissionMode: MissionMode.Generic } mission && mission.IsDone() && !IsWaiting)
            GetNextMission(isSkipped: false);
    }

    /// <summary>Moves on to the first goal of the quest that is still open, or to the next quest.</summary>
    void GetNextMission(bool isSkipped)
    {
        currentMission = FindOpenMission();
        if (currentMission == null)
        {
            PayForQuest();
            GenerateBattleQuest(-1);
            currentMission = FindOpenMission();
            if (isSkipped && currentMission != null)
                OnMissionUpdate.Raise(currentMission);
        }
        // The chest, its content and the next quest are stored in one save.
        SaveController.Instance?.Save();
    }

    Mission? FindOpenMission() => missionsToBeDoneToGetNextChest.Find(static mission => !mission.IsDone());

    void PayForQuest()
    {
        if (missionsToBeDoneToGetNextChest.Count == 0 || MysteryChestController.Instance?.GetNextChestContent() is not { } content)
            return;
        content.GiveContentToPlayer();
        wonContents.Enqueue(content);
    }

    /// <summary>Returns the content of a finished quest's chest, to be shown once. The player already has it.</summary>
    public ChestContent? TakeWonContent() => wonContents.TryDequeue(out var content) ? content : null;

    /// <summary>Draws a quest if the player has none yet, such as after learning to fight.</summary>
    public void BeginQuests()
    {
        if (missionsToBeDoneToGetNextChest.Count == 0)
            GenerateBattleQuest(-1);
    }

    /// <summary>Draws a new quest, if the player may have one.</summary>
    /// <param name="overrideMissionIndex">The index of its first goal in the catalogue; -1 for a random one.</param>
    void GenerateBattleQuest(int overrideMissionIndex)
    {
        BattleQuestProgressLastChecked = 0;
        if (!MatchRules.Now.IsRanked || GameState.Instance == null || possibleMissions.Count == 0)
            return;
        HashSet<string> used = [.. missionsToBeDoneToGetNextChest.Select(mission => mission.MissionID)];
        missionsToBeDoneToGetNextChest.Clear();
        for (var i = 0; i < MissionsToBeDoneToGetNextChestMissionCount; i++)
        {
            var pick = overrideMissionIndex < 0 ? DrawMission(used) : GetMissionAfter(overrideMissionIndex + i);
            used.Add(pick.MissionID);
            pick.Restart();
            missionsToBeDoneToGetNextChest.Add(pick);
            currentMission = pick;
        }
    }

    /// <summary>
    /// Goals that the player can't reach any more, such as battles with an upgrade that has ended, would block the quest and its chest.
    /// </summary>
    void ReplaceLostGoals()
    {
        if (!MatchRules.Now.IsRanked)
            return;
        var quest = missionsToBeDoneToGetNextChest;
        for (var i = 0; i < quest.Count; i++)
        {
            if (quest[i] is not { } lost || lost.IsDone() || IsInReach(lost, lost.TargetValue - lost.CurrentValue))
                continue;
            quest[i] = DrawMission([.. quest.Select(mission => mission.MissionID)]);
            quest[i].Restart();
            if (lost != currentMission)
                continue;
            currentMission = quest[i];
            OnMissionUpdate.Raise(currentMission);
        }
    }

    /// <summary>The goal at this index, or the next one if that is already the current goal.</summary>
    Mission GetMissionAfter(int index)
    {
        var mission = possibleMissions.GetAt(index % possibleMissions.Count).Value;
        return mission.MissionID == currentMission?.MissionID ? possibleMissions.GetAt((index + 1) % possibleMissions.Count).Value : mission;
    }

    /// <summary>Draws a goal of the next kind, or any other if there is none of that kind for the player.</summary>
    /// <param name="used">The goals of this quest and the last one.</param>
    Mission DrawMission(HashSet<string> used)
    {
        var type = nextMissionType;
        nextMissionType = (int)type >= LastMissionType ? MissionType.Battle : type + 1;
        var possible = possibleMissions.Values.Where(mission => mission.MinNationLevel <= Level.PlayerLevel).ToList();
        var fresh = possible.FindAll(mission => !used.Contains(mission.MissionID) && IsInReach(mission, mission.TargetValue));
        var ofType = fresh.FindAll(mission => mission.MissionType == type);
        return Dice.Rules.Pick(ofType.Count > 0 ? ofType : fresh.Count > 0 ? fresh : possible);
    }

    /// <summary>Replaces the quest with one that starts one goal later in the catalogue.</summary>
    public Mission? SetNextBattleQuest()
    {
        var index = missionsToBeDoneToGetNextChest.Count == 0 ? -1 : possibleMissions.IndexOf(missionsToBeDoneToGetNextChest[0].MissionID);
        GenerateBattleQuest((index + 1) % Math.Max(1, possibleMissions.Count));
        return currentMission = FindOpenMission();
    }

    /// <summary>Makes a goal of the tutorial the current one.</summary>
    public void GenerateTutorialMission(int tutorialMissionStep)
    {
        if (!possibleTutorialMissions.TryGetValue(tutorialMissionStep.ToString(), out var mission))
            return;
        mission.Restart();
        currentMission = mission;
        OnMissionCreated.Raise(mission);
    }

    /// <summary>The quest's progress, from 0 to 1.</summary>
    public float GetMissionChestProgress() => BattleQuestProgressLastChecked =
        missionsToBeDoneToGetNextChest.Count == 0 ? 0 : missionsToBeDoneToGetNextChest.Average(static mission => mission.Progress);

    /// <summary>All goals, with those marked that the player has ever reached.</summary>
    public List<Mission> GetAllMissionsForOverview()
    {
        var all = possibleMissions.Values.Select(static mission => mission.GetClone()).ToList();
        foreach (var mission in all.Where(mission => missionsDone.Contains(mission.MissionID)))
            mission.IsFinishedOnce();
        return all;
    }
}
