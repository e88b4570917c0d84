namespace Skirmora.UI;

/// <summary>Darkens the main screen behind the scores and missions that slide over it. A tap on it closes them.</summary>
public sealed class UIScoreDarkBackground : Component
{
    const float Darkness = 0.85f, FadeTime = 0.5f;

    public static Signal OnScoreDarkBackgroundTapped { get; } = new();

    Button Background => (Button)Object;

    public static Button Build() => new()
    {
        Stretch = Vector2.One,
        Color = Tone.Ink,
        OnClick = () => OnScoreDarkBackgroundTapped.Raise(),
        Components = { new UIScoreDarkBackground() },
    };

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
        Background.TakesPresses = targetFadeValue > 0.5f;
        // What slides in is the last on the screen, and stays above.
        if (Background.TakesPresses && Background.Parent is { } screen)
            Background.SiblingIndex = screen.Children.Count - 2;
        Background.StopTweens();
        Background.FadeTo(targetFadeValue, tweenDuration);
    }
}
