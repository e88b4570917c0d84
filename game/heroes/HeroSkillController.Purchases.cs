namespace Skirmora.Heroes;

// Buying skills. A skill and its payment are saved together.
public sealed partial class HeroSkillController
{
    /// <summary>The first condition of the skill that isn't met; null if all are.</summary>
    public static UpgradeCondition? GetMissingCondition(HeroSkill skill) =>
        skill.GetMissingCondition(Player.Instance?.CurrentNation, Player.Instance?.GetNationHeroByID(skill.HeroID)?.IapUnlocked == true);

    /// <summary>Whether the skill can be bought permanently. It can't if the hero already has it permanently, or is training it.</summary>
    public static bool IsForSale(HeroSkill skill) =>
        skill is { LockState: LockState.Unlocked, SkillState: SkillState.Open or SkillState.Rented } && GetMissingCondition(skill) == null;

    /// <summary>Whether the hero can start to train the skill, which requires that no hero is training.</summary>
    public bool CanBeTrained(HeroSkill skill) => CanDoSkillUpgrade() && CanBeRented(skill);

    /// <summary>
    /// Whether the player can get the skill immediately by paying gold and watching a video. This works while another skill is being trained, but not
    /// while this one is, because it is already paid for.
    /// </summary>
    public static bool CanBeRented(HeroSkill skill) => skill.SkillState == SkillState.Open && IsForSale(skill);

    /// <summary>Starts training a skill for gold. Afterwards, the army has it for one battle.</summary>
    public bool BuyTraining(HeroSkill skill)
    {
        if (!CanBeTrained(skill) || !CurrencyGold.RemoveGold(skill.UnlockPrice, SinkType.Hero))
            return false;
        StartUpgradeSkillForHero(skill.ID, skill.HeroID, TimeController.GetServerOrLocalUtcTime());
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Finishes the training immediately, so that the army has the skill for one battle.</summary>
    public bool SkipUpgradeSkill(int skillId, int heroId, bool isForFree)
    {
        // Its time may already be up, for example because the machine has just woken up.
        HandleOnTick();
        if (current is not { } skill || (skill.ID, skill.HeroID) != (skillId, heroId)
            || !isForFree && !CurrencyRuby.RemoveRubies(skill.UnlockSkipPrice, SinkType.Hero))
            return false;
        return Give(skill, isPermanent: false);
    }

    /// <summary>Buys a skill permanently.</summary>
    public bool InstantUpgradeSkill(int skillId, int heroId) =>
        Find(skillId, heroId) is { } skill && IsForSale(skill) && CurrencyRuby.RemoveRubies(skill.InstantBuyAndUnlockPrice, SinkType.Hero)
        && Give(skill, isPermanent: true);

    /// <summary>Sells a skill for gold, for one battle, and gives it to the hero immediately. Called after the player has watched a video.</summary>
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
