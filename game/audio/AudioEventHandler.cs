namespace Skirmora.Quillfen.Sound;

/// <summary>Makes heard what happens in the menu and in a battle.</summary>
public sealed partial class AudioEventHandler : Component
{
    static Audio Audio => AudioLocator.GetAudio();

    protected override void Activated()
    {
        SaveController.OnSaveGameLoaded += HandleOnSaveGameLoaded;
        MainUIController.OnGameScreenChanged += HandleOnGameScreenChanged;
        UIFeedbackController.OnFeedbackScreenOpened += HandleOnFeedbackScreenOpened;
        CurrencyGold.OnPlayerGoldChanged += HandleOnPlayerGoldChanged;
        CurrencyGlobe.OnPlayerGlobesChanged += HandleOnPlayerGlobesChanged;
        CurrencyRuby.OnPlayerRubiesChanged += HandleOnPlayerRubiesChanged;

        LogoAnimationCanvas.OnMatchCountdownStarted += HandleOnMatchCountdownStarted;
        LogoAnimationCanvas.OnMatchCountdownEnded += HandleOnMatchCountdownEnded;
        LeaderboardController.OnLeaderboardChanged += HandleOnLeaderboardChanged;
        GameController.OnCancelGame += HandleOnCancelGame;
        SwarmsController.OnEnemyArmyCollision += HandleOnEnemyArmyCollision;
        SwarmGroupController.OnPlayerKilled += HandleOnPlayerKilled;
        SwarmController.OnSwarmWinFight += HandleOnSwarmWinFight;
        SwarmController.OnSwarmLooseFight += HandleOnSwarmLooseFight;
        SwarmController.OnSwarmHitByDragon += HandleOnSwarmHitByDragon;
        SwarmController.OnSwarmHitBySword += HandleOnSwarmHitBySword;
        SwarmController.OnSwarmHitByTerrorGoat += HandleOnSwarmHitByTerrorGoat;
        SwarmController.OnSwarmSplit += HandleOnSwarmSplit;
        SwarmController.OnSwarmPickedUpMercenaries += HandleOnSwarmPickedUpMercenaries;
        SwarmController.OnSwarmStrengthChanged += HandleOnSwarmStrengthChanged;
        SwarmController.OnSwarmLeveled += HandleOnSwarmLeveled;
        SwarmController.OnSwarmBecameHiddenByTrees += HandleOnSwarmBecameHiddenByTrees;
        SwarmController.OnPowerStarSwarm += HandleOnPowerStarSwarm;
    }

    protected override void Deactivated()
    {
        SaveController.OnSaveGameLoaded -= HandleOnSaveGameLoaded;
        MainUIController.OnGameScreenChanged -= HandleOnGameScreenChanged;
        UIFeedbackController.OnFeedbackScreenOpened -= HandleOnFeedbackScreenOpened;
        CurrencyGold.OnPlayerGoldChanged -= HandleOnPlayerGoldChanged;
        CurrencyGlobe.OnPlayerGlobesChanged -= HandleOnPlayerGlobesChanged;
        CurrencyRuby.OnPlayerRubiesChanged -= HandleOnPlayerRubiesChanged;

        LogoAnimationCanvas.OnMatchCountdownStarted -= HandleOnMatchCountdownStarted;
        LogoAnimationCanvas.OnMatchCountdownEnded -= HandleOnMatchCountdownEnded;
        LeaderboardController.OnLeaderboardChanged -= HandleOnLeaderboardChanged;
        GameController.OnCancelGame -= HandleOnCancelGame;
        SwarmsController.OnEnemyArmyCollision -= HandleOnEnemyArmyCollision;
        SwarmGroupController.OnPlayerKilled -= HandleOnPlayerKilled;
        SwarmController.OnSwarmWinFight -= HandleOnSwarmWinFight;
        SwarmController.OnSwarmLooseFight -= HandleOnSwarmLooseFight;
        SwarmController.OnSwarmHitByDragon -= HandleOnSwarmHitByDragon;
        SwarmController.OnSwarmHitBySword -= HandleOnSwarmHitBySword;
        SwarmController.OnSwarmHitByTerrorGoat -= HandleOnSwarmHitByTerrorGoat;
        SwarmController.OnSwarmSplit -= HandleOnSwarmSplit;
        SwarmController.OnSwarmPickedUpMercenaries -= HandleOnSwarmPickedUpMercenaries;
        SwarmController.OnSwarmStrengthChanged -= HandleOnSwarmStrengthChanged;
        SwarmController.OnSwarmLeveled -= HandleOnSwarmLeveled;
        SwarmController.OnSwarmBecameHiddenByTrees -= HandleOnSwarmBecameHiddenByTrees;
        SwarmController.OnPowerStarSwarm -= HandleOnPowerStarSwarm;
    }

    static void Play(SoundId sound) => Audio.PlaySound(sound);

    static void PlayOneOf(params ReadOnlySpan<SoundId> sounds) => Play(sounds[Dice.Effects.Int(0, sounds.Length)]);
}
