namespace Skirmora.Quillfen.Sound;

/// <summary>Plays the sounds for everything that happens in the menu and in a battle.</summary>
public sealed partial class AudioEventHandler : Component
{
    static Audio Audio => AudioLocator.GetAudio();

    protected override void Activated()
    {
        Hear(TutorialController.OnIntroArrowInitialized, () => Play(SoundId.ArrowDraw));
        Hear(TutorialController.OnIntroBombDropped, () => Play(SoundId.BombDrop));
        Hear(TutorialController.OnIntroBombReaction, () => Play(SoundId.VikingLoss02));
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(UIFeedbackController.OnFeedbackScreenOpened, HandleOnFeedbackScreenOpened);
        Hear(UIButtonIndicator.OnButtonIndicatorIncreased, HandleOnButtonIndicatorIncreased);
        Hear(UITabButton.OnTabButtonClicked, HandleOnTabButtonClicked);
        Hear(Control.OnUsed, HandleOnControlUsed);
        Hear(UIPotionSkillCard.OnPotionCardSelected, _ => Play(SoundId.Button));
        Hear(ScrollRectSnap.OnPotionSelect, () => Play(SoundId.Toc));
        Hear(CurrencyGold.OnPlayerGoldChanged, HandleOnPlayerGoldChanged);
        Hear(CurrencyGlobe.OnPlayerGlobesChanged, HandleOnPlayerGlobesChanged);
        Hear(CurrencyRuby.OnPlayerRubiesChanged, HandleOnPlayerRubiesChanged);

        Hear(TreasureRoomController.OnSkillCardSlotOpened, HandleOnSkillCardSlotOpened);
        Hear(TreasureRoomController.OnBonusItemWon, HandleOnBonusItemWon);
        Hear(UITreasureSlotBonusSkillCard.OnBonusItemProbabilityAnimationStarted, () => Play(SoundId.BonusProbabilityUp));
        Hear(UiTreasureRoom.OnSkillCardRewardAnimationsStarted, () => Play(SoundId.HeXZoomOut));
        Hear(SkillCardController.OnSkillCardSelectionStateChanged, HandleOnSkillCardSelectionStateChanged);
        Hear(UISkillCardMenu.OnSkillCardFlyingAnimationStarted, HandleOnSkillCardFlyingAnimationStarted);
        Hear(UISkillCard.OnGambleWon, () => Audio.PlayDelayedSound(SoundId.SkillGambleSpinWon, 0.2f));
        Hear(UIMatchResultRewards.OnScoreToGoldAnimationStart, HandleOnScoreToGoldAnimationStart);
        Hear(UIMatchResultRewards.OnMatchResultRewardAnimationFinish, PlayFlight);
        Hear(UIMatchResultRewards.OnLevelUpSkillCardRewardGained, PlayFlight);

        Hear(UIHeroSkillCard.OnHeroCardSelected, HandleOnHeroCardSelected);
        Hear(GuiHeroMenu.OnHeroSelected, hero => hero.PlayHeroSelectedSound());
        Hear(GuiHeroMenu.OnHeroSwitched, HandleOnHeroSwitched);
        Hear(UIHeroSkillSummonDetails.OnHeroSkillStarSelected, HandleOnHeroSkillStarSelected);
        Hear(UIHeroSkillSummonDetails.OnHeroSummoned, HandleOnHeroSummoned);

        Hear(LogoAnimationCanvas.OnMatchCountdownStarted, HandleOnMatchCountdownStarted);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnLeaderboardChanged, HandleOnLeaderboardChanged);
        Hear(GameController.OnCancelGame, HandleOnCancelGame);
        Hear(SwarmsController.OnEnemyArmyCollision, HandleOnEnemyArmyCollision);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(SwarmController.OnSwarmWinFight, HandleOnSwarmWinFight);
        Hear(SwarmController.OnSwarmLooseFight, HandleOnSwarmLooseFight);
        Hear(SwarmController.OnSwarmHitByDragon, HandleOnSwarmHitByDragon);
        Hear(SwarmController.OnSwarmHitBySword, HandleOnSwarmHitBySword);
        Hear(SwarmController.OnSwarmHitByTerrorGoat, HandleOnSwarmHitByTerrorGoat);
        Hear(SwarmGroupController.OnHeroSkillUsed, HandleOnHeroSkillUsed);
        Hear(ActiveHeroSkillPoisonCloud.OnHeroVoodooPoisonCloudDropped, HandleOnHeroVoodooPoisonCloudDropped);
        Hear(ActiveHeroSkillTeleport.OnHeroTeleport, HandleOnHeroTeleport);
        Hear(ActiveHeroSkillTeleport.OnZoomOutCameraForTeleporter, HandleOnZoomOutCameraForTeleporter);
        Hear(ActiveHeroSkillLightningStrike.OnHeroRangeAttackInitialized, HandleOnHeroRangeAttackInitialized);
        Hear(ActiveHeroSkillLightningStrike.OnHeroRangeAttackFired, HandleOnHeroRangeAttackFired);
        Hear(TerrorGoat.OnTerrorGoatStateChanged, HandleOnTerrorGoatStateChanged);
        Hear(TerrorGoat.OnTerrorGoatBombExplosionStarted, HandleOnTerrorGoatBombExplosionStarted);
        Hear(SwarmController.OnSwarmSplit, HandleOnSwarmSplit);
        Hear(ActiveSkillRangeAttack.OnRangeAttackInitialized, HandleOnRangeAttackInitialized);
        Hear(ActiveSkillRangeAttack.OnRangeAttackAborted, HandleOnRangeAttackAborted);
        Hear(ActiveSkillRangeAttack.OnRangeAttackFired, HandleOnRangeAttackFired);
        Hear(RangeAttackTargetZone.OnRangeAttackArrowsHitTargetArea, HandleOnRangeAttackArrowsHitTargetArea);
        Hear(BombImpactZone.OnBombExploded, HandleOnBombExploded);
        Hear(ActiveSkill.OnSkillUsed, HandleOnSkillUsed);
        Hear(SwarmController.OnSwarmPickedUpMercenaries, HandleOnSwarmPickedUpMercenaries);
        Hear(SwarmController.OnSwarmStrengthChanged, HandleOnSwarmStrengthChanged);
        Hear(SwarmController.OnSwarmLeveled, HandleOnSwarmLeveled);
        Hear(SwarmController.OnSwarmBecameHiddenByTrees, HandleOnSwarmBecameHiddenByTrees);
        Hear(BuffController.OnPotionBuffUsed, _ => Play(SoundId.Potion));
        Hear(SwarmController.OnPowerStarSwarm, HandleOnPowerStarSwarm);
        Hear(PowerUpManager.OnPowerUpUsed, HandleOnPowerUpUsed);
        Hear(ConquerObject.OnConquerAreaEntered, HandleOnConquerAreaEntered);
        Hear(ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Hear(CollectableGold.OnPlayerPickedUpGold, HandleOnPlayerPickedUpGold);
        Hear(TreasureSkillCard.OnTreasureEnabled, HandleOnTreasureSkillCardEnabled);
        Hear(UIInGameTopBarPanelHandler.OnInGameTopBarStateChanged, HandleOnInGameTopBarStateChanged);
        Hear(UILiveMissionAnnouncer.OnFlyingAnimationStart, HandleOnFlyingAnimationStart);
        Hear(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
        Hear(LiveMissionController.OnLiveMissionTimerTicked, HandleOnLiveMissionTimerTicked);
    }

    static void Play(SoundId sound) => Audio.PlaySound(sound);

    static void PlayOneOf(params ReadOnlySpan<SoundId> sounds) => Play(sounds[Dice.Effects.Int(0, sounds.Length)]);
}
