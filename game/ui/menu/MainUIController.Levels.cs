namespace Skirmora.UI;

// Announces new levels.
public sealed partial class MainUIController
{
    /// <summary>
    /// The setting that stores the last celebrated level. It counts all levels, while the displayed level starts over at 1 after the maximum.
    /// </summary>
    const string KnownLevelKey = "KnownLevel";

    /// <summary>
    /// Celebrates a new level once, as soon as the player is back on the main screen and nothing covers it. Levels reached during the tutorial
    /// aren't celebrated. If the daily greeting is still due, this waits for the next visit to the main screen.
    /// </summary>
    IEnumerator<Wait> CelebrateLevel()
    {
        const float untilSeen = 0.1f;
        var level = Level.LevelOfAllRounds;
        if (!Settings.Has(KnownLevelKey) || TutorialController.IsInTutorial)
            Settings.SetInt(KnownLevelKey, level);
        while (Settings.Int(KnownLevelKey) < level && CurrentGameScreen == GameScreen.MainScreen)
        {
            yield return Wait.Seconds(untilSeen);
            if (AppStartPanelsController.Instance is { IsGreetingDue: true })
                yield break;
            if (IsMainScreenFree)
                TellOfNewLevel();
        }
    }

    /// <summary>Opens the window that celebrates a new level. Returns false if there is no new level.</summary>
    public bool TellOfNewLevel()
    {
        var (known, level) = (Settings.Int(KnownLevelKey), Level.LevelOfAllRounds);
        if (known >= level)
            return false;
        Settings.SetInt(KnownLevelKey, level);
        UIFeedbackController.Instance?.Find<UILevelUpNation>().Open(isHonour: known / Balancing.Instance.MaxPlayerLevel < Level.PrestigeLevel);
        return true;
    }

    /// <summary>Called when the player continues from another machine's state, because that machine has already celebrated its levels.</summary>
    public static void SkipCelebration() => Settings.SetInt(KnownLevelKey, Level.LevelOfAllRounds);

    /// <summary>After the window about the player's new level, shows the leading hero's reward for it, if any.</summary>
    static void HandleOnLevelUpNationClosed()
    {
        if (HeroSkillController.HeroOfNewLevel != null)
            UIFeedbackController.Instance?.Show<UILevelUpHero>();
    }

    /// <summary>Whether nothing covers the main screen, and the player isn't joining a battle.</summary>
    public bool IsMainScreenFree => CurrentGameScreen == GameScreen.MainScreen && IsMenuFree;

    /// <summary>Like <see cref="IsMainScreenFree"/>, but for any menu screen.</summary>
    public bool IsMenuFree =>
        GameController.Instance is not { CurrentMatch: not GameController.MatchState.None }
        && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle }
        && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false };
}
