namespace Skirmora.UI;

/// <summary>Shows how much gold, rubies or globes the player still needs, and offers the smallest pack that contains enough.</summary>
public sealed class UINotEnoughCurrency : UIFeedbackPanelBase
{
    readonly Image icon = new() { Size = new(170, 170), Place = new(0, 20) };
    readonly Caption amount = new("", 62) { Anchor = Spot.Bottom, Place = new(0, -6), Size = new(230, 66) };
    readonly UIStoreEntry storeEntry;
    readonly Element sum;
    Question? window;
    Button? shop, exchange;
    Reward missing = new();

    public UINotEnoughCurrency()
    {
        storeEntry = new() { BeforeBuy = ActionClose, Element = { Place = new(376, 20) } };
        sum = new() { Size = new(200, 210), Children = { icon, amount } };
    }

    protected override Element ComposeWindow()
    {
        window = new("Panel.NotEnough", sum);
        window.AddClose(ActionClose);
        window.Children.Add(storeEntry);
        exchange = window.Offer("green", "Button.Exchange", ActionExchange);
        shop = window.Offer("blue", "Button.ToShop", ActionOpenShop);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not Reward { RewardType: RewardType.Gold or RewardType.Rubies or RewardType.Globes } reward)
            return false;
        missing = reward;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, GiveWayToDetails);
        icon.Picture = SpritePool.Instance.GetCurrencySign(missing.RewardType);
        amount.Text = Phrase.Of($"{missing.RewardValue}");
        var text = window!.Text;
        text.Text = Texts.Get($"Panel.NotEnough.{missing.RewardType}", missing.RewardValue);
        // The shop can't be reached from a battle or the tutorial.
        var mayBuy = MainUIController.Instance is not { CurrentGameScreen: GameScreen.Battle } && !TutorialController.IsInTutorial;
        var offer = mayBuy ? IABController.Instance?.GetIabItemOffer(missing) : null;
        storeEntry.IsShown = offer != null;
        if (offer != null)
            storeEntry.InitProduct(offer);
        window.Size = new(offer == null ? 1000 : 1220, 560);
        sum.Place = new(offer == null ? -330 : -440, 14);
        text.Place = new(offer == null ? 110 : -74, 14);
        text.Size = new(offer == null ? 600 : 500, 230);
        exchange!.IsActiveSelf = missing.RewardType == RewardType.Globes;
        shop!.IsActiveSelf = mayBuy && !exchange.IsActiveSelf;
    }

    /// <summary>Closes this window when the details of a pack open, because the player can buy what is missing there.</summary>
    void GiveWayToDetails(FeedbackScreen next)
    {
        if (next == FeedbackScreen.IABPackagePurchase)
            IsShown = false;
    }

    void ActionOpenShop()
    {
        ActionClose();
        MainUIController.Instance?.OpenScreen(GameScreen.Shop, Enums.IabShopType.Currency,
            missing.RewardType == RewardType.Gold ? Enums.IABCategory.Goldpack : Enums.IABCategory.Rubypack);
    }

    void ActionExchange()
    {
        ActionClose();
        var wanted = CurrencyGlobe.Globes + missing.RewardValue;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, wanted));
    }
}
