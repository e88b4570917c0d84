namespace Skirmora.UI.Shop;

/// <summary>The offer with the highest reward, shown larger than the others.</summary>
sealed class GuiAppOfTheDay(AppOfTheDayData appData) : Widget
{
    public const float Height = 216;

    /// <summary>The width of the texts.</summary>
    const float Width = 520;

    readonly Image buttonInOut = new("panel/row-own") { Size = new(1280, Height) };
    readonly Image imageApp = new() { Anchor = Spot.Left, Place = new(28, 2), Size = new(156, 156) };
    readonly InkCaption textAppTitle = new(appData.Title, 46)
    {
        Place = new(0, 26),
        Size = new(Width, 54),
        Align = Spot.Left,
        Wraps = true,
        IsPlain = true,
    };
    readonly Label textAppDescription = new(appData.Description)
    {
        Anchor = Spot.Bottom,
        Place = new(0, 18),
        Size = new(Width, 80),
        FontSize = 30,
        Color = Tone.Ink.WithAlpha(0.75f),
        Align = Spot.TopLeft,
        Wraps = true,
        IsPlain = true,
    };
    readonly Caption textAppReward = new("", 64) { Size = new(170, 76), Color = Tone.Gold };

    protected override Element Compose()
    {
        var head = new Caption("", 28) { Anchor = Spot.Top, Place = new(0, -18), Size = new(Width, 36), Align = Spot.Left, Color = Tone.Gold };
        var texts = new Element
        {
            Anchor = Spot.Left,
            Place = new(214, 0),
            Size = new(Width, Height),
            Children = { head.Says("AppOfTheDay.Title"), textAppTitle, textAppDescription },
        };
        var end = new Grid
        {
            Anchor = Spot.Right,
            Align = Spot.Right,
            Place = new(-22, 0),
            Spacing = new(10, 0),
            Children =
            {
                new Image(Signs.Rubies) { Size = new(76, 76) },
                textAppReward.Says("AppOfTheDay.Reward", appData.RewardValue),
                new OfferState(appData) { Element = { Size = new(240, 90) } },
            },
        };
        foreach (var part in (Element[])[imageApp, texts, end])
            buttonInOut.Children.Add(part);
        return buttonInOut;
    }

    protected override void Activated()
    {
        Run(OfferPicture.Load(imageApp, appData));
        buttonInOut.StopTweens();
        buttonInOut.LocalScale = new(0.9f);
        buttonInOut.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }
}
