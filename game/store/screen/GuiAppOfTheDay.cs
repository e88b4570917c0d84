namespace Skirmora.UI.Shop;

/// <summary>The offer with the highest reward, shown larger than the others.</summary>
sealed class GuiAppOfTheDay(AppOfTheDayData appData) : Widget
{
    /// <summary>Where the texts begin, and their width.</summary>
    const float Left = 214, Width = RubyRow.Width - Left - 24;

    readonly Image buttonInOut = new("panel/row-own");
    readonly Image imageApp = new() { Anchor = Spot.TopLeft, Place = new(34, -104), Size = new(156, 156) };
    readonly InkCaption textAppTitle = new(appData.Title, 46)
    {
        Anchor = Spot.TopLeft,
        Place = new(Left, -72),
        Size = new(Width, 104),
        Align = Spot.BottomLeft,
        Wraps = true,
        IsPlain = true,
    };
    readonly Label textAppDescription = new(appData.Description)
    {
        Anchor = Spot.TopLeft,
        Place = new(Left, -184),
        Size = new(Width, 120),
        FontSize = 30,
        Color = Tone.Ink.WithAlpha(0.75f),
        Align = Spot.TopLeft,
        Wraps = true,
        IsPlain = true,
    };
    readonly Caption textAppReward = new("", 64) { Size = new(170, 76), Color = Tone.Gold };

    protected override Element Compose()
    {
        var head = new Caption("", 38) { Anchor = Spot.Top, Place = new(0, -18), Size = new(RubyRow.Width - 60, 48), Color = Tone.Gold };
        var end = new Grid
        {
            Anchor = Spot.Bottom,
            Align = Spot.Bottom,
            Place = new(0, 30),
            Spacing = new(10, 0),
            Children =
            {
                new Image(Signs.Rubies) { Size = new(76, 76) },
                textAppReward.Says("AppOfTheDay.Reward", appData.RewardValue),
                new OfferState(appData) { Element = { Size = new(240, 90) } },
            },
        };
        foreach (var part in (Element[])[head.Says("AppOfTheDay.Title"), imageApp, textAppTitle, textAppDescription, end])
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
