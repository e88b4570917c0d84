using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Gives the player quests, each with a few goals to reach one after another, and a chest as the reward. All events that can count towards a goal are
/// reported to <see cref="CheckMission"/>.
/// </summary>
public sealed partial class MissionController : Component
{
    /// <summary>How many goals a quest has.</summary>
    const int MissionsToBeDoneToGetNextChestMissionCount = 3;

    const int LastMissionType = (int)MissionType.Split;

    /// <summary>All goals by id, in the order of the catalogue.</summary>
    readonly OrderedDictionary<string, Mission> possibleMissions = [], possibleTutorialMissions = [];

    /// <summary>The ids of all goals that the player has ever reached.</summary>
    readonly List<string> missionsDone = [];

    /// <summary>The goals of the current quest.</summary>
    readonly List<Mission> missionsToBeDoneToGetNextChest = [];

    /// <summary>The contents of chests that the player has received, but not seen yet.</summary>
    readonly Queue<ChestContent> wonContents = [];

    Mission? currentMission;

    /// <summary>The kind of goal to choose next.</summary>
    MissionType nextMissionType = MissionType.Battle;

    /// <summary>Raised when the current goal may have progressed.</summary>
    public static Signal<Mission> OnMissionUpdate { get; } = new();

    /// <summary>Raised when the current goal is reached.</summary>
    public static Signal<Mission> OnMissionComplete { get; } = new();

    /// <summary>Raised when there is a goal to present.</summary>
    public static Signal<Mission> OnMissionCreated { get; } = new();

    public static MissionController? Instance { get => field.OrNone(); private set; }

    /// <summary>The quest's progress when it was last requested.</summary>
    public float BattleQuestProgressLastChecked { get; private set; }

    /// <summary>The goals of the current quest. There are none before the end of the tutorial.</summary>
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

    /// <summary>Whether the quest is paused because the match isn't ranked. The tutorial's goals are never paused.</summary>
    bool IsWaiting => currentMission is not { MissionMode: MissionMode.Tutorial } && !MatchRules.Now.IsRanked;

    /// <summary>Adds to the current goal's progress if it counts this kind of event. Returns whether the goal is reached.</summary>
    public bool CheckMission(MissionType missionType, MissionTarget missionTarget, int value)
    {
        if (currentMission is not { } mission || IsWaiting)
            return false;
        var isReached = mission.CheckMission(missionType, missionTarget, value);
        OnMissionUpdate.Raise(mission);
        return isReached;
    }

    /// <summary>If the current goal is reached, announces this. Also moves on to the next one, unless the player is in a battle.</summary>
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

    /// <summary>Moves on to the next goal if the current one is reached, so that every battle starts with an unfinished goal.</summary>
    public void CheckCurrentMission()
    {
        ReplaceLostGoals();
        if (currentMission is { MissionMode: MissionMode.Generic } mission && mission.IsDone() && !IsWaiting)
            GetNextMission(isSkipped: false);
    }

    /// <summary>Moves on to the next unfinished goal of the quest. If there is none, awards the chest and starts the next quest.</summary>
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
        // Save the chest's contents and the next quest together.
        SaveController.Instance?.Save();
    }

    Mission? FindOpenMission() => missionsToBeDoneToGetNextChest.FindLast(static mission => !mission.IsDone());

    void PayForQuest()
    {
        if (missionsToBeDoneToGetNextChest.Count == 0 || MysteryChestController.Instance?.GetNextChestContent() is not { } content)
            return;
        content.GiveContentToPlayer();
        wonContents.Enqueue(content);
    }

    /// <summary>Returns the contents of a finished quest's chest, to be shown once. The player has already received them.</summary>
    public ChestContent? TakeWonContent() => wonContents.TryDequeue(out var content) ? content : null;

    /// <summary>Gives the player the first quest, for example after the tutorial.</summary>
    public void BeginQuests()
    {
        if (missionsToBeDoneToGetNextChest.Count == 0)
            GenerateBattleQuest(-1);
        // The main screen may already be open.
        if (currentMission != null)
            OnMissionUpdate.Raise(currentMission);
    }

    /// <summary>Chooses the goals of a new quest. Does nothing in a match that isn't ranked.</summary>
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
    /// Replaces goals that the player can't reach any more, such as battles with an upgrade that has ended. They would block the quest.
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

    /// <summary>The goal at this index. If that is already the current goal, the one after it.</summary>
    Mission GetMissionAfter(int index)
    {
        var mission = possibleMissions.GetAt(index % possibleMissions.Count).Value;
        return mission.MissionID == currentMission?.MissionID ? possibleMissions.GetAt((index + 1) % possibleMissions.Count).Value : mission;
    }

    /// <summary>Chooses a random goal of the next kind, or of any kind if there is no suitable one.</summary>
    /// <param name="used">The ids of goals that aren't chosen again if there are others.</param>
    Mission DrawMission(HashSet<string> used)
    {
        var type = nextMissionType;
        nextMissionType = (int)type >= LastMissionType ? MissionType.Battle : type + 1;
        var possible = possibleMissions.Values.Where(mission => mission.MinNationLevel <= Level.LevelOfAllRounds).ToList();
        var fresh = possible.FindAll(mission => !used.Contains(mission.MissionID) && IsInReach(mission, mission.TargetValue));
        var ofType = fresh.FindAll(mission => mission.MissionType == type);
        return Dice.Rules.Pick(ofType.Count > 0 ? ofType : fresh.Count > 0 ? fresh : possible);
    }

    /// <summary>Replaces the quest with one whose first goal is the next in the catalogue.</summary>
    [Unused]
    public Mission? SetNextBattleQuest()
    {
        var index = missionsToBeDoneToGetNextChest.Count == 0 ? -1 : possibleMissions.IndexOf(missionsToBeDoneToGetNextChest[0].MissionID);
        GenerateBattleQuest((index + 1) % Math.Max(1, possibleMissions.Count));
        return currentMission = FindOpenMission();
    }

    /// <summary>Makes this goal of the tutorial the current one.</summary>
    public void GenerateTutorialMission(int tutorialMissionStep)
    {
        if (!possibleTutorialMissions.TryGetValue(tutorialMissionStep.ToString(), out var mission))
            return;
        mission.Restart();
        currentMission = mission;
        OnMissionCreated.Raise(mission);
    }

    /// <summary>The quest's progress, from 0 to 1. Also remembers it in <see cref="BattleQuestProgressLastChecked"/>.</summary>
    public float GetMissionChestProgress() => BattleQuestProgressLastChecked =
        missionsToBeDoneToGetNextChest.Count == 0 ? 0 : missionsToBeDoneToGetNextChest.Average(static mission => mission.Progress);

    /// <summary>All goals. Those that the player has ever reached are marked.</summary>
    public List<Mission> GetAllMissionsForOverview()
    {
        var all = possibleMissions.Values.Select(static mission => mission.GetClone()).ToList();
        foreach (var mission in all.Where(mission => missionsDone.Contains(mission.MissionID)))
            mission.IsFinishedOnce();
        return all;
    }
}
