namespace Skirmora.UI.Shop;

/// <summary>Tells the player that a hero has left, what it costs to get him back for good, and how long the offer lasts.</summary>
public sealed class UISpecialOfferAnouncer : UIFeedbackPanelBase
{
    readonly Image portrait = new() { Place = new(-270, 30), Size = new(330, 330) };
    readonly Label textDescription = new() { Place = new(170, 50), Size = new(480, 240), FontSize = 36, Color = Tone.Ink, Wraps = true };
    readonly Countdown countdown = new() { Anchor = Spot.Bottom, Place = new(-270, Panel.Foot + 14) };
    readonly PriceTag price = new() { Element = { Anchor = Spot.Bottom, Place = new(170, Panel.Foot), Size = new(420, 116) } };
    Panel? window;
    SpecialOffer? offer;

    protected override Element ComposeWindow()
    {
        window = new() { Size = new(1000, 680), Children = { portrait, textDescription, countdown, price } };
        window.AddClose(ActionClose);
        price.OnBuy = ActionPurchase;
        return window;
    }

    /// <param name="param">The offer.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        offer = param as SpecialOffer;
        return offer is { HasEnded: false, Item: not null };
    }

    protected override void Activated()
    {
        base.Activated();
        if (offer is not { Item: { } item })
            return;
        Hear(TimeController.OnTickAction, CountDown);
        window!.Title.Text = StoreTexts.NameOf(item).ToUpperInvariant();
        portrait.Picture = Pictures.Find(item.ShopIcon);
        textDescription.Text = Texts.Get("Panel.SpecialOffer.Hero.Description").Replace("[Hero]", StoreTexts.NameOf(item)) + " " + StoreTexts.DescriptionOf(item);
        price.Show(item, offer.Currency);
        CountDown();
    }

    void CountDown()
    {
        if (offer is not { HasEnded: false } running)
            ActionClose();
        else
            countdown.Left = running.TimeLeft;
    }

    void ActionPurchase()
    {
        ActionClose();
        if (offer is { HasEnded: false } running)
            running.Item?.Buy(running.Currency);
    }
}
