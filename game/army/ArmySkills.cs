namespace Skirmora.SwarmLogic;

/// <summary>What the army's skills are doing.</summary>
public sealed class ArmySkills(SwarmGroupController army)
{
    public ActiveSkillData? HeroCard { get; set; }
    public Enums.EffectType HeroEffect { get; set; }

    public bool IsSplitActive
    {
        get;
        set
        {
            if (field && !value)
                SwarmGroupController.OnGroupSplitEnded.Raise(army.GetGroupID());
            field = value;
        }
    }

    /// <summary>The army begins anew.</summary>
    public void Reset() => HeroEffect = Enums.EffectType.None;
}
