namespace Skirmora.UI.Shop;

/// <summary>A button with a price in any currency. It is red while the player can't afford it.</summary>
public sealed class PriceTag : Widget
{
    const float IconSize = 44;

    readonly TextButton button = new("green") { Cost = Cost.Money };
    readonly Image currency = new() { Size = new(IconSize) };
    readonly Caption amount = new("", 42) { Size = new(0, 50) };
    readonly Caption before = new("", 32) { Size = new(0, 50), Color = Color.Of(0xE8E0D0) };
    readonly Image line = new() { Stretch = Vector2.UnitX, Size = new(6, 4), Color = Color.Of(0xE5463C) };
    readonly Grid price = new() { Place = new(0, 5), Spacing = new(8, 0) };
    Reward? costs;
    bool isWaiting;

    /// <summary>Called at each press, even if the player can't afford the price. The action has to find that out, for example with Purses.PayOrTell.</summary>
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
            Hear(changed, ShowWhetherItIsTooDear);
        ShowWhetherItIsTooDear();
    }

    /// <summary>Shows an item's price and, if that is reduced, also the usual one.</summary>
    /// <param name="offer">A special price; null for the item's own.</param>
    public void Show(IABItem item, Reward? offer = null)
    {
        var isPriceless = item.IsForMoney && IABController.Instance is not { IsStoreOpen: true };
        var usual = offer != null ? isPriceless ? null : item : item.IsSaleItem() ? IABController.Instance?.GetItemInfo(item.BaseId) : null;
        Show(offer ?? item.Costs, offer == null ? item.PriceText : Phrase.Of($"{offer.RewardValue}"), usual?.PriceText ?? "");
    }

    /// <summary>Shows a text instead of a price.</summary>
    public void Say(string key) => Show(null, Texts.Get(key), usual: "");

    public void Show(ChestOffer chest)
    {
        if (chest.IsForFilm)
            ShowFilm(DailyRewardController.TimeTillNextDailyReward);
        else
            Show(new Reward(chest.CurrencyType, chest.Price));
    }

    void Show(Reward price) => Show(price, Phrase.Of($"{price.RewardValue}"), usual: "");

    /// <summary>Invites the player to watch a video, or shows the time until the next one is available.</summary>
    void ShowFilm(TimeSpan wait)
    {
        var waits = wait > TimeSpan.Zero;
        Show(null, waits ? Helpers.GetTimeStringFromTimeSpan(wait) : Texts.Get("Film.Title"), usual: "", waits);
        currency.Picture = Pictures.Find(waits ? "icon/hourglass-done" : "icon/clapper-board");
        currency.IsActiveSelf = true;
    }

    /// <param name="price">In one of the game's currencies; null if the item costs money, a video or nothing.</param>
    /// <param name="waits">Whether the player has to wait before buying.</param>
    void Show(Reward? price, string text, string usual, bool waits = false)
    {
        (costs, isWaiting) = (price, waits);
        currency.Picture = price == null ? null : SpritePool.Instance.GetCurrencySprite(price.RewardType);
        currency.IsActiveSelf = price != null;
        before.IsActiveSelf = usual != "";
        amount.Fit(text);
        before.Fit(usual);
        ShowWhetherItIsTooDear();
    }

    /// <summary>Compares the amounts directly, because the purse's own check would make the purse flash.</summary>
    void ShowWhetherItIsTooDear() =>
        button.Wear(isWaiting ? "button/grey" : costs == null || Purses.GetBalance(costs.RewardType) >= costs.RewardValue ? "button/green" : "button/red");
}
