namespace Skirmora.Heroes;

// What the player pays for. Whoever can't pay loses nothing, and what is paid and given lies in one save.
public sealed partial class HeroSkillController
{
    /// <summary>What must come before a skill, and is still missing.</summary>
    public static UpgradeCondition? GetMissingCondition(HeroSkill skill) =>
        skill.GetMissingCondition(Player.Instance?.CurrentNation, Player.Instance?.GetNationHeroByID(skill.HeroID)?.IapUnlocked == true);

    /// <summary>The hero can have it for good: it isn't his yet, and he isn't at it.</summary>
    public static bool IsForSale(HeroSkill skill) =>
        skill is { LockState: LockState.Unlocked, SkillState: SkillState.Open or SkillState.Rented } && GetMissingCondition(skill) == null;

    /// <summary>Nobody trains, and the hero could learn it for gold.</summary>
    public bool CanBeTrained(HeroSkill skill) => CanDoSkillUpgrade() && CanBeRented(skill);

    /// <summary>The hero could have it at once for gold and a film, whoever trains meanwhile. What he trains himself is paid already.</summary>
    public static bool CanBeRented(HeroSkill skill) => skill.SkillState == SkillState.Open && IsForSale(skill);

    /// <summary>Lets a hero train a skill for gold. The army has it for one battle.</summary>
    public bool BuyTraining(HeroSkill skill)
    {
        if (!CanBeTrained(skill) || !CurrencyGold.RemoveGold(skill.UnlockPrice, SinkType.Hero))
            return false;
        StartUpgradeSkillForHero(skill.ID, skill.HeroID, TimeController.GetServerOrLocalUtcTime());
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Ends the training of a skill at once. The army has it for one battle.</summary>
    public bool SkipUpgradeSkill(int skillId, int heroId, bool isForFree)
    {
        if (current is not { } skill || (skill.ID, skill.HeroID) != (skillId, heroId)
            || !isForFree && !CurrencyRuby.RemoveRubies(skill.UnlockSkipPrice, SinkType.Hero))
            return false;
        return Give(skill, isPermanent: false);
    }

    /// <summary>Buys a skill for good.</summary>
    public bool InstantUpgradeSkill(int skillId, int heroId) =>
        Find(skillId, heroId) is { } skill && IsForSale(skill) && CurrencyRuby.RemoveRubies(skill.InstantBuyAndUnlockPrice, SinkType.Hero)
        && Give(skill, isPermanent: true);

    /// <summary>Takes the gold for a skill, and lends it to the army at once for one battle: the player has watched a film for that.</summary>
    public bool RentHeroSkillUpgrade(HeroSkill skill)
    {
        if (!CanBeRented(skill) || !CurrencyGold.RemoveGold(skill.UnlockPrice, SinkType.Hero))
            return false;
        Rental.OnRented.Raise();
        return Give(skill, isPermanent: false);
    }

    bool Give(HeroSkill skill, bool isPermanent)
    {
        FinishHeroSkillUpgrade(skill.ID, skill.HeroID, isPermanent);
        SaveController.Instance?.Save();
        return true;
    }
}
