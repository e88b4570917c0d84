namespace Skirmora.UI.Shop;

/// <summary>A button that shows what something costs, in any currency. It is red while the player doesn't have enough.</summary>
public sealed class PriceTag : Widget
{
    const float IconSize = 44;

    readonly TextButton button = new("green") { Pays = true };
    readonly Image currency = new() { Size = new(IconSize) };
    readonly Caption amount = new("", 42);
    readonly Caption before = new("", 32) { Color = Color.Of(0xE8E0D0) };
    readonly Image line = new() { Stretch = Vector2.UnitX, Size = new(6, 4), Color = Color.Of(0xE5463C) };
    readonly Grid price = new() { Place = new(0, 5), Spacing = new(8, 0) };
    Reward? costs;
    bool isWaiting;

    public Action? OnBuy { get; set; }

    protected override Element Compose()
    {
        button.OnClick = () => OnBuy?.Invoke();
        before.Children.Add(line);
        foreach (var part in (Element[])[before, currency, amount])
            price.Children.Add(part);
        button.Children.Add(price);
        return button;
    }

    protected override void Activated()
    {
        foreach (var changed in Purses.Changes)
            Hear(changed, (_, _) => ShowWhetherItIsTooDear());
        ShowWhetherItIsTooDear();
    }

    /// <summary>Shows what an item costs, and what it would cost without the offer or the sale.</summary>
    /// <param name="offer">A price other than its own.</param>
    public void Show(IABItem item, Reward? offer = null)
    {
        var isPriceless = item.IsForMoney && IABController.Instance is not { IsStoreOpen: true };
        var usual = offer != null ? isPriceless ? null : item : item.IsSaleItem() ? IABController.Instance?.GetItemInfo(item.BaseId) : null;
        Show(offer ?? item.Costs, offer == null ? item.PriceText : Helpers.WriteAmount(offer.RewardValue), usual?.PriceText ?? "");
    }

    /// <summary>Shows what a press does if it costs nothing.</summary>
    public void Say(string key) => Show(null, Texts.Get(key), usual: "");

    public void Show(ChestOffer chest)
    {
        if (chest.IsForFilm)
            ShowFilm(DailyRewardController.TimeTillNextDailyReward);
        else
            Show(new Reward(chest.CurrencyType, chest.Price));
    }

    void Show(Reward price) => Show(price, Helpers.WriteAmount(price.RewardValue), usual: "");

    /// <summary>Asks the player to watch a film, or shows how long it takes until the next one for this.</summary>
    void ShowFilm(TimeSpan wait)
    {
        var waits = wait > TimeSpan.Zero;
        Show(null, waits ? Helpers.GetTimeStringFromTimeSpan(wait) : Texts.Get("Film.Title"), usual: "", waits);
        currency.Picture = Pictures.Find(waits ? "icon/hourglass-done" : "icon/clapper-board");
        currency.IsActiveSelf = true;
    }

    /// <param name="price">In one of the game's currencies; null for money.</param>
    /// <param name="waits">Whether it isn't available yet.</param>
    void Show(Reward? price, string text, string usual, bool waits = false)
    {
        (costs, isWaiting) = (price, waits);
        currency.Picture = price == null ? null : SpritePool.Instance.GetCurrencySprite(price.RewardType);
        currency.IsActiveSelf = price != null;
        before.IsActiveSelf = usual != "";
        Fit(amount, text);
        Fit(before, usual);
        ShowWhetherItIsTooDear();
    }

    static void Fit(Caption label, string text) => (label.Text, label.Size) = (text, new(Label.Measure(label, text) + 6, 50));

    /// <summary>Compares the numbers here, because asking the purse would make it flash.</summary>
    void ShowWhetherItIsTooDear() =>
        button.Wear(isWaiting ? "button/grey" : costs == null || Purses.GetBalance(costs.RewardType) >= costs.RewardValue ? "button/green" : "button/red");
}
