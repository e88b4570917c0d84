namespace Skirmora.UI;

/// <summary>Darkens the screen while the camera rests where the player's army has died.</summary>
public sealed class ShowDeathVignette : Component
{
    const float FadeTime = 1, Darkness = 0.75f;

    Element Vignette => (Element)Object;

    /// <summary>Darker towards the edges, so that the place of the death stands out.</summary>
    public static Element Build() => new Image
    {
        Stretch = Vector2.One,
        Color = Color.Black.WithAlpha(0.5f),
        IsActiveSelf = false,
        Children = { new Image("vignette") { Stretch = Vector2.One, Color = Color.Black } },
        Components = { new ShowDeathVignette() },
    };

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
        HandleOnFocusOnDeathPosition(true);
    }

    void HandleOnFocusOnDeathPosition(bool focusOn)
    {
        Vignette.StopTweens();
        Vignette.Alpha = 0;
        if (focusOn)
            Vignette.FadeTo(Darkness, FadeTime);
    }
}
