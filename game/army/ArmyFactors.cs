namespace Skirmora.SwarmLogic;

/// <summary>The factors by which the army differs from the plain game.</summary>
public sealed class ArmyFactors(SwarmGroupController army)
{
    /// <summary>Those that the army came with; potions add to them for a while.</summary>
    ArmyUpgradeEffect initial = new(basic: true);
    float speedOfCard = 1;

    /// <summary>Those that hold now.</summary>
    public ArmyUpgradeEffect Current
    {
        get;
        set
        {
            field = value;
            foreach (var swarm in army.GetSwarms())
                swarm.UpdateArmyUpgrades(value);
            SwarmGroupController.OnSwarmUpgradesChanged.Raise(army.GetGroupID());
        }
    } = new(basic: true);

    public void Begin(UnitValues unitValues)
    {
        initial = army.IsPlayerGroup() ? FindPublished() : OfBot(unitValues);
        Current = initial.GetClone();
    }

    /// <summary>Of the army's own speed and that of its card the higher one counts; what potions add stays.</summary>
    public void SetSpeedOfCard(float factor)
    {
        var changed = Current.GetClone();
        changed.Speed += Math.Max(initial.Speed, factor) - Math.Max(initial.Speed, speedOfCard);
        speedOfCard = factor;
        Current = changed;
    }

    static ArmyUpgradeEffect OfBot(UnitValues unitValues)
    {
        var factors = UpgradeController.Instance?.GetArmyUpgradeEffectsMaxedToLevelForAi(unitValues.AiArmyUpgradeLevel) ?? new(basic: true);
        // A hero without a skill is idle.
        if (unitValues.HeroSkillId != 0)
            factors.Add(HeroSkillController.GetHeroUpgradeEffectsForAi(unitValues.HeroID, unitValues.AiHeroUpgradeLevel));
        return factors;
    }

    ArmyUpgradeEffect FindPublished() =>
        ArmyUpgradeEffect.DeserializeFromHashtable(army.Owner?.Properties.All ?? new Dictionary<string, Value>());
}
