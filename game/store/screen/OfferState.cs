namespace Skirmora.UI.Shop;

/// <summary>A button that opens an offer, replaced by a tick once the player has opened it.</summary>
sealed class OfferState(AppOfTheDayData data) : Widget
{
    readonly TextButton button = new("green") { Size = new(230, 76) };
    readonly Image done = new("mark/tick") { Size = new(64, 64) };

    protected override Element Compose()
    {
        button.Caption.FontSize = 36;
        button.Caption.Says("Offerwall.Visit");
        button.OnClick = () => AppOfTheDayController.Instance?.OpenAppOfTheDay(data);
        return new() { Children = { button, done } };
    }

    protected override void Activated()
    {
        Hear(AppOfTheDayController.OnAppOfTheDayOpened, Show);
        Show();
    }

    void Show()
    {
        done.IsActiveSelf = AppOfTheDayController.Instance?.CurrentAppOfTheDayRequestAlreadyAdded(data) == true;
        button.IsActiveSelf = !done.IsActiveSelf;
    }
}
