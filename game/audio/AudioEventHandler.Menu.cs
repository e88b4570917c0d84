namespace Skirmora.Quillfen.Sound;

// Sounds of the screens and the purses.
public sealed partial class AudioEventHandler
{
    /// <summary>While false, changes to the purses come from loading, not from spending.</summary>
    bool isSaveGameLoaded;

    void HandleOnSaveGameLoaded() => isSaveGameLoaded = true;

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        switch (screen)
        {
            case GameScreen.MainScreen:
                Audio.PlaySound(SoundId.VikingTap01, 0.39f);
                break;
            case GameScreen.Upgrades when MainUIController.Instance is not { PreviousGameScreen: GameScreen.Battle }:
                Audio.PlayDelayedSound(SoundId.WelcomeUpgradeScreen, 0.5f);
                break;
            case GameScreen.Shop:
                Play(SoundId.UIShop);
                break;
            case GameScreen.Options:
                Play(SoundId.UISettings);
                break;
            case GameScreen.Tavern:
                Play(SoundId.UITavern);
                break;
            case GameScreen.Battle:
                aPlayerIsCloseToVictory = false;
                break;
        }
    }

    void HandleOnHeroCardSelected(int heroId) => Player.Instance?.GetNationHeroByID(heroId)?.PlayHeroSelectedSound();
    void HandleOnHeroSwitched(Hero hero) => hero.PlayHeroEquiptSound();
    void HandleOnHeroSkillStarSelected(int heroId, int star) => Play(SoundId.Tap01);
    void HandleOnHeroSummoned(int heroId) => Player.Instance?.GetNationHeroByID(heroId)?.PlayHeroEquiptSound();

    void HandleOnTabButtonClicked() => Play(SoundId.Tap01);
    void HandleOnControlUsed(Control control) => Play(SoundId.Button);
    void HandleOnFeedbackScreenOpened() => Play(SoundId.PanelAppear);
    void HandleOnButtonIndicatorIncreased() => Play(SoundId.EquipSkill);

    void HandleOnPlayerGoldChanged(int gold, bool increase)
    {
        // In the treasure room a bought card turns over at the same moment, so the coins are heard a little later.
        var isCardBought = MainUIController.Instance is { CurrentGameScreen: GameScreen.TreasureChamber }
            && UIFeedbackController.Instance is not { CurrentFeedbackScreen: FeedbackScreen.ExchangeGlobes };
        PlaySpending(SoundId.PayCoins, increase, isCardBought ? 0.35f : 0);
    }

    void HandleOnPlayerGlobesChanged(int globes, bool increase) => PlaySpending(SoundId.PayCoins, increase);
    void HandleOnPlayerRubiesChanged(int rubies, bool increase) => PlaySpending(SoundId.PayRubies, increase);

    void PlaySpending(SoundId sound, bool increase, float delay = 0)
    {
        if (!increase && isSaveGameLoaded)
            Audio.PlayDelayedSound(sound, delay);
    }
}
