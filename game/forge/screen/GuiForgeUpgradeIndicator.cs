namespace Skirmora.UI;

/// <summary>The badge on the button for the forge.</summary>
public sealed class GuiForgeUpgradeIndicator : GuiUpgradeIndicator
{
    protected override void Activated()
    {
        Hear(UpgradeController.OnUpgradeStarted, (_, _) => CheckIndicatorVisibility());
        Hear(UpgradeController.OnUpgradeFinished, (_, _) => CheckIndicatorVisibility());
        Hear(SaveController.OnSaveGameLoaded, _ => CheckIndicatorVisibility());
        Hear(ArmyUpgrade.OnArmyUpgradeUnlocked, _ => CheckIndicatorVisibility());
        Hear(GuiForgeMenu.OnSelectUpgrade, _ => CheckIndicatorVisibility());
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
