namespace Skirmora.UI;

/// <summary>Darkens the screen while the camera rests where the player's army has died.</summary>
public sealed class ShowDeathVignette : Widget
{
    const float FadeTime = 1, Darkness = 0.75f;

    /// <summary>Darker towards the edges, so that the place of the death stands out.</summary>
    protected override Element Compose() => new Image
    {
        Stretch = Vector2.One,
        Color = Color.Black.WithAlpha(0.5f),
        Children = { new Image("vignette") { Stretch = Vector2.One, Color = Color.Black } },
    };

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
        HandleOnFocusOnDeathPosition(true);
    }

    void HandleOnFocusOnDeathPosition(bool focusOn)
    {
        Element.StopTweens();
        Element.Alpha = 0;
        if (focusOn)
            Element.FadeTo(Darkness, FadeTime);
    }
}
