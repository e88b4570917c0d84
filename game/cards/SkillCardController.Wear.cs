namespace Skirmora;

// How cards wear out in battle, and how they are upgraded between battles.
public sealed partial class SkillCardController
{
    const int MostStars = 3;

    /// <summary>Raised while the card is still in its slot.</summary>
    public static Signal<ActiveSkillData> OnSkillCardBroken { get; } = new();

    /// <summary>Raised when a card in a slot was used, or repaired by a kill.</summary>
    public static Signal<ActiveSkillData> OnSkillCardHealthChanged { get; } = new();

    /// <summary>Raised with the card that was upgraded, and the better one that it became.</summary>
    public static Signal<ActiveSkillData, ActiveSkillData> OnUpgradeFinished { get; } = new();

    /// <summary>How many upgrades have finished since the player last looked at the cards.</summary>
    public int FinishedUpgradeCount { get; private set; }

    /// <summary>The player's army has used a card. The cost is stored before anything else happens.</summary>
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

    /// <summary>The first card that is worn out; null if all are fine.</summary>
    public ActiveSkillData? CheckForRepairEquipdSkills(bool onlySelected) =>
        Array.Find(selected, static card => card.NeedsRepair)
        ?? (onlySelected ? null : allSkillDatas.Values.FirstOrDefault(static card => card is { Amount: > 0, NeedsRepair: true }));

    /// <summary>Finishes an upgrade at once. The player has already paid for it.</summary>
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

    /// <summary>The new card belongs to the player at once, whatever the screen shows.</summary>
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
        // If the player never got into a battle, no match has ended to replace them.
        ReplaceSpentCards();
        if (screen is GameScreen.Upgrades or GameScreen.SkillCardMenu)
            FinishedUpgradeCount = 0;
    }
}
