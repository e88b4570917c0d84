namespace Skirmora.Heroes;

// Purchases. A player who can't pay loses nothing, and payment and goods are stored in one save.
public sealed partial class HeroSkillController
{
    /// <summary>A condition of the skill that isn't met yet.</summary>
    public static UpgradeCondition? GetMissingCondition(HeroSkill skill) =>
        skill.GetMissingCondition(Player.Instance?.CurrentNation, Player.Instance?.GetNationHeroByID(skill.HeroID)?.IapUnlocked == true);

    /// <summary>Whether the skill can be bought for good: the hero doesn't have it yet, and isn't training it.</summary>
    public static bool IsForSale(HeroSkill skill) =>
        skill is { LockState: LockState.Unlocked, SkillState: SkillState.Open or SkillState.Rented } && GetMissingCondition(skill) == null;

    /// <summary>Whether nobody is training, and the hero could learn it for gold.</summary>
    public bool CanBeTrained(HeroSkill skill) => CanDoSkillUpgrade() && CanBeRented(skill);

    /// <summary>
    /// Whether the hero could have it at once for gold and a film, even while somebody is training. A skill that he is training himself is already
    /// paid for.
    /// </summary>
    public static bool CanBeRented(HeroSkill skill) => skill.SkillState == SkillState.Open && IsForSale(skill);

    /// <summary>Starts a hero's training for gold. The army then has the skill for one battle.</summary>
    public bool BuyTraining(HeroSkill skill)
    {
        if (!CanBeTrained(skill) || !CurrencyGold.RemoveGold(skill.UnlockPrice, SinkType.Hero))
            return false;
        StartUpgradeSkillForHero(skill.ID, skill.HeroID, TimeController.GetServerOrLocalUtcTime());
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Finishes a training at once. The army then has the skill for one battle.</summary>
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

    /// <summary>Takes the gold for a skill, and lends it to the army at once for one battle, because the player has watched a film for it.</summary>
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
