namespace Skirmora.ActiveSkills;

/// <summary>Splits every big swarm of an army in two.</summary>
public sealed class ActiveSkillSplit : Component
{
    SharedObject shared = null!;
    SwarmGroupController army = null!;

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        army = Object.Get<SwarmGroupController>()!;
        shared.Receive<int[]>("RequestOnSplit", From.Owner, Split);
    }

    static bool IsBigEnough(SwarmController swarm) => swarm.GetCurrentBoidCount() >= Balancing.Instance.MinSizeForSplit;

    /// <summary>The army has few swarms, and one that can be halved.</summary>
    public bool IsSwarmBigEnoughToBeSplitted() =>
        army.GetSwarmCount() <= Balancing.Instance.MaxSplitAmount / 2 && army.GetSwarms().Exists(IsBigEnough);

    public bool CanUseSkill() =>
        IsSwarmBigEnoughToBeSplitted() && !(army.IsPlayerGroup() && InputController.Instance?.ActionFreezeCoolDownIsActive == true);

    /// <summary>Splits the army if it can. Only who runs it can order that.</summary>
    public bool UseSkill()
    {
        if (!CanUseSkill())
            return false;
        army.AiVision.SetAiActionCooldown(AiVision.AiAction.Split, 1);
        shared.Call("RequestOnSplit", To.All, army.GetSwarms().Where(IsBigEnough).Select(swarm => swarm.GetSwarmId()).ToArray());
        return true;
    }

    void Split(int[] swarmIds)
    {
        var parents = army.GetSwarms().FindAll(swarm => swarmIds.Contains(swarm.GetSwarmId()) && swarm.GetCurrentBoidCount() > 1);
        if (parents.Count == 0 || !army.HasSpareSwarm)
        {
            // For the owner it may have been otherwise. He hears how things are, but not as often as he likes.
            army.AnswerSoon(army.TellSplit);
            return;
        }
        army.IsSplitActive = true;
        foreach (var swarm in parents)
            swarm.HandleSwarmSplit(shockWaveScale: 1);
        if (army.IsMine())
            InputController.Instance?.ActionFreezeCoolDownIsActive = true;
        army.FinishSplit();
    }
}
