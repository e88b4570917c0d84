namespace Skirmora;

// How cards wear out in battle, and how they are upgraded between battles.
public sealed partial class SkillCardController
{
    const int MostStars = 3;

    /// <summary>Raised when a card has broken, while it is still in its slot.</summary>
    public static Signal<ActiveSkillData> OnSkillCardBroken { get; } = new();

    /// <summary>Raised when a card in a slot was used, or repaired by a kill.</summary>
    public static Signal<ActiveSkillData> OnSkillCardHealthChanged { get; } = new();

    /// <summary>Raised with the card that was upgraded, and with the one that it has become.</summary>
    public static Signal<ActiveSkillData, ActiveSkillData> OnUpgradeFinished { get; } = new();

    /// <summary>How many upgrades have finished since the player last looked at the cards.</summary>
    public int FinishedUpgradeCount { get; private set; }

    /// <summary>Reduces the health of a card that the player's army has used, and saves the change immediately.</summary>
    public void ReduceSkillHealth(int skillId)
    {
        if (GetSkillDataById(skillId) is var card && (card.Id == 0 || !IsSkillCardSelected(card)))
            return;
        var isSpent = card.Amount == 0;
        var breaks = card.ReduceSkillHealth();
        if (breaks)
        {
            OnSkillCardBroken.Raise(card);
            if (isSpent)
                Replace(card);
            else
                RemoveSkillFromSelection(card);
        }
        else
            OnSkillCardHealthChanged.Raise(card);
        Remember();
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (killerId != Multiplayer.Client.LocalPlayer.Actor || victimId == killerId)
            return;
        foreach (var card in selected)
        {
            card.RestoreHealth();
            OnSkillCardHealthChanged.Raise(card);
        }
    }

    /// <summary>The first worn-out card, beginning with those in the slots; null if there is none.</summary>
    public ActiveSkillData? CheckForRepairEquipdSkills(bool onlySelected) =>
        Array.Find(selected, static card => card.NeedsRepair)
        ?? (onlySelected ? null : allSkillDatas.Values.FirstOrDefault(static card => card is { Amount: > 0, NeedsRepair: true }));

    /// <summary>Finishes an upgrade immediately. Payment is up to the caller.</summary>
    public void SkipUpgrade(ActiveSkillData skillData)
    {
        if (skillData.IsUpgrading)
            FinishUpgrade(skillData);
    }

    void FinishUpgradesDue()
    {
        if (!TimeController.IsTimeKnown)
            return;
        for (var i = 0; i < allSkillDatas.Count; i++)
            if (allSkillDatas.GetAt(i).Value is { IsUpgrading: true } card && card.CheckUpgradeDue())
                FinishUpgrade(card);
    }

    /// <summary>Replaces a card with its upgrade. The player owns the new card even before the animation shows it.</summary>
    void FinishUpgrade(ActiveSkillData card)
    {
        card.FinishUpgrade();
        var upgrade = GetUpgradeOf(card);
        if (upgrade != card)
            RemoveSkillCardFormInventory(card.Id);
        AddSkillCardToInventory(upgrade.Id, 1, refillHealth: true);
        ReplaceSpentCards();
        if (MainUIController.Instance?.CurrentGameScreen != GameScreen.SkillCardMenu)
            FinishedUpgradeCount++;
        Remember();
        OnUpgradeFinished.Raise(card, upgrade);
    }

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        // If the player left a match before it began, the slots may still hold cards that the player no longer has.
        ReplaceSpentCards();
        if (screen is GameScreen.Upgrades or GameScreen.SkillCardMenu)
            FinishedUpgradeCount = 0;
    }
}
