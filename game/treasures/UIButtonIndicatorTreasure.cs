/*
 * Sets the button's indicator to the number of chests in the ReadyToOpen state, counted afresh on
 * activation, after a saved game is loaded and when the button is deselected.
 */
namespace Skirmora.UI;

/// <summary>Shows how many chests can be opened.</summary>
public sealed class UIButtonIndicatorTreasure : UIButtonIndicator
{
    static int Ready => TreasureChestController.Instance?.GetNumberOfUnlockedChests() ?? 0;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, ShowReady);
        ShowReady();
    }

    public override void ActionOnSelect(bool select)
    {
        base.ActionOnSelect(select);
        if (!select)
            ShowReady();
    }

    void ShowReady() => SetIndicator(Ready, increase: false);
}
