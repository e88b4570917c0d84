namespace Skirmora.UI;

/// <summary>A badge with the number of cards that were upgraded since the player last looked at them.</summary>
public sealed class UIButtonIndicatorUpgrades : UIButtonIndicator
{
    protected override void Activated()
    {
        Hear(SkillCardController.OnUpgradeFinished, UpdateCounter);
        UpdateCounter();
    }

    void UpdateCounter() => SetIndicator(SkillCardController.Instance?.FinishedUpgradeCount ?? 0, increase: false);
}
