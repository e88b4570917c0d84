using ConquerType = Skirmora.ConquerObjects.ConquerObject.Type;
using PanelAnimationState = Skirmora.UI.UIInGameTopBarPanelHandler.PanelAnimationState;
using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>The sounds that the game's events play. In these tests, nothing else reacts to the events.</summary>
public sealed class AudioEventHandlerTests : BattleTest
{
    const string Hit = "HitSkull|HitSound1|HitSound2|HitSound3";
    static readonly Vector3 Near = Vector3.Zero, Far = new(5000, 0, 0);

    readonly Ear ear = new();
    readonly List<string> wrong = [];

    public AudioEventHandlerTests()
    {
        LookAtTheField();
        Scenes.Current.Add(new Canvas { Children = { new Element { Components = { new SwarmIndicatorController() } } } });
        Add(new Player()).LoadHeroes(null);
        Add(new AudioEventHandler());
        Add(new DynamicMusicController());
        AudioLocator.Provide(Add(ear));
    }

    static int Own => Multiplayer.Client.LocalPlayer.Actor;
    static int Other => Own + 1;

    /// <summary>Raises an event and checks the sounds it plays. A bar separates alternatives.</summary>
    void Check(Action raise, string expected, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(raise))] string what = "")
    {
        raise();
        var heard = ear.Tell();
        var sounds = heard.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var choices = expected.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (sounds.Length != choices.Length || !choices.All(choice => choice.Split('|').Any(sounds.Contains)))
            wrong.Add($"{what}: '{heard}' in place of '{expected}'");
    }

    [Fact]
    public void WhatConcernsTheOwnArmyIsHeard()
    {
        Check(() => ActiveSkillRangeAttack.OnRangeAttackInitialized.Raise(Own, true, true), "ArrowDraw");
        Check(() => ActiveSkillRangeAttack.OnRangeAttackInitialized.Raise(Other, false, true), "");
        Check(() => ActiveSkillRangeAttack.OnRangeAttackAborted.Raise(Own, true, true), "ArrowCancel");
        Check(() => ActiveSkillRangeAttack.OnRangeAttackAborted.Raise(Other, false, true), "");
        Check(() => CollectableGold.OnPlayerPickedUpGold.Raise(Own, 5, Near, true), "PickupCoin1");
        Check(() => CollectableGold.OnPlayerPickedUpGold.Raise(Other, 5, Near, false), "");
        Check(() => SwarmController.OnSwarmPickedUpMercenaries.Raise(Own, Near), "PickupSoldier");
        Check(() => SwarmController.OnSwarmPickedUpMercenaries.Raise(Other, Near), "");
        Check(() => SwarmController.OnSwarmStrengthChanged.Raise(Own, true, 2), "VikingStrength");
        Check(() => SwarmController.OnSwarmStrengthChanged.Raise(Own, false, 1), "");
        Check(() => SwarmController.OnSwarmStrengthChanged.Raise(Other, true, 2), "");
        Check(() => SwarmController.OnSwarmLeveled.Raise(Own, true), "XPReward");
        Check(() => SwarmController.OnSwarmLeveled.Raise(Own, false), "");
        Check(() => SwarmGroupController.OnPlayerKilled.Raise(Own, Other, true, default), "VikingDeath");
        Check(() => SwarmGroupController.OnPlayerKilled.Raise(Other, Own, true, default), "VikingKill");
        Check(() => SwarmGroupController.OnPlayerKilled.Raise(Other, Other + 1, true, default), "");
        Check(() => SwarmController.OnSwarmWinFight.Raise(Own), $"{Hit} VikingCheer01|VikingCheer02");
        Check(() => SwarmController.OnSwarmWinFight.Raise(Other), "");
        Check(() => SwarmController.OnSwarmLooseFight.Raise(Own), "VikingLoss01|VikingLoss02");
        Check(() => SwarmController.OnSwarmLooseFight.Raise(Other), "");
        Check(() => SwarmController.OnSwarmHitByDragon.Raise(Own), "HitSkull");
        Check(() => SwarmController.OnSwarmHitByDragon.Raise(Other), "");
        Check(() => SwarmController.OnSwarmHitBySword.Raise(Own), "HitSkull");
        Check(() => SwarmController.OnSwarmHitBySword.Raise(Other), "");
        Check(() => SwarmController.OnSwarmHitByTerrorGoat.Raise(Own, Other), "HitSkull");
        Check(() => SwarmController.OnSwarmHitByTerrorGoat.Raise(Other, Own), "HitSkull");
        Check(() => SwarmController.OnSwarmHitByTerrorGoat.Raise(Other, Other + 1), "");
        Check(() => ActiveSkill.OnSkillUsed.Raise(Own, ActiveSkillType.Sword), "Swoosh");
        Check(() => ActiveSkill.OnSkillUsed.Raise(Other, ActiveSkillType.Sword), "");
        Check(() => ActiveHeroSkillPoisonCloud.OnHeroVoodooPoisonCloudDropped.Raise(Own), "HeroVoodooMusic HeroVoodooSpell1|HeroVoodooSpell2|HeroVoodooSpell3");
        Check(() => ActiveHeroSkillPoisonCloud.OnHeroVoodooPoisonCloudDropped.Raise(Other), "");
        Check(() => ActiveHeroSkillTeleport.OnHeroTeleport.Raise(Own, false), "HeroTeleporterDisappear");
        Check(() => ActiveHeroSkillTeleport.OnHeroTeleport.Raise(Own, true), "HeroTeleporterAppear1|HeroTeleporterAppear2|HeroTeleporterAppear3");
        Check(() => ActiveHeroSkillTeleport.OnHeroTeleport.Raise(Other, true), "");
        // In the tutorial, other armies are heard, too.
        Add(new GameState());
        Add(new TutorialController()).CurrentTutorialStep = 1;
        Check(() => ActiveHeroSkillTeleport.OnHeroTeleport.Raise(Other, false), "HeroTeleporterDisappear");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void WhatIsSeenIsHeard()
    {
        Check(() => ActiveSkillRangeAttack.OnRangeAttackFired.Raise(Near, Other, false, false), "ArrowShot");
        Check(() => ActiveSkillRangeAttack.OnRangeAttackFired.Raise(Far, Own, true, true), "");
        Check(() => RangeAttackTargetZone.OnRangeAttackArrowsHitTargetArea.Raise(Other, Near), "ArrowHit");
        Check(() => RangeAttackTargetZone.OnRangeAttackArrowsHitTargetArea.Raise(Own, Far), "ArrowHit");
        Check(() => RangeAttackTargetZone.OnRangeAttackArrowsHitTargetArea.Raise(Other, Far), "");
        Check(() => BombImpactZone.OnBombExploded.Raise(Other, Near), "BombXplosion");
        Check(() => BombImpactZone.OnBombExploded.Raise(Own, Far), "BombXplosion");
        Check(() => BombImpactZone.OnBombExploded.Raise(Other, Far), "");
        Check(() => PowerUpManager.OnPowerUpUsed.Raise(null!, PowerUpType.Bomb, Near), "BombDrop");
        Check(() => PowerUpManager.OnPowerUpUsed.Raise(null!, PowerUpType.BoidMagnet, Near), "BattleHornCrowd");
        Check(() => PowerUpManager.OnPowerUpUsed.Raise(null!, PowerUpType.Bomb, Far), "");
        Check(() => SwarmsController.OnEnemyArmyCollision.Raise(null!, null!, Near), Hit);
        Check(() => SwarmsController.OnEnemyArmyCollision.Raise(null!, null!, Far), "");
        Check(() => SwarmGroupController.OnHeroSkillUsed.Raise((int)Hero.HeroIds.Vikings_Bjoern, Near), "HeroBjornSkill");
        Check(() => SwarmGroupController.OnHeroSkillUsed.Raise((int)Hero.HeroIds.Vikings_Bjoern, Far), "");
        Check(() => SwarmGroupController.OnHeroSkillUsed.Raise((int)Hero.HeroIds.Vikings_TerrorGoat, Near), "");
        Check(() => ActiveHeroSkillLightningStrike.OnHeroRangeAttackInitialized.Raise(Near, false, false), "MjolnarActivated");
        Check(() => ActiveHeroSkillLightningStrike.OnHeroRangeAttackInitialized.Raise(Far, true, true), "");
        Check(() => ActiveHeroSkillLightningStrike.OnHeroRangeAttackFired.Raise(Near, Other, false, false), "MjolnarLightning");
        Check(() => ActiveHeroSkillLightningStrike.OnHeroRangeAttackFired.Raise(Far, Own, true, true), "");
        Check(() => ConquerObject.OnObjectSuccessfulConquered.Raise(Own, ConquerType.MercenaryCamp, Near, 1), "MercenaryCamp ObjectiveWon");
        Check(() => ConquerObject.OnObjectSuccessfulConquered.Raise(Own, ConquerType.Treasure, Near, 1), "ObjectiveWon TreasureChest");
        Check(() => ConquerObject.OnObjectSuccessfulConquered.Raise(Own, ConquerType.PowerUp, Near, 1), "ObjectiveWon TakePotion");
        Check(() => ConquerObject.OnObjectSuccessfulConquered.Raise(Own, ConquerType.TreasureSkill, Near, 1), "EnergyGain");
        Check(() => ConquerObject.OnObjectSuccessfulConquered.Raise(Other, ConquerType.Treasure, Near, 1), "");
        Check(() => TreasureSkillCard.OnTreasureEnabled.Raise(true, Far), "Horn3");
        Check(() => TreasureSkillCard.OnTreasureEnabled.Raise(false, Near), "");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void WhatHappensInABattleIsHeard()
    {
        Check(() => LogoAnimationCanvas.OnMatchCountdownStarted.Raise(), "BattleCountdown");
        Check(() => LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false), "BattleStart");
        Check(() => ConquerObject.OnConquerAreaEntered.Raise(Other, ConquerType.Treasure, Near), "");
        Check(() => ConquerObject.OnConquerAreaEntered.Raise(Own, ConquerType.Treasure, Near), "Horn1");
        Check(() => ConquerObject.OnConquerAreaEntered.Raise(Own, ConquerType.Treasure, Near), ""); // the horn doesn't sound again for 10 s
        Check(() => ActiveHeroSkillTeleport.OnZoomOutCameraForTeleporter.Raise(2), "HeroTeleporterZoomOut");
        Check(() => ActiveSkill.OnSkillUsed.Raise(Own, ActiveSkillType.Dragon), "DragonFire");
        Check(() => ScrollRectSnap.OnPotionSelect.Raise(), "Toc");
        Check(() => BuffController.OnPotionBuffUsed.Raise(1), "Potion");
        Check(() => UIInGameTopBarPanelHandler.OnInGameTopBarStateChanged.Raise(PanelAnimationState.AnnouncerMoveIn), "Swoosh");
        Check(() => UILiveMissionAnnouncer.OnFlyingAnimationStart.Raise(), "EnergyGain");
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(10), false), "Countdown");
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(70), false), "");
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.Zero, true), "CheeringCrowd+1*2");
        Check(() => TutorialController.OnIntroArrowInitialized.Raise(), "ArrowDraw");
        Check(() => TutorialController.OnIntroBombDropped.Raise(), "BombDrop");
        Check(() => TutorialController.OnIntroBombReaction.Raise(), "VikingLoss02");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void NobodyCountsDownToAContestThatTheRoundHasNoTimeFor()
    {
        Tuning.RoundTimeInSeconds = 15;
        Add(new TimeController());
        ear.Tell();
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(10), true), "");
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.Zero, true), "");
        Check(() => LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(10), false), "Countdown");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void OwnArmiesAreHeardSplittingAndHiding()
    {
        var (own, other) = (Place(10, Vector2.Zero, isPlayers: true), Place(10, new(60, 0)));
        ear.Tell();
        Check(() => SwarmController.OnSwarmSplit.Raise(own, 1), "VikingSplit");
        Check(() => SwarmController.OnSwarmSplit.Raise(other, 1), "");
        const int times = 200;
        var heard = 0;
        for (var i = 0; i < times; i++)
        {
            SwarmController.OnSwarmBecameHiddenByTrees.Raise(Own, Near);
            heard += ear.Tell() is "Trees1" or "Trees2" ? 1 : 0;
            Check(() => SwarmController.OnSwarmBecameHiddenByTrees.Raise(Other, Near), "");
        }
        Assert.InRange((float)heard / times, 0.2f, 0.5f);
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void MenusAndRewardsAreHeard()
    {
        var bjorn = Player.Instance!.CurrentNation!.Heroes[(int)Hero.HeroIds.Vikings_Bjoern];
        Check(() => CurrencyGold.OnPlayerGoldChanged.Raise(5, false), ""); // the gold was loaded, not spent
        Check(() => SaveController.OnSaveGameLoaded.Raise(), "");
        Check(() => CurrencyGold.OnPlayerGoldChanged.Raise(5, false), "PayCoins");
        Check(() => CurrencyGold.OnPlayerGoldChanged.Raise(5, true), "");
        Check(() => CurrencyGlobe.OnPlayerGlobesChanged.Raise(5, false), "PayCoins");
        Check(() => CurrencyRuby.OnPlayerRubiesChanged.Raise(5, false), "PayRubies");
        Check(() => UITabButton.OnTabButtonClicked.Raise(), "Tap01");
        Check(() => UIFeedbackController.OnFeedbackScreenOpened.Raise(), "PanelAppear");
        Check(() => UIButtonIndicator.OnButtonIndicatorIncreased.Raise(), "EquipSkill");
        Check(() => GuiHeroMenu.OnHeroSelected.Raise(bjorn), "HeroBjornSelect");
        Check(() => GuiHeroMenu.OnHeroSwitched.Raise(bjorn), "HeroBjornEquip");
        Check(() => UIHeroSkillCard.OnHeroCardSelected.Raise(bjorn.Id), "HeroBjornSelect");
        Check(() => UIHeroSkillCard.OnHeroCardSelected.Raise(-1), "");
        Check(() => UIHeroSkillSummonDetails.OnHeroSkillStarSelected.Raise(bjorn.Id, 2), "Tap01");
        Check(() => UIHeroSkillSummonDetails.OnHeroSummoned.Raise(bjorn.Id), "HeroBjornEquip");
        Check(() => UIPotionSkillCard.OnPotionCardSelected.Raise(null!), "Button");
        Check(() => UISkillCardMenu.OnSkillCardFlyingAnimationStarted.Raise(), "Swoosh Drums+0.7");
        Check(() => UISkillCard.OnGambleWon.Raise(), "SkillGambleSpinWon+0.2");
        Check(() => TreasureRoomController.OnSkillCardSlotOpened.Raise(new(1), true), "CardFlip Drums+0.65*0.5");
        Check(() => TreasureRoomController.OnBonusItemWon.Raise(null!), "SkillGambleSpinWon+1.5 VikingKill+1.7");
        Check(() => UITreasureSlotBonusSkillCard.OnBonusItemProbabilityAnimationStarted.Raise(), "BonusProbabilityUp");
        Check(() => UiTreasureRoom.OnSkillCardRewardAnimationsStarted.Raise(), "HeXZoomOut");
        Check(() => UIMatchResultRewards.OnScoreToGoldAnimationStart.Raise(false, 1), "ScoreToGold");
        Check(() => UIMatchResultRewards.OnScoreToGoldAnimationStart.Raise(true, 1), "ScoreToGold Drums+1 SkillGambleSpinWon+1*0.2 CardFlip+1.2 UpgradeUnlocked+1.5 VikingCheer01+1.8");
        Check(() => UIMatchResultRewards.OnMatchResultRewardAnimationFinish.Raise(Near), "HeXZoomOut EquipSkill+0.9");
        Check(() => UIMatchResultRewards.OnLevelUpSkillCardRewardGained.Raise(null!, Near), "HeXZoomOut EquipSkill+0.9");
        foreach (var (screen, sounds) in new[]
        {
            (GameScreen.Shop, "UIShop ~ShopMusic"), (GameScreen.Options, "UISettings"), (GameScreen.Tavern, "UITavern"), (GameScreen.Clan, ""),
            (GameScreen.Upgrades, "WelcomeUpgradeScreen+0.5 ~MainMenuMusic"), (GameScreen.MainScreen, "VikingTap01*0.39 ~MainTheme"),
            (GameScreen.TreasureChamber, "~MainMenuMusic"),
        })
            Check(() => MainUIController.OnGameScreenChanged.Raise(screen), sounds, $"{screen}");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void SpecialMomentsHaveTheirMusic()
    {
        var swarm = Place(10, Vector2.Zero, isPlayers: true);
        MainUIController.OnGameScreenChanged.Raise(GameScreen.Battle);
        ear.Tell();
        Check(() => SwarmController.OnPowerStarSwarm.Raise(swarm, true), "~PowerStar");
        Check(() => TerrorGoat.OnTerrorGoatStateChanged.Raise(null!, Other, true), "");
        Check(() => TerrorGoat.OnTerrorGoatStateChanged.Raise(null!, Own, true), "HeroTerrorGoatActivated1|HeroTerrorGoatActivated2");
        Check(() => Pass(1.2), "~HeroTerrorGoatMusic");
        Check(() => TerrorGoat.OnTerrorGoatBombExplosionStarted.Raise(Other, Far), "");
        Check(() => TerrorGoat.OnTerrorGoatBombExplosionStarted.Raise(Own, Far), "BombXplosion ~BattleTheme02");
        // A goat that vanishes at once has no music.
        Check(() => TerrorGoat.OnTerrorGoatStateChanged.Raise(null!, Own, true), "HeroTerrorGoatActivated1|HeroTerrorGoatActivated2");
        Check(() => TerrorGoat.OnTerrorGoatStateChanged.Raise(null!, Own, false), "");
        Check(() => Pass(1.2), "");

        var row = new PlayerScore(0, 0, 0, 0, Own, false);
        var scores = new Dictionary<RoomPlayer, PlayerScore> { [Multiplayer.Client.LocalPlayer] = row };
        Check(() => LeaderboardController.OnLeaderboardChanged.Raise(scores), "");
        scores[Multiplayer.Client.LocalPlayer] = row with { Score = (uint)Tuning.PointsNeededToWinRound / 2 };
        Check(() => LeaderboardController.OnLeaderboardChanged.Raise(scores), "~BattleTheme02");
        Check(() => LeaderboardController.OnLeaderboardChanged.Raise(scores), "");
        Check(() => LiveMissionController.OnLiveMissionStarted.Raise(new()), "VikingHornHit ~BattleTheme01");
        Check(() => LiveMissionController.OnLiveMissionFinished.Raise("", -1), "VikingHornHit ~BattleTheme02");
        Check(() => GameController.OnCancelGame.Raise(true, true), "~MainMenuMusic");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }
}
