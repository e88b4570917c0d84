namespace Skirmora.ActiveSkills;

/// <summary>Splits every big swarm of an army in two.</summary>
public sealed class ActiveSkillSplit(ActiveSkillData card) : ActiveSkill(card)
{
    readonly List<int> bigSwarms = [];

    public static void Receive(ArmySkills skills) => skills.Receive<ActiveSkillSplit, int[]>("RequestOnSplit", (split, swarmIds) => split.Split(swarmIds));

    protected override void Activated()
    {
        base.Activated();
        Hear(SwarmGroupController.OnPlayerSwarmGroupSizeChanged, HandleOnPlayerSwarmGroupSizeChanged);
    }

    static bool IsBigEnough(SwarmController swarm) => swarm.GetCurrentBoidCount() >= Balancing.Instance.MinSizeForSplit;

    /// <summary>Whether the army can have more swarms, and has a swarm that is big enough to split.</summary>
    public bool IsSwarmBigEnoughToBeSplitted() =>
        Army.GetSwarmCount() <= Balancing.Instance.MaxSplitAmount / 2 && Army.GetSwarms().Exists(IsBigEnough);

    public override bool CanUseSkill() =>
        base.CanUseSkill() && IsSwarmBigEnoughToBeSplitted()
        && !(Army.IsPlayerGroup() && InputController.Instance?.ActionFreezeCoolDownIsActive == true);

    protected override void Use(Vector3? target)
    {
        Army.AiVision.SetAiActionCooldown(AiVision.AiAction.Split, 1);
        bigSwarms.Clear();
        foreach (var swarm in Army.GetSwarms())
            if (IsBigEnough(swarm))
                bigSwarms.Add(swarm.GetSwarmId());
        Call("RequestOnSplit", bigSwarms.ToArray());
    }

    bool HasParent(int[] swarmIds)
    {
        foreach (var swarm in Army.GetSwarms())
            if (IsParent(swarm, swarmIds))
                return true;
        return false;
    }

    static bool IsParent(SwarmController swarm, int[] swarmIds) => swarm.BoidCount > 1 && swarmIds.Contains(swarm.GetSwarmId());

    /// <summary>Splits these swarms. Called on every peer.</summary>
    void Split(int[] swarmIds)
    {
        if (!Army.HasSpareSwarm || !HasParent(swarmIds))
        {
            // The owner may have seen a different state, so the master sends the real one. AnswerSoon limits how often.
            Army.AnswerSoon(Army.TellSplit);
            return;
        }
        Army.IsSplitActive = true;
        // Splitting appends new swarms to the list. The loop ends before them, so that they aren't split again.
        var swarms = Army.GetSwarms();
        for (int i = 0, count = swarms.Count; i < count; i++)
            if (IsParent(swarms[i], swarmIds))
                swarms[i].HandleSwarmSplit(Card.Damage);
        if (Army.IsMine())
        {
            CountForQuests();
            InputController.Instance?.ActionFreezeCoolDownIsActive = true;
        }
        if (Army.IsOwner() && !IsSwarmBigEnoughToBeSplitted())
            SkillState = ActiveSkillState.NotUsable;
        else
            StartCoolDown();
        Army.FinishSplit();
        ReduceSkillHealth();
    }

    void CountForQuests()
    {
        if (Army.GetSwarmCount() == 2)
            MissionController.Instance?.CheckMission(MissionType.Split, MissionTarget.SplitMaxUsage, 1);
        if (Army.CurrentPowerUpManager.IsPowerUpActive)
            MissionController.Instance?.CheckMission(MissionType.Split, MissionTarget.SplitUsageWhilePowerStar, 1);
    }

    /// <summary>
    /// Starts the cool-down when the army has become big enough to split. Bots' armies are only checked when the local player's army changes.
    /// </summary>
    void HandleOnPlayerSwarmGroupSizeChanged(int armyId, int soldiers, Color color)
    {
        if (SkillState == ActiveSkillState.NotUsable && armyId == Multiplayer.Client.LocalPlayer.Actor && IsSwarmBigEnoughToBeSplitted())
            StartCoolDown();
    }
}
