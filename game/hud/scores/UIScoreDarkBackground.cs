namespace Skirmora.UI;

/// <summary>Darkens the main screen behind the scores and missions that slide over it. A tap on the dark area closes them.</summary>
public sealed class UIScoreDarkBackground : Widget
{
    const float Darkness = 0.85f, FadeTime = 0.5f;

    public static Signal OnScoreDarkBackgroundTapped { get; } = new();

    readonly Button background = new() { Stretch = Vector2.One, Color = Tone.Ink, OnClick = OnScoreDarkBackgroundTapped.Raise };

    protected override Element Compose() => background;

    protected override void Activated()
    {
        FadeInOut(0, 0);
        Hear(UITweenFrame.OnHighScoreVisibilityChanged, HandleOnPanelVisibilityChanged);
        Hear(UITweenFrame.OnMissionVisibilityChanged, HandleOnPanelVisibilityChanged);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
    }

    void HandleOnPanelVisibilityChanged(bool isVisible) => FadeInOut(isVisible ? Darkness : 0, FadeTime);

    void HandleOnGameScreenChanged(GameScreen currentGameScreen)
    {
        if (currentGameScreen != GameScreen.MainScreen && MainUIController.Instance is { PreviousGameScreen: GameScreen.MainScreen })
            FadeInOut(0, 0);
    }

    public void FadeInOut(float targetFadeValue, float tweenDuration)
    {
        if (!IsOn)
            return;
        background.TakesPresses = targetFadeValue > 0.5f;
        // The panel that slides in is in front of everything else, so place the background right behind it.
        if (background.TakesPresses && background.Parent is { } screen)
            background.SiblingIndex = screen.Children.Count - 2;
        background.StopTweens();
        background.FadeTo(targetFadeValue, tweenDuration);
    }
}
