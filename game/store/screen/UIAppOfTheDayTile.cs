namespace Skirmora.UI.Shop;

/// <summary>The server's offer with the highest reward, out of those that the player hasn't opened yet. Hidden if there are none.</summary>
public sealed class UIAppOfTheDayTile : StoreTile
{
    const string ProductId = "skirmora.special.appoftheday";

    Routine? loading;

    /// <summary>Listens even while the tile is hidden, because new offers make it visible.</summary>
    protected override void Created()
    {
        Hear(FyberController.OnOffersFetched, Show);
        Hear(AppOfTheDayController.OnAppOfTheDayOpened, Show);
    }

    protected override Element Compose()
    {
        var tile = base.Compose();
        // The server's owner chooses the title, so it may be long.
        Title.Wraps = true;
        (Value.Place, Value.Size) = (new(96, 24), new(120, 54));
        tile.Children.Add(new Image(Signs.Rubies) { Place = new(10, 22), Size = new(48, 48) });
        return tile;
    }

    protected override void Show()
    {
        if (FyberController.Instance?.Data is not { } offer)
        {
            IsShown = false;
            return;
        }
        Title.Text = offer.Title.ToUpperInvariant();
        Value.Text = Texts.Get("AppOfTheDay.Reward", offer.RewardValue);
        Price.Say("Offerwall.Visit");
        // The picture of the previous offer may still be loading.
        loading?.Stop();
        if (IsOn)
            loading = Run(OfferPicture.Load(Icon, offer));
        // If the tile was hidden, showing it calls this method again, which loads the picture.
        IsShown = true;
    }

    public override void ActionBuy() => IABController.Instance?.Purchase(ProductId);

    public override void ActionShowDetail() => FyberController.Instance?.ShowOfferwall();
}
