namespace Skirmora.UI.Shop;

/// <summary>A countdown for the sale that ends first. A press opens the sale. Hidden if there is no sale.</summary>
public sealed class PlayerOfferTimer : Widget
{
    readonly Countdown countdown = new(box: null) { LocalScale = new(0.7f) };
    readonly Button imageTimerBackground;

    public PlayerOfferTimer() => imageTimerBackground = new()
    {
        Picture = Pictures.Find("ribbon/yellow"),
        Stretch = Vector2.One,
        OnClick = ActionOnOfferClicked,
        Children = { countdown },
    };

    protected override Element Compose() => new("sale timer") { Size = new(230, 60), Children = { imageTimerBackground } };

    protected override void Activated()
    {
        Hear(PlayerOfferController.OnPlayerOfferStateChanged, Show);
        Hear(TimeController.OnTickAction, Show);
        Show();
    }

    void Show()
    {
        var sale = PlayerOfferController.Instance?.GetNextEndingSale();
        imageTimerBackground.IsActiveSelf = sale != null;
        if (sale != null)
            countdown.Left = sale.GetTimeLeft();
    }

    static void ActionOnOfferClicked() =>
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, PlayerOfferController.Instance?.GetNextEndingSale());
}
