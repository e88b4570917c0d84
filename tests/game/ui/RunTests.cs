using System.Reflection;
using State = Skirmora.UI.LogoAnimationCanvas.LogoAnimationState;

namespace Skirmora.Tests;

/// <summary>Whole runs from the start screen into a battle and back.</summary>
public sealed class RunTests : PlayerTest
{
    public RunTests()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Start(6);
        Pass(5);
    }

    static MainUIController Menu => MainUIController.Instance!;
    static LogoAnimationCanvas Cover => LogoAnimationCanvas.Instance!;
    static GUIController Battle => GUIController.Instance!;

    internal static void Until(Func<bool> isSo, string what)
    {
        for (var end = Time.Now + 30; Time.Now < end && !isSo();)
            App.Frame();
        Assert.True(isSo(), $"{what}: {Menu.CurrentGameScreen}, {Cover.CurrentLogoAnimationState}");
    }

    internal static void EnterBattle()
    {
        Menu.CheckAndStartBattle();
        AwaitBattle();
    }

    internal static void AwaitBattle()
    {
        Until(() => Cover.CurrentLogoAnimationState == State.Countdown, "There is no countdown");
        Until(() => Menu.CurrentGameScreen == GameScreen.Battle && Cover.CurrentLogoAnimationState == State.Idle, "There is no battle");
        Pass(1.5);
        Assert.True(Battle.PanelGameUI is { IsOn: true });
        Assert.False(Menu.PanelMainScreen.IsOn);
    }

    /// <summary>Presses the button below the result, leaves the treasure room, and checks that everything is as it was at the start.</summary>
    internal static void GoOnFromResult(string? title = null)
    {
        Until(() => UIFeedbackController.Instance!.CurrentFeedbackScreen == FeedbackScreen.ScoreReward && Cover.CurrentLogoAnimationState == State.Idle, "There is no result");
        var result = UIFeedbackController.Instance!.Find<UIMatchResultRewards>();
        if (title != null)
            Assert.Equal(Texts.Get(title), result.Element.GetInChildren<Panel>()!.Title.Text);
        // The first press skips the count-up animation.
        for (var press = 0; press < 2; press++)
            result.Element.GetInChildren<TextButton>()!.OnClick!();
        Assert.False(result.IsOn);
        Pass(1);
        Assert.Equal(GameScreen.TreasureChamber, Menu.CurrentGameScreen);
        PressBack();
        AssertAtStart();
    }

    /// <summary>Closes the windows about a new level and about what it unlocks for the hero, and any offer to get back a hero who has left.</summary>
    internal static void ReadNewsOfLevel()
    {
        var panels = UIFeedbackController.Instance!;
        // The offer to get back a hero may come first.
        panels.Find<UISpecialOfferAnouncer>().ActionClose();
        Pass(1);
        panels.Find<UILevelUpNation>().ActionClose();
        Pass(1);
        if (panels.Find<UILevelUpHero>() is { IsOn: true } news)
            news.ActionClose();
        if (panels.Find<UISpecialOfferAnouncer>() is { IsOn: true } offer)
            offer.ActionClose();
    }

    [Fact]
    public void FromABattleThePlayerGoesThroughTheTreasuresIntoTheNext()
    {
        EnterBattle();
        for (var round = 0; round < 2; round++)
        {
            var player = Multiplayer.Client.Room.Local;
            LeaderboardController.Instance!.AddScoreToPlayer(player.Actor, player.UserId, 2400, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);
            Until(() => UIFeedbackController.Instance!.CurrentFeedbackScreen == FeedbackScreen.ScoreReward, "There is no result");
            Pass(12);
            Press(UIFeedbackController.Instance!.Element, "Button.Continue");
            Assert.False(UIFeedbackController.Instance.IsAnyFeedbackScreenOpen);

            // Opens the new player's chest in the first round, and in the second the card that costs gold, not the one for watching a video. Each
            // time, the game first offers double cards, and the player declines.
            var card = Seen<UITreasureSlotSkillCard>(Menu.Element).First(card => !TreasureRoomController.SkillCardSlotStates[card.SkillSlotId].IsVideoCard);
            Click(card.Element);
            Press(UIFeedbackController.Instance.Element, "CardMode.Single");
            Assert.Equal(TreasureChestState.Opened, TreasureRoomController.SkillCardSlotStates[card.SkillSlotId].State);
            Pass(4);
            Assert.False(UpgradesInputBlocker.IsBlocking);
            Press(Menu.Element, "Button.Battle");
            AwaitBattle();
        }
    }

    internal static void Press(SceneObject place, string key) => Click(Seen<TextButton>(place).First(button => button.Caption.Text == Texts.Get(key)));

    static void AssertAtStart()
    {
        Until(() => Menu.PanelMainScreen.IsOn && Cover.CurrentLogoAnimationState == State.Idle, "There is no way back");
        Pass(3);
        ReadNewsOfLevel();
        Assert.True(Menu.PanelMainScreen.IsOn);
        Assert.Equal((GameScreen.MainScreen, State.Idle), (Menu.CurrentGameScreen, Cover.CurrentLogoAnimationState));
        Assert.True(Battle.PanelGameUI == null && SwarmsController.Instance == null);
        Assert.False(Multiplayer.Client.Room.IsJoined || Scenes.IsLoaded("GameUI_Scene") || Menu.WaitingSpinner.IsActive);
        Assert.False(UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen);
        Assert.Equal(FeedbackScreen.None, UIFeedbackController.Instance.CurrentFeedbackScreen);
    }

    [Fact]
    public void WhatHasEndedListensToNothing()
    {
        EnterBattle();
        App.Restart();
        Assert.Equal([],
            from type in typeof(Player).Assembly.GetTypes()
            from happening in type.GetEvents(BindingFlags.Static | BindingFlags.Public)
            let field = type.GetField(happening.Name, BindingFlags.Static | BindingFlags.NonPublic)
            from listener in (field?.GetValue(null) as Delegate)?.GetInvocationList() ?? []
            select $"{listener.Method.DeclaringType!.Name} still listens to {type.Name}.{happening.Name}");
    }

    [Fact]
    public void EachBattleIsPaidOnceAndLeadsBackToTheStartScreen()
    {
        for (var round = 0; round < 2; round++)
        {
            EnterBattle();
            var (gold, xp) = (CurrencyGold.Gold, Level.CurrentXp);
            // In the second battle, the round ends while the player is still being asked whether to leave.
            if (round == 1)
                Battle.ShowLeaveGame();
            var player = Multiplayer.Client.Room.Local;
            LeaderboardController.Instance!.AddScoreToPlayer(
                player.Actor, player.UserId, 2400, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);
            Until(() => Cover.CurrentLogoAnimationState == State.EndLoading, "The round doesn't end");
            GoOnFromResult();
            Assert.Equal(gold + 1200, CurrencyGold.Gold);
            Assert.True(Level.CurrentXp >= xp + 240 || Level.PlayerLevel > 6);

            Menu.OpenScreen(GameScreen.Upgrades);
            Pass(1);
            Menu.OpenScreen(GameScreen.MainScreen);
            Pass(1);
            Assert.Equal(gold + 1200, CurrencyGold.Gold);
        }
    }

    [Theory]
    [InlineData("leave")]
    [InlineData("lose the connection")]
    [InlineData("sleep")]
    [InlineData("sleep without connection")]
    public void EveryWayOutOfABattleLeadsBackToTheStartScreen(string way)
    {
        for (var round = 0; round < 2; round++)
        {
            EnterBattle();
            var panels = UIFeedbackController.Instance!;
            if (way == "leave")
            {
                PressBack();
                Assert.True(panels.Find<UILeaveLiveGame>().IsOn && !Battle.PanelGameUI!.IsOn);
                PressBack();
                Assert.True(!panels.Find<UILeaveLiveGame>().IsOn && Battle.PanelGameUI!.IsOn);

                Battle.ShowLeaveGame();
                panels.Find<UILeaveLiveGame>().ActionLeaveGame();
            }
            else if (way.StartsWith("sleep"))
            {
                if (way == "sleep without connection")
                    Battle.ShowLostConnectionUI();
                App.Pause();
                App.Resume();
            }
            else
            {
                Battle.ShowLostConnectionUI();
                Pass(0.5);
                panels.Find<UIConnectionLost>().ActionLeaveBattle();
            }
            GoOnFromResult(way switch { "leave" => "Result.Left", "sleep" => "Result.Interrupted", _ => null });
        }
    }

    [Fact]
    public void WhoThinksOfLeavingSeesThePointsThatComeMeanwhile()
    {
        EnterBattle();
        Battle.ShowLeaveGame();
        GameController.Instance!.GamePoints = 640;
        Assert.Contains("640/", ((Label)UIFeedbackController.Instance!.Find<UILeaveLiveGame>().Element.GetInChildren<GuiLeaveGame>()!.Element).Text);
    }

    [Fact]
    public void AnArmyThatFallsWhileThePlayerThinksOfLeavingComesBack()
    {
        EnterBattle();
        Battle.ShowLeaveGame();
        var army = SwarmGroupController.Instance!;
        army.DeactivateSwarm(army.GetSwarms()[0], false, SwarmController.HitByType.None, false);
        Pass(4);
        UIFeedbackController.Instance!.Find<UILeaveLiveGame>().ActionClose();
        Assert.True(Battle.IsKillScreenActive);

        Battle.StartRespawn();
        Pass(1);
        Assert.True(army.IsAlive() && Battle.PanelGameUI!.IsOn);
    }

    [Fact]
    public void ThePlayerHearsTheResultOnceAlsoWhenTheArmyComesBackAsTheRoundEnds()
    {
        EnterBattle();
        Battle.ActionRespawn();
        LeaderboardController.Instance!.TimeIsUp();
        Pass(0.5);
        Assert.Single(Sounds.Voices, voice => voice.Clip == AudioLocator.GetAudio().GetAudioClip(SoundId.Victory));
        GoOnFromResult();
    }

    [Fact]
    public void ABrokenConnectionIsToldAndABattleThatIsGoneMeanwhileIsPaid()
    {
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("eu", server.Cable.Connect)];
        Until(() => Multiplayer.Client.IsReady && !Multiplayer.Client.IsOffline, "There is no server");
        EnterBattle();
        var (gold, matches) = (CurrencyGold.Gold, PlayerStats.Instance!.BattleCount);
        var player = Multiplayer.Client.Room.Local;
        LeaderboardController.Instance!.AddScoreToPlayer(
            player.Actor, player.UserId, 200, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);

        server.Cable.IsCut = true;
        Until(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().IsOn, "The player isn't told");
        Assert.Equal(200, Settings.Int("GamePointsSession"));
        PressBack();
        Pass(5);
        Assert.True(UIFeedbackController.Instance!.Find<UIConnectionLost>().IsOn);
        Assert.Equal((GameScreen.Battle, State.Idle), (Menu.CurrentGameScreen, Cover.CurrentLogoAnimationState));

        server.Cable.IsCut = false;
        Pass(5);
        UIFeedbackController.Instance!.Find<UIConnectionLost>().ActionTryToReconnect();
        GoOnFromResult(title: "Panel.ConnectionLost");
        Assert.Equal((gold + 100, matches), (CurrencyGold.Gold, PlayerStats.Instance.BattleCount));
        EnterBattle();
        Assert.Equal(0u, GameController.Instance!.GamePoints);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoWasCutOffMeetsOthersInTheNextBattle(bool isServerBackInTime)
    {
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("eu", server.Cable.Connect)];
        Until(() => Multiplayer.Client.IsReady && !Multiplayer.Client.IsOffline, "There is no server");
        EnterBattle();
        GameController.Instance!.GamePoints = 200;
        server.Cable.IsCut = true;
        Until(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().IsOn, "The player isn't told");
        server.Cable.IsCut = !isServerBackInTime;
        Pass(5);
        UIFeedbackController.Instance!.Find<UIConnectionLost>().ActionLeaveBattle();
        Until(() => UIFeedbackController.Instance!.CurrentFeedbackScreen == FeedbackScreen.ScoreReward, "There is no result");
        server.Cable.IsCut = false;
        Pass(12);
        Press(UIFeedbackController.Instance!.Element, "Button.Continue");
        Press(Menu.Element, "Button.Battle");
        AwaitBattle();
        Assert.False(Multiplayer.Client.IsOffline);
    }

    [Fact]
    public void ANewMatchRightAfterAnotherHasControlsOfItsOwn()
    {
        EnterBattle();
        var first = Battle.PanelGameUI;
        // Starts the countdown to a respawn, which mustn't disturb the next match.
        Battle.ActionRespawn();
        var gold = CurrencyGold.Gold;
        GameController.Instance!.GamePoints = 200;
        Battle.ActionContinueBattle();
        Assert.Equal(gold + 100, CurrencyGold.Gold);
        Pass(0.5);
        Assert.Equal(GameController.MatchState.Prepared, GameController.Instance!.CurrentMatch);
        AwaitBattle();
        Assert.True(Battle.PanelGameUI != first && first!.IsDestroyed);
        Assert.True(Scenes.IsLoaded("GameUI_Scene"));
    }

    [Fact]
    public void NobodyWalksBeforeTheRoundBeginsAlsoWhenAnArmyLeaves()
    {
        Arena.ReplaceMaps();
        Menu.CheckAndStartBattle();
        Until(() => Cover.CurrentLogoAnimationState == State.Countdown, "There is no countdown");
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        armies[0].Object.Destroy();
        Pass(3.5);
        Assert.Equal(State.Countdown, Cover.CurrentLogoAnimationState);
        Assert.All(armies, army => Assert.Equal(0, army.GetAverangeSwarmSpeed()));
        AwaitBattle();
        Assert.Equal(Multiplayer.Client.Room.MaxPlayers, armies.Count);
    }

    [Theory]
    [InlineData(Hero.HeroIds.Vikings_Nurgrim)]
    [InlineData(Hero.HeroIds.Vikings_Mjolnar)]
    [InlineData(Hero.HeroIds.Vikings_Bjoern)]
    [InlineData(Hero.HeroIds.Vikings_Voodoo)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter)]
    [InlineData(Hero.HeroIds.Vikings_TerrorGoat)]
    public void TheHerosKeyWorksInEachLifeAndEachMatch(Hero.HeroIds hero)
    {
        // Plays on the real islands.
        Registry.Fill();
        Start(25);
        Pass(5);
        ReadNewsOfLevel();
        Assert.True(Leadership.Summon(Player.Instance!.CurrentNation!.GetHeroByID((int)hero)!, stars: 1));
        for (var round = 0; round < 2; round++)
        {
            EnterBattle();
            var army = SwarmGroupController.Instance!;
            Assert.Equal((ActiveSkillType)hero, army.HeroSkill?.Type);
            PressHerosKey(army);
            army.DeactivateSwarm(army.GetSwarms()[0], false, SwarmController.HitByType.None, false);
            Until(() => Battle.IsKillScreenActive, "The player doesn't learn who it was");
            Battle.StartRespawn();
            Until(() => army.IsAlive() && Battle.PanelGameUI is { IsOn: true }, "The army doesn't come back");
            Pass(1);
            PressHerosKey(army);
            Pass(7);
            Battle.ShowLeaveGame();
            UIFeedbackController.Instance!.Find<UILeaveLiveGame>().ActionLeaveGame();
            GoOnFromResult();
        }
    }

    static void PressHerosKey(SwarmGroupController army)
    {
        Input.Press(Key.R);
        Input.Release(Key.R);
        Pass(0.3);
        // Taps around the army until the aimed skill is used, because a rock or a swarm may be in the way.
        for (var turn = 0f; turn < MathF.Tau && army.HeroSkill is AimedSkill { IsAiming: true }; turn++)
        {
            var pixel = Camera.Main!.ToScreen(army.GetGroupCenter() + 15 * new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)));
            Input.Press(pixel);
            Input.Release(pixel);
            Pass(0.3);
        }
        // The goat's cool-down only begins when it explodes, so here a running goat is enough.
        Assert.True(army.HeroSkill!.SkillState == ActiveSkillState.CoolDown || army.GroupTerrorGoat != null);
    }

    [Fact]
    public void ARoomThatGoesAwayDuringTheCountdownLeadsBackToTheStartScreen()
    {
        Menu.CheckAndStartBattle();
        Until(() => Cover.CurrentLogoAnimationState == State.Countdown, "There is no countdown");
        Pass(1);
        Multiplayer.Client.LeaveRoom();
        AssertAtStart();
        EnterBattle();
    }

    [Fact]
    public void ARoundThatEndsDuringTheCountdownLeadsBackEvenIfTheMachineSleeps()
    {
        Menu.CheckAndStartBattle();
        Until(() => Cover.CurrentLogoAnimationState == State.Countdown, "There is no countdown");
        LeaderboardController.Instance!.TimeIsUp();
        App.Pause();
        App.Resume();
        AssertAtStart();
    }
}
