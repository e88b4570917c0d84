namespace Skirmora.UI;

// Announces new levels.
public sealed partial class MainUIController
{
    /// <summary>The last level that the player was congratulated on, plus all levels of earlier rounds.</summary>
    const string KnownLevelKey = "KnownLevel";

    /// <summary>
    /// Celebrates a new level, once, as soon as the player has seen all rewards and is back on the main screen. A player who starts at a high level
    /// already knows it. After a start, the gift of the day comes first, and this at the next visit.
    /// </summary>
    IEnumerator<Wait> CelebrateLevel()
    {
        const float untilSeen = 0.5f;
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

    /// <summary>Returns whether there was a level that the player didn't know about.</summary>
    public bool TellOfNewLevel()
    {
        var (known, level) = (Settings.Int(KnownLevelKey), Level.LevelOfAllRounds);
        if (known >= level)
            return false;
        Settings.SetInt(KnownLevelKey, level);
        UIFeedbackController.Instance?.Find<UILevelUpNation>().Open(isHonour: known / Balancing.Instance.MaxPlayerLevel < Level.PrestigeLevel);
        return true;
    }

    /// <summary>After the news for the army comes the news for the leading hero.</summary>
    static void HandleOnLevelUpNationClosed()
    {
        if (HeroSkillController.HeroOfNewLevel != null)
            UIFeedbackController.Instance?.Show<UILevelUpHero>();
    }

    /// <summary>Whether nothing covers the main screen, and the player isn't on the way into a battle.</summary>
    public bool IsMainScreenFree => CurrentGameScreen == GameScreen.MainScreen && IsMenuFree;

    /// <summary>The same for any open screen.</summary>
    public bool IsMenuFree =>
        GameController.Instance is not { CurrentMatch: not GameController.MatchState.None }
        && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle }
        && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false };
}
