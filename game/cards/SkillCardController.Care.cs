namespace Skirmora;

// What the player pays for at home. What is taken and what it brings lie in one save, and nothing is paid twice.
public sealed partial class SkillCardController
{
    /// <summary>Makes a worn card whole, if the player can pay for that.</summary>
    public static bool Repair(ActiveSkillData card)
    {
        if (card.Health >= ActiveSkillData.MaxHealth || !Purses.Pay(card.GetRepairCosts(), SinkType.RepairSkillCard))
            return false;
        card.Health = ActiveSkillData.MaxHealth;
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Begins to make a card better, if the player can pay for that.</summary>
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

    /// <summary>Finishes an upgrade at once, if the player can pay for that.</summary>
    public bool BuyEndOfUpgrade(ActiveSkillData card)
    {
        if (!card.IsUpgrading || !CurrencyRuby.RemoveRubies(card.UpgradeSkipPrice, SinkType.SkipUpgradeSkill))
            return false;
        SkipUpgrade(card);
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>What the card becomes with an upgrade. Who has all stars gets another one like it.</summary>
    public ActiveSkillData GetUpgradeOf(ActiveSkillData card) => card.Stars < MostStars ? GetSkillDataById(card.Id + 1) : card;
}
