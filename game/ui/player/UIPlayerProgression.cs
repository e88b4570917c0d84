namespace Skirmora.UI;

/// <summary>The player's level and the next one, with the XP on the way there. It counts whatever comes in.</summary>
public sealed class UIPlayerProgression : Widget
{
    const float CountTime = 0.8f;

    readonly Caption currentPlayerLevelText = new("", 34) { Anchor = Spot.Left, Pivot = Spot.Right, Place = new(-12, 0), Size = new(110, 44) };
    readonly Caption nextPlayerLevelText = new("", 34) { Anchor = Spot.Right, Pivot = Spot.Left, Place = new(12, 0), Size = new(110, 44) };
    readonly Caption textXpProgress = new("", 28) { Stretch = Vector2.One, Size = new(-30, -4) };
    readonly Image levelFillBarImage = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9) };

    /// <summary>Raised whenever it has counted to the end.</summary>
    public static Signal OnLevelUpAnimationFinished { get; } = new();

    protected override Element Compose() => new Image("bar/back")
    {
        Size = new(460, 46),
        Children = { levelFillBarImage, textXpProgress, currentPlayerLevelText, nextPlayerLevelText },
    };

    protected override void Activated()
    {
        Hear(Level.OnProgressChanged, HandleOnProgressChanged);
        Hear(SaveController.OnSaveGameLoaded, InitScreen);
        Hear(Texts.OnLanguageChanged, InitScreen);
        InitScreen();
    }

    protected override void Deactivated() => Object.StopTweens();

    public void InitScreen()
    {
        currentPlayerLevelText.Text = Texts.Get("Level.Short", Level.PlayerLevel);
        nextPlayerLevelText.Text = Texts.Get("Level.Short", Level.PlayerLevel + 1);
        levelFillBarImage.Fill = Level.GetLevelProgress();
        AnimateXpCounter(Level.CurrentXp);
    }

    /// <summary>A new level begins with an empty bar.</summary>
    void HandleOnProgressChanged(float progress, int levelUps)
    {
        var start = levelUps > 0 ? 0 : levelFillBarImage.Fill;
        InitScreen();
        Object.StopTweens();
        Object.Tween(start, progress, CountTime, share =>
        {
            levelFillBarImage.Fill = share;
            AnimateXpCounter(share * Level.GetRequiredXp());
        }).Eased(Ease.InOutSine).OnEnd(OnLevelUpAnimationFinished.Raise);
    }

    void AnimateXpCounter(float value) => textXpProgress.Text = $"{value:0}/{Level.GetRequiredXp()} {Texts.Get("Result.Xp")}";
}
