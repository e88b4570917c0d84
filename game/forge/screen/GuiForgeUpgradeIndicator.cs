namespace Skirmora.UI;

/// <summary>The badge on the button for the forge.</summary>
public sealed class GuiForgeUpgradeIndicator : GuiUpgradeIndicator
{
    protected override void Activated()
    {
        Hear(UpgradeController.OnUpgradeStarted, CheckIndicatorVisibility);
        Hear(UpgradeController.OnUpgradeFinished, CheckIndicatorVisibility);
        Hear(SaveController.OnSaveGameLoaded, CheckIndicatorVisibility);
        Hear(ArmyUpgrade.OnArmyUpgradeUnlocked, CheckIndicatorVisibility);
        Hear(GuiForgeMenu.OnSelectUpgrade, CheckIndicatorVisibility);
        CheckIndicatorVisibility();
    }

    void CheckIndicatorVisibility()
    {
        if (UpgradeController.Instance is not { } forge)
            return;
        if (forge.IsUpgrading)
            EnableOnUpgradeIndicator();
        else if (forge.AreAllUnlockedArmyUpgradesSeen())
            DisableIndicators();
        else
            EnableNewUpgradeIndicator();
    }
}
