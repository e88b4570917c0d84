namespace Skirmora.UI;

/// <summary>Darkens the background of the forge and, during the tutorial, of every screen.</summary>
public sealed class FadeInOutBackground : Widget
{
    const float Darkness = 0.4f, Seconds = 1;

    readonly Image background = new() { Stretch = Vector2.One, Color = Color.Black, Alpha = 0 };

    static bool IsNeeded => TutorialController.IsInTutorial || MainUIController.Instance is { CurrentGameScreen: GameScreen.Forge };

    protected override Element Compose() => background;

    protected override void Activated() => Fade(Darkness);
    protected override void Deactivated() => Fade(0);

    void Fade(float alpha)
    {
        if (IsNeeded)
            background.FadeTo(alpha, Seconds);
    }
}
