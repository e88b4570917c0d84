namespace Skirmora.UI;

/// <summary>A button for buying an upgrade. The text above it says when the player gets the upgrade, and for how long.</summary>
sealed class UpgradePrice : Element
{
    readonly PriceButton button;
    readonly Label terms = new() { Anchor = Spot.Top, Stretch = Vector2.UnitX, Size = new(0, 58), FontSize = 25, Color = Tone.Ink, Wraps = true, Align = Spot.Bottom };

    /// <param name="key">The text key of the button.</param>
    public UpgradePrice(string key, float width)
    {
        button = new(key) { Element = { Anchor = Spot.Bottom, Size = new(width, 116) } };
        Size = new(width, 184);
        Children.Add(terms);
        Children.Add(button);
    }

    public Action OnBuy { set => button.OnBuy = value; }

    /// <param name="price">The price; null to hide the button.</param>
    public void Show(RewardType currency, int? price, string text)
    {
        IsActiveSelf = price != null;
        terms.Text = text;
        if (price is { } amount)
            button.SetPrice(currency, amount);
    }
}
