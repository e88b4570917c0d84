namespace Skirmora.UI;

/// <summary>Shows on a button the number of new potions since the player last looked at them.</summary>
public sealed class UIButtonIndicatorPotions : UIButtonIndicator
{
    static int New => BuffController.Instance?.NewBuffsIndicator ?? 0;

    protected override void Activated()
    {
        Hear(BuffController.OnPotionAddToInventory, () => SetIndicator(New, increase: true));
        Hear(SaveController.OnSaveGameLoaded, () => SetIndicator(New, increase: false));
        SetIndicator(New, increase: false);
    }
}
