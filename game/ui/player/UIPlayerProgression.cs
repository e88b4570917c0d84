namespace Skirmora.UI;

/// <summary>A bar with the player's progress to the next level. It fills up whenever the player gains XP.</summary>
public sealed class UIPlayerProgression : Widget
{
    const float CountTime = 0.8f;

    readonly Caption textXpProgress = new("", 23) { Stretch = Vector2.One, Size = new(-20, 0), Place = new(0, 1) };
    readonly Image levelFillBarImage = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9) };

    /// <summary>Raised when the bar has finished filling.</summary>
    public static Signal OnLevelUpAnimationFinished { get; } = new();

    protected override Element Compose() => new Image("bar/back") { Size = new(280, 34), Children = { levelFillBarImage, textXpProgress } };

    protected override void Activated()
    {
        Hear(Level.OnProgressChanged, HandleOnProgressChanged);
        Hear(SaveController.OnSaveGameLoaded, InitScreen);
        Hear(Texts.OnLanguageChanged, InitScreen);
        InitScreen();
    }

    protected override void Deactivated() => Object.StopTweens();

    void InitScreen() => Show(Level.GetLevelProgress());

    /// <summary>Fills the bar, starting from empty after a new level.</summary>
    void HandleOnProgressChanged(float progress, int levelUps)
    {
        Object.StopTweens();
        Object.Tween(levelUps > 0 ? 0 : levelFillBarImage.Fill, progress, CountTime, Show)
            .Eased(Ease.InOutSine).OnEnd(OnLevelUpAnimationFinished.Raise);
    }

    void Show(float share)
    {
        levelFillBarImage.Fill = share;
        textXpProgress.Text = Phrase.Of($"{share * Level.GetRequiredXp():N0}/{Level.GetRequiredXp()} {Texts.Get("Result.Xp")}");
    }
}
