namespace Skirmora;

// Paying for repairs and upgrades. The payment and the result are saved together.
public sealed partial class SkillCardController
{
    /// <summary>Restores a card to full health, if the player can pay for it.</summary>
    public static bool Repair(ActiveSkillData card)
    {
        if (card.Health >= ActiveSkillData.MaxHealth || !Purses.Pay(card.GetRepairCosts(), SinkType.RepairSkillCard))
            return false;
        card.Health = ActiveSkillData.MaxHealth;
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Starts upgrading a card, if the player can pay for it.</summary>
    public static bool BuyUpgrade(ActiveSkillData card)
    {
        if (card.IsUpgrading || card.Amount < 1 || !CurrencyGold.RemoveGold(card.UpgradePrice, SinkType.UpgradeSkill))
            return false;
        card.StartSkillUpgrade();
        SaveController.Instance?.Save();
        if (!TutorialController.IsInTutorial)
            AnalyticsController.Instance?.LogEvent("SkillCardUpgraded", ("Type", $"{card.SkillType}*{card.Stars}"));
        return true;
    }

    /// <summary>Finishes an upgrade immediately, if the player can pay for it.</summary>
    public bool BuyEndOfUpgrade(ActiveSkillData card)
    {
        // Its time may already be up, for example because the machine has just woken up.
        FinishUpgradesDue();
        if (!card.IsUpgrading || !CurrencyRuby.RemoveRubies(card.UpgradeSkipPrice, SinkType.SkipUpgradeSkill))
            return false;
        SkipUpgrade(card);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>The card that the player gets by upgrading this one. If this one already has all stars, the player gets another copy of it.</summary>
    public ActiveSkillData GetUpgradeOf(ActiveSkillData card) => card.Stars < MostStars ? GetSkillDataById(card.Id + 1) : card;
}
