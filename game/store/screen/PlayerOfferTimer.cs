namespace Skirmora.UI.Shop;

/// <summary>Counts down to the end of the sale that ends next, and leads to it. Without a sale nothing is seen.</summary>
public sealed class PlayerOfferTimer : Widget
{
    readonly Caption textCountdown = new("", 30) { Place = new(20, 2), Size = new(150, 40) };
    readonly Button imageTimerBackground;

    public PlayerOfferTimer() => imageTimerBackground = new()
    {
        Picture = Pictures.Find("ribbon/yellow"),
        Stretch = Vector2.One,
        OnClick = ActionOnOfferClicked,
        Children = { new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(30, 2), Size = new(32, 32) }, textCountdown },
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
            textCountdown.Text = Helpers.GetTimeStringFromTimeSpan(sale.GetTimeLeft());
    }

    static void ActionOnOfferClicked() =>
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, PlayerOfferController.Instance?.GetNextEndingSale());
}
