namespace Skirmora.UI;

/// <summary>Darkens the screen while the camera rests where the player's army has died, and says so.</summary>
public sealed class ShowDeathVignette : Widget
{
    const float FadeTime = 1, Darkness = 0.75f;

    /// <summary>Darker towards the edges, so that the place of the death stands out.</summary>
    readonly Image dark = new()
    {
        Stretch = Vector2.One,
        Color = Color.Black.WithAlpha(0.5f),
        Children = { new Image("vignette") { Stretch = Vector2.One, Color = Color.Black } },
    };

    readonly Image news = new("ribbon/red")
    {
        Anchor = Spot.Bottom,
        Place = new(0, 50),
        Size = new(820, 120),
        Components = { new BattleSign(SignRank.Panel) },
        Children = { new Caption("", 52) { Place = new(0, 12), Size = new(620, 66) }.Says("Panel.Defeated") },
    };

    protected override Element Compose() => new("death")
    {
        Stretch = Vector2.One,
        Children = { dark, news },
    };

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
        HandleOnFocusOnDeathPosition(true);
    }

    void HandleOnFocusOnDeathPosition(bool focusOn)
    {
        dark.StopTweens();
        dark.Alpha = 0;
        news.IsActiveSelf = focusOn;
        if (!focusOn)
            return;
        dark.FadeTo(Darkness, FadeTime);
        news.PopUp();
    }
}
