namespace Skirmora.UI;

/// <summary>A button for buying something. If the player can't afford it, the button is red, and a press shows how much is missing.</summary>
/// <param name="key">The key of its text.</param>
/// <param name="values">The values for that text's placeholders.</param>
public sealed class PriceButton(string key, params object[] values) : Widget
{
    readonly TextButton button = new("green") { Size = new(320, 124), Cost = Cost.Money };
    readonly Image currency = new() { Size = new(48, 48) };
    readonly Caption amount = new("", 44) { Size = new(0, 50) };
    readonly Grid price = new() { Place = new(0, -20), Spacing = new(8, 0) };

    /// <summary>Called when the player presses the button and can afford the price. The action has to deduct the price and save.</summary>
    public Action? OnBuy { get; set; }

    public bool IsUsable { get => button.IsUsable; set => button.IsUsable = value; }

    public RewardType CurrencyType { get; private set; } = RewardType.Gold;
    public int Price { get; private set; }

    int Balance => Purses.GetBalance(CurrencyType);

    protected override Element Compose()
    {
        (button.Caption.FontSize, button.Caption.Size, button.Caption.Place) = (34, new(-40, -80), new(0, 28));
        button.Caption.Says(key, values);
        button.OnClick = Press;
        price.Children.Add(currency);
        price.Children.Add(amount);
        button.Children.Add(price);
        return button;
    }

    protected override void Activated()
    {
        foreach (var changed in Purses.Changes)
            Hear(changed, ShowWhetherItIsTooDear);
        ShowWhetherItIsTooDear();
    }

    public void SetPrice(RewardType currencyType, int price)
    {
        (CurrencyType, Price) = (currencyType, price);
        currency.Picture = SpritePool.Instance.GetCurrencySprite(currencyType);
        amount.Fit(Phrase.Of($"{price}"));
        ShowWhetherItIsTooDear();
    }

    /// <summary>Colours the button. Doesn't call HasOrTell, because that would also tell the player that they can't afford it.</summary>
    void ShowWhetherItIsTooDear() => button.Wear(Balance >= Price ? "button/green" : "button/red");

    void Press()
    {
        if (Purses.HasOrTell(new(CurrencyType, Price)))
            OnBuy?.Invoke();
    }
}
