namespace Skirmora.UI.Shop;

/// <summary>Says, above the price in a window, that whatever costs money in the shop is free.</summary>
sealed class MoneyNote : Label
{
    public MoneyNote()
    {
        (Anchor, Place, Size, FontSize, Color) = (Spot.Bottom, new(0, Panel.Foot + 130), new(860, 36), 28, Tone.Ink);
        this.Says("Shop.TestStore");
    }
}
