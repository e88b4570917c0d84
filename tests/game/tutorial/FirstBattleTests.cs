namespace Skirmora.Tests;

/// <summary>A newcomer gets from the first start to the main screen, whatever gets in the way.</summary>
public sealed class FirstBattleTests : PlayerTest
{
    static readonly int[] Script = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 23, 24, 25, 30, 300, 301, 302, 303, 304, 31];

    /// <summary>
    /// What the player has after the tutorial. The battle pays 1190 gold, and the new level pays 2 rubies. Upgrading a card costs 200 gold, and
    /// finishing that at once 5 rubies.
    /// </summary>
    const string Played = "level 2, 2990 gold, 27 rubies, 10 globes, cards 1032 1040 1041 1051, 0 chests, " + AsEverybody;

    const string Skipped = "level 2, 1000 gold, 5 rubies, 3 globes, cards , 3 chests, " + AsEverybody;
    const string AsEverybody = "3 goals, 400 75 True 3, free True";

    Newcomer newcomer = null!;

    public FirstBattleTests() => AsksForName = true;

    static bool IsAtMainScreen => MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen } && !TutorialController.IsInTutorial;

    static bool Until(Func<bool> isSo, double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end && !isSo();)
            App.Frame();
        return isSo();
    }

    void StartAnew()
    {
        Boot(levelWithoutTutorial: null);
        SendNewcomer();
    }

    void SendNewcomer()
    {
        newcomer = new();
        Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
    }

    /// <summary>The tutorial should take six minutes at most. The simulated player doesn't read, and so has to be faster.</summary>
    void PlayToTheEnd(double seconds = 300) => Assert.True(Until(() => IsAtMainScreen, seconds), Tell());

    void PlayUntil(int dialog) => Assert.True(Until(() => newcomer.Heard.Contains(dialog) || IsSaying(dialog), 300), $"{dialog} isn't said. {Tell()}");

    /// <summary>Whether this dialog is open. The simulated player doesn't record dialogs that were already open when it was added.</summary>
    static bool IsSaying(int dialog) => CharacterDialog.Instance is { IsDialogOpen: true } words && words.CurrentDialogIndex == dialog;

    /// <summary>What the tutorial is waiting for.</summary>
    static string FindTask() =>
        CharacterDialog.Instance is { IsDialogOpen: true } words ? $"close dialog {words.CurrentDialogIndex}"
        : UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true } panels ? $"answer {panels.CurrentFeedbackScreen}"
        : TutorialGuide.Wanted is { } wanted ? $"press {wanted.Name}"
        : MissionController.Instance?.GetCurrentMission() is { } goal && !goal.IsDone()
            ? $"{Texts.Get(goal.DescriptionKey)} ({goal.CurrentValue} of {goal.TargetValue})"
        : "nothing";

    string Tell() =>
        $"The player still has to do this: {FindTask()}. Step {TutorialController.Step}, heard {string.Join(" ", newcomer.Heard)}, "
        + $"closed {TutorialController.Instance!.CurrentDialogIndex}, "
        + $"at {MainUIController.Instance!.CurrentGameScreen}, {UIFeedbackController.Instance?.CurrentFeedbackScreen}, "
        + $"{LogoAnimationCanvas.Instance!.CurrentLogoAnimationState}";

    /// <summary>What a player has, and what the first battle has changed so far.</summary>
    static string State()
    {
        var cards = SkillCardController.Instance!;
        var tuning = Balancing.Instance;
        return $"level {Level.PlayerLevel}, {CurrencyGold.Gold} gold, {CurrencyRuby.Rubies} rubies, {CurrencyGlobe.Globes} globes, "
            + $"cards {string.Join(" ", cards.GetAllSkillDatas().Values.Where(card => card.Amount > 0).Select(card => card.Id))}, "
            + $"{TreasureChestController.Instance!.GetNumberOfUnlockedChests()} chests, {MissionController.Instance!.BattleQuest.Count} goals, "
            + $"{tuning.MaxBoidAmount} {tuning.MaxIndiciatorDisplayDistance} {tuning.HideIndicatorOfSmallerPlayers} {tuning.MaxSwarmStrengthToHideInForest}, free {Input.Answers == null}";
    }

    [Fact]
    public void LeadsToTheMainScreen()
    {
        StartAnew();
        var askedAfter = new List<int>();
        void Note(FeedbackScreen window)
        {
            if (window == FeedbackScreen.AllowNotifications)
                askedAfter.Add(newcomer.Heard[^1]);
        }
        UIFeedbackController.OnFeedbackScreenChanged.Add(Note);
        PlayToTheEnd();
        UIFeedbackController.OnFeedbackScreenChanged.Remove(Note);
        Assert.Equal(Script, newcomer.Heard);
        // The player is asked about notifications right after upgrading a card, having just seen that upgrades take time.
        Assert.Equal([303], askedAfter);
        Assert.Equal("RAGNHILD", Player.Instance!.PlayerName);
        Assert.Equal(Played, State());

        // After a restart, neither the tutorial nor the welcome appears again.
        StartAnew();
        Pass(12);
        Assert.True(IsAtMainScreen && newcomer.Heard.Count == 0, Tell());

        // The upgraded card is among those selected for battle.
        Assert.Contains(SkillCardController.Instance!.GetCurrentSelectedSkillCards(), static card => card.Stars == 2);
        MainUIController.Instance!.CheckAndStartBattle();
        Assert.True(Until(() => GameController.Instance!.CurrentMatch != GameController.MatchState.None, 10), Tell());
    }

    /// <summary>A newcomer sees here for the first time what arrows and bombs do, even on a slow machine.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void ArrowsAndABombHitAtTheEndOfTheOpeningScene(float secondsOfFrame)
    {
        Boot(levelWithoutTutorial: null);
        var (soldiers, losses) = (0, new List<int>());
        TutorialController.OnIntroArrowInitialized.Add(losses.Clear);
        while (TutorialController.Step == 0)
        {
            App.Frame(secondsOfFrame);
            var left = SwarmsController.Instance?.GetAllSwarmGroups().Sum(static army => army.GetGroupBoidCount()) ?? 0;
            losses.Add(soldiers - left);
            soldiers = left;
        }
        TutorialController.OnIntroArrowInitialized.Remove(losses.Clear);
        Assert.Equal([25, 100], losses.Intersect([25, 100]));
    }

    /// <summary>The dialogs after which the player has something to do in the battle.</summary>
    static readonly int[] Tasks = [2, 4, 6, 7, 9, 10, 24];

    /// <summary>The program is restarted at each dialog in turn, always with the same profile.</summary>
    [Fact]
    public void BeginsTheBattleAnewWhereverTheProgramEnds()
    {
        foreach (var dialog in Script.TakeWhile(dialog => dialog != 30))
        {
            StartAnew();
            PlayUntil(dialog);
            if (!Tasks.Contains(dialog))
                continue;
            // This time, the test waits until the dialog is closed, so that the next restart comes in the middle of the task.
            StartAnew();
            PlayUntil(dialog);
            Assert.True(Until(() => TutorialController.Instance!.CurrentDialogIndex == dialog, 20), Tell());
        }
        StartAnew();
        PlayToTheEnd();
        Assert.Equal(Script, newcomer.Heard);
        Assert.Equal(Played, State());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(300)]
    [InlineData(301)]
    [InlineData(302)]
    [InlineData(303)]
    [InlineData(304)]
    [InlineData(31)]
    public void GoesOnInTheMenusWhereverTheProgramEnds(int dialog)
    {
        StartAnew();
        PlayUntil(dialog);
        StartAnew();
        PlayToTheEnd();
        Assert.Equal(30, newcomer.Heard[0]);
        Assert.Equal(Played, State());
    }

    [Theory]
    [InlineData(7)] // about the card
    [InlineData(300)] // about the last chest
    [InlineData(301)] // about the cards' tab
    [InlineData(303)] // about finishing the upgrade at once
    [InlineData(TutorialController.LastDialog)] // about the battle button
    public void WhoPressesWhatIsSpokenOfNeedntGoOnFirst(int dialog)
    {
        StartAnew();
        PlayUntil(dialog);
        newcomer.Destroy();
        Pass(3);
        var wanted = TutorialGuide.Wanted!;
        Input.Press(Vector2.One);
        Input.Release(Vector2.One);
        Pass(0.5);
        Assert.True(CharacterDialog.Instance!.IsDialogOpen, "A press elsewhere takes the words away.");
        Click(wanted);
        Pass(1);
        Assert.NotEqual(wanted, TutorialGuide.Wanted);
        Assert.Equal(dialog is 7 or TutorialController.LastDialog, GameController.Instance!.CurrentMatch != GameController.MatchState.None);
    }

    public static IEnumerable<TheoryDataRow<int>> Skippable =>
        Script.Where(dialog => dialog != TutorialController.LastDialog).Select(dialog => new TheoryDataRow<int>(dialog));

    [Theory]
    [MemberData(nameof(Skippable))]
    public void CanBeSkippedAnywhere(int dialog)
    {
        StartAnew();
        PlayUntil(dialog);
        newcomer.Destroy();
        Pass(3);
        var box = FindBox();
        CharacterDialog.Instance!.ActionReject();
        Pass(1);
        Assert.Null(FindFingertip());
        var question = UIFeedbackController.Instance!.Find<UISkipTutorial>();
        var answers = Seen<TextButton>(question.Element);
        // When first asked, the player decides to continue the tutorial.
        answers[1].OnClick!();
        Pass(3);
        Assert.True(CharacterDialog.Instance is { IsDialogOpen: true } words && words.CurrentDialogIndex == dialog, Tell());
        Assert.Equal(box, FindBox());
        CharacterDialog.Instance.ActionReject();
        Pass(1);
        // A player who has won the battle keeps its rewards.
        var expected = TutorialController.IsAtHome ? State().Split("chests")[0] + "chests, " + AsEverybody : Skipped;
        Click(answers[0]);
        Assert.True(Until(() => MainUIController.Instance!.CurrentGameScreen is GameScreen.TreasureChamber or GameScreen.SkillCardMenu, 15), Tell());
        Pass(3);
        Assert.Equal(expected, State());
        PressBack();
        Pass(1);
        Assert.True(IsAtMainScreen, Tell());
    }

    /// <summary>Plays until the player has to win the treasure. Returns the player's swarm and the treasure's place.</summary>
    (SwarmController Army, Vector3 Treasure) PlayUntilTreasure()
    {
        StartAnew();
        PlayUntil(24);
        Until(() => TutorialController.Instance!.CurrentDialogIndex == 24, 20);
        newcomer.Destroy();
        Pass(4);
        return (SwarmGroupController.Instance!.GetSwarms()[0], SceneObject.Find("card-treasure")!.Position);
    }

    /// <summary>The pixel that the hand points at; null while there is no hand.</summary>
    static Vector2? FindFingertip() => Seen<UiPointerTapAnimation>(SceneObject.Find("guide")!).SingleOrDefault()?.Element is { } hand
        ? hand.GetInParents<Canvas>()!.ToPixel(hand.Place)
        : null;

    /// <summary>The pixel in the middle of the box with the words. It may not cover what they are about.</summary>
    static Vector2 FindBox() => Seen<Image>(CharacterDialog.Instance!.Element).First(static image => image.Picture == Pictures.Find("bubble")) is var box
        ? box.GetInParents<Canvas>()!.ToPixel(box.PointAt(Spot.Middle))
        : default;

    /// <summary>Nothing else can be done until there is a name.</summary>
    [Fact]
    public void NeitherEscapeNorAClickStopsThePlayerFromTypingAName()
    {
        StartAnew();
        Assert.True(Until(static () => UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.PlayerName, IsAnyFeedbackScreenOpen: true }, 60), Tell());
        newcomer.Object.Destroy();
        Pass(0.5);
        foreach (var (text, key) in ((string, Key)[])[("OLE", Key.Escape), ("OLAF", Key.Enter)])
        {
            Input.Type(text);
            Input.Press(key);
            Input.Release(key);
            Input.Press(Vector2.One);
            Input.Release(Vector2.One);
            Pass(0.3);
        }
        Assert.Equal("OLAF", Player.Instance!.PlayerName);
    }

    [Fact]
    public void TheFirstEnemyIsSeenEvenAmongTrees()
    {
        StartAnew();
        PlayUntil(3);
        SwarmGroupController.Instance!.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = new(-94, 26) });
        PlayUntil(4);
        var enemy = SwarmsController.Instance!.GetAllSwarmGroups().Single(army => !army.IsPlayerGroup() && army.IsAlive());
        Pass(0.5);
        Assert.Equal((-34, false), ((int)enemy.GroupCenter.X, enemy.IsWholeArmyHiddenInTrees()));
    }

    /// <summary>The watchtower stands where the hero would otherwise appear.</summary>
    [Fact]
    public void TheSwordHitsTheHeroBesideTheWatchtowerToo()
    {
        StartAnew();
        PlayUntil(6);
        SwarmGroupController.Instance!.GetSwarms()[0].InitSwarm(new() { BoidCount = 119, SpawnPosition = new(30, 4) });
        PlayUntil(9);
        var hero = SwarmsController.Instance!.GetAllSwarmGroups().Single(static army => !army.IsPlayerGroup() && army.IsAlive());
        var before = hero.GetGroupBoidCount();
        PlayUntil(10);
        Assert.True(hero.GetGroupBoidCount() < before);
    }

    /// <summary>A newcomer who clicks beside the treasure marches across it without winning it.</summary>
    [Fact]
    public void TheHandPointsAtTheTreasureUntilTheArmyStandsThere()
    {
        var (army, treasure) = PlayUntilTreasure();
        army.InitSwarm(new() { BoidCount = 100, SpawnPosition = Helpers.Vector3ToVector2(treasure) - new Vector2(30, 0) });
        army.ParentGroup!.MoveToPoint(treasure + new Vector3(60, 0, 0));
        Pass(0.1);
        Assert.True(Until(() => army.GetSwarmPosition().X > treasure.X || FindFingertip() == null, 10) && FindFingertip() != null);

        var tip = FindFingertip()!.Value;
        Input.Press(tip);
        Input.Release(tip);
        Assert.True(Until(() => TreasureChestController.Instance!.GetNumberOfChests() > 0, 15));
        Assert.Null(FindFingertip());
    }

    [Fact]
    public void TheHandShowsTheWayWithoutCoveringTheTaskOrAButton()
    {
        var (army, treasure) = PlayUntilTreasure();
        Element[] clear =
        [
            GuiGame.Instance!.Skills.LeftButton!,
            .. Seen<Caption>(GuiGame.Instance.Element).Where(text => text.Text == Texts.Get("Tutorial.Mission.Treasure")),
        ];
        for (var angle = 0; angle < 360; angle += 10)
        {
            var place = Helpers.Vector3ToVector2(treasure + Helpers.PolarToCartVec3(angle, 70));
            army.InitSwarm(new() { BoidCount = 100, SpawnPosition = place });
            Pass(2);
            var tip = FindFingertip()!.Value;
            Assert.DoesNotContain(clear, element => element.Contains(element.GetInParents<Canvas>()!.ToPoint(tip)));
        }
    }

    /// <summary>A stroke of the sword only takes away the words that ask for it.</summary>
    [Fact]
    public void TheTaskCanBeReadAfterAStroke()
    {
        StartAnew();
        Assert.True(Until(() => MissionController.Instance?.GetCurrentMission() is { MissionID: TutorialController.RaceMission }, 300), Tell());
        newcomer.Object.Destroy();
        ActiveSkillSword.OnUseActiveSkillSword.Raise(SwarmGroupController.Instance!.GetSwarms()[0], true, 1);
        Pass(5);
        Assert.Contains(Texts.Get(MissionController.Instance!.GetCurrentMission()!.DescriptionKey),
            Seen<Label>(SceneObject.Find("mission")!.Children[0]).Select(static label => label.Text));
    }

    /// <summary>
    /// A player does nothing for a minute at each task, and once for a quarter of an hour. Then the player presses random keys
    /// and places.
    /// </summary>
    [Fact]
    public void NobodyGetsStuck()
    {
        StartAnew();
        Balancing.Instance.TutorialSkipEnabled = false;
        foreach (var dialog in Tasks)
        {
            PlayUntil(dialog);
            Until(() => TutorialController.Instance!.CurrentDialogIndex == dialog, 20);
            newcomer.Destroy();
            Pass(dialog == 4 ? 900 : 60);
            // No dialog may open while the player does nothing, except after the race: it can end without the player's help, because the other armies
            // run into the player's.
            Assert.True(dialog == 10 || CharacterDialog.Instance is { IsDialogOpen: false }, Tell());
            SendNewcomer();
        }
        new Fumbler(seed: 3).Fumble(() => IsAtMainScreen, seconds: 900);
        Assert.True(IsAtMainScreen, Tell());
    }
}
