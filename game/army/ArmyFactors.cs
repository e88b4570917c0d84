namespace Skirmora.SwarmLogic;

/// <summary>The army's bonuses, as factors on speed, damage and so on.</summary>
public sealed class ArmyFactors(SwarmGroupController army)
{
    /// <summary>The army's own factors, not counting a potion or a speed card.</summary>
    ArmyUpgradeEffect initial = new(basic: true);
    float speedOfCard = 1;
    Buff? potion;

    /// <summary>The factors that apply now.</summary>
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
        Current = Sum(potion);
    }

    /// <summary>Sets the speed factor of the army's card. Only the higher of this and the army's own factor applies.</summary>
    public void SetSpeedOfCard(float factor)
    {
        speedOfCard = factor;
        Current = Sum(potion);
    }

    /// <summary>Replaces the last potion's effect with this one's; null for no potion.</summary>
    public void SetPotion(Buff? drunk)
    {
        potion = drunk;
        Current = Sum(potion);
    }

    ArmyUpgradeEffect Sum(Buff? potion)
    {
        var sum = potion is { EffectType: BuffEffectType.PowerUpAllUpgrades } ? FindBest() : initial.GetClone();
        sum.Speed = Math.Max(sum.Speed, speedOfCard);
        potion?.Effect.ChangeFactors(sum);
        return sum;
    }

    /// <summary>The factors that the potion changes, and what it adds to each.</summary>
    public IEnumerable<(BuffEffectType Type, float Change)> GetPotionChanges()
    {
        (BuffEffectType Type, Func<ArmyUpgradeEffect, float> Of)[] factors =
        [
            (BuffEffectType.Attack, record => record.Attack),
            (BuffEffectType.Defense, record => record.Defense),
            (BuffEffectType.Speed, record => record.Speed),
            (BuffEffectType.RangeAttack, record => record.RangeAttackPower),
            (BuffEffectType.CoolDown, record => record.CoolDown),
            (BuffEffectType.XP, record => record.Xp),
            (BuffEffectType.Gold, record => record.Gold),
        ];
        var without = Sum(null);
        return factors.Select(factor => (factor.Type, Change: factor.Of(Current) - factor.Of(without))).Where(factor => factor.Change != 0);
    }

    /// <summary>The factors that the army would have with every upgrade of the forge and of its hero.</summary>
    ArmyUpgradeEffect FindBest()
    {
        if (UpgradeController.Instance is not { } forge)
            return initial.GetClone();
        var best = forge.GetAllArmyUpgradeEffectsForPotion();
        best.Add(HeroSkillController.GetAllHeroUpgradeEffectsForPotion(Player.Instance?.GetNationHeroByID(army.HeroId), Enums.SkillType.Passive));
        return best;
    }

    static ArmyUpgradeEffect OfBot(UnitValues unitValues)
    {
        var factors = UpgradeController.Instance?.GetArmyUpgradeEffectsMaxedToLevelForAi(unitValues.AiArmyUpgradeLevel) ?? new(basic: true);
        // A hero without a skill adds nothing.
        if (unitValues.HeroSkillId != 0)
            factors.Add(HeroSkillController.GetHeroUpgradeEffectsForAi(unitValues.HeroID, unitValues.AiHeroUpgradeLevel));
        return factors;
    }

    ArmyUpgradeEffect FindPublished() =>
        ArmyUpgradeEffect.DeserializeFromHashtable(army.Owner?.Properties.All ?? new Dictionary<string, Value>());
}
