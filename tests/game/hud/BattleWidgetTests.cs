namespace Skirmora.Tests;

public sealed class BattleWidgetTests : HudTest
{
    [Theory]
    [InlineData(0.1, false, 1, 0)]
    [InlineData(0.1, true, 1, 0)]
    [InlineData(0.35, false, 0, 0)]
    [InlineData(1, false, 0, 1)]
    [InlineData(1, true, 0, 0)]
    public void ATapUsesTheSkillAndALongPressAsksForACard(double seconds, bool slipsOff, int uses, int panels)
    {
        Begin(firstSkill: ActiveSkillType.Sword);
        Scenes.Current.Add(new UIFeedbackController());
        var (skill, swings) = (new UISkillButton(SkillCardController.Instance!.GetSkillDataById(1050), Key.None), 0);
        ActiveSkill.OnSkillUsed.Add(Count);
        var button = new Button { Size = new(100, 100), Components = { new UILongPressButton { SkillButton = skill } } };
        var pixel = Show(button).ToPixel(Vector2.Zero);

        Input.Press(pixel);
        Pass(0.05);
        if (slipsOff)
            Input.Move(pixel + new Vector2(300, 0));
        Pass(seconds - 0.05);
        Input.Release(pixel);
        Pass(0.1);

        ActiveSkill.OnSkillUsed.Remove(Count);
        Assert.Equal(uses, swings);
        Assert.Equal(panels, UIFeedbackController.Instance!.CurrentFeedbackScreen == FeedbackScreen.QuickEquipSkillCard ? 1 : 0);
        Assert.Equal(0, ((Image)button.Children.Single()).Fill);

        void Count(int armyId, ActiveSkillType skill) => swings++;
    }

    [Theory]
    [InlineData(0, "began, ended", 1.2)]
    [InlineData(TutorialController.DoneStep, "began, 3, 2, 1, 0, ended", 4.2)]
    public void TheSecondCountdownBringsTheArmyBack(int step, string expected, double seconds)
    {
        Begin();
        Own.GetSwarms()[0].StopAndDeactivateSwarm(isSwarmMerge: false, SwarmController.HitByType.None);
        TutorialController.Instance!.CurrentTutorialStep = step;
        List<string> told = [];
        GuiMatchStart.OnMatchCountdownStarted.Add(() => told.Add("began"));
        GuiMatchStart.OnMatchCountdownTimerChanged.Add(left => told.Add($"{left}"));
        GuiMatchStart.OnMatchCountdownEnded.Add(() => told.Add("ended"));
        Show(new GuiMatchStart());
        Pass(seconds);
        Assert.Equal(expected, string.Join(", ", told));
        Assert.Equal(step != 0, Own.IsAlive());
    }

    [Fact]
    public void PointsThatAreTakenBackDontStayGreen()
    {
        var points = new PointsWidget();
        Show(points.Element);
        GameController.OnGamePointsChanged.Raise(100, LeaderboardController.PointIncreaseSource.MeleeAttack);
        Pass(0.6);
        var number = Labels(points.Element).First();
        Assert.Equal("100", number.Text);
        Assert.NotEqual(Color.White, number.Color);
        GameController.OnGamePointsChanged.Raise(0, LeaderboardController.PointIncreaseSource.MeleeAttack);
        Pass(1);
        Assert.Equal(("0", Color.White), (number.Text, number.Color));
    }

    [Fact]
    public void TheRichestPlayerSeesEachPieceOfGold()
    {
        Begin();
        CurrencyGold.AddGold(int.MaxValue);
        var gold = new GameUICoinCounter();
        Show(gold);
        GameController.Instance!.RegisterCollectedGold(6);
        Pass(1);
        Assert.Equal(["2,147,483,653", "+6"], Read(gold.Element));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheButtonToSplitWarnsOfWhoComesFromBehindAtThePlayer(bool isOwnArmyAhead)
    {
        Begin(bots: 1);
        var button = new Element { Components = { new ButtonTweener(IngameButtonType.Split) } };
        Show(button);
        var (own, enemy) = (Own.GetSwarms()[0], Enemy.GetSwarms()[0]);
        Place(isOwnArmyAhead ? own : enemy, 0);
        Place(isOwnArmyAhead ? enemy : own, -16);
        LookAt(own.GetSwarmPosition());
        var hasShaken = false;
        for (var i = 0; i < 12; i++)
        {
            Pass(0.1);
            hasShaken |= button.LocalScale.X != 1;
        }
        Assert.Equal(isOwnArmyAhead, hasShaken);

        static void Place(SwarmController swarm, float z) =>
            swarm.InitSwarm(new() { BoidCount = 20, SpawnPosition = new(0, z), SwarmDirection = Vector2.UnitY });
    }

    [Fact]
    public void TheButtonToSplitShakesOnceForEachAttackFromBehind()
    {
        var button = new Element { Components = { new ButtonTweener(IngameButtonType.Split) } };
        var other = new Element { Components = { new ButtonTweener(IngameButtonType.Hero) } };
        Show(button);
        Show(other);
        SetSwarmIndicator.OnFocusStarted.Raise();
        Pass(0.3);
        var size = button.LocalScale.X;
        Assert.NotEqual(1, size);
        Assert.Equal(1, other.LocalScale.X);
        SetSwarmIndicator.OnFocusStarted.Raise();
        Pass(0.85);
        Assert.Equal(1, button.LocalScale.X);
        SetSwarmIndicator.OnFocusStarted.Raise();
        Pass(0.1);
        Assert.NotEqual(1, button.LocalScale.X);
    }

    [Theory]
    [InlineData(81, "badge/red")]
    [InlineData(80, "badge/yellow")] // yellow: both armies have the same level
    [InlineData(41, "badge/yellow")]
    [InlineData(40, "badge/green")]
    public void ABadgeTellsWhoWouldWin(int soldiers, string badge)
    {
        Begin();
        var enemy = Enemy.GetSwarms()[0];
        (Own.GetSwarms()[0].BoidCount, enemy.BoidCount) = (60, soldiers);
        LookAt(enemy.GetSwarmPosition());
        Pass(0.1);
        Assert.Equal(Pictures.Find(badge), enemy.Object.GetInChildren<SwarmStrength>()!.Picture);
    }

    [Fact]
    public void NobodyCelebratesALevelThatWasLostAMomentAgo()
    {
        Begin();
        var swarm = Own.GetSwarms()[0];
        swarm.AddBoids(Balancing.Instance.MaxBoidAmount);
        LookAt(swarm.GetSwarmPosition());
        Pass(2);
        var label = swarm.Object.GetInChildren<SwarmLabel>()!;
        var (gain, burst) = (label.Gain, label.Children.OfType<LevelBurst>().Single());
        swarm.Display.ShowGain(swarm.GetTempBoidCountToAdd(5));
        Assert.Equal(1, gain.Alpha);
        Assert.StartsWith(SwarmGain.Full, gain.Text);
        Assert.Contains(Texts.Get("FeedbackFight.Full"), gain.Text);

        swarm.RemoveBoids(100);
        Assert.Equal(0, gain.Alpha);
        swarm.AddBoids(10);
        Pass(0.5);
        Assert.False(burst.IsActiveSelf);

        swarm.RemoveBoids(100);
        Pass(10);
        swarm.AddBoids(100);
        Pass(0.5);
        Assert.True(burst.IsActiveSelf);
    }

    [Fact]
    public void WhoFindsNoRoomWhenHalvesBecomeOneIsSeen()
    {
        Begin(bots: 0);
        var swarm = Own.GetSwarms()[0];
        swarm.BoidCount = 600;
        Own.UseActiveSkill(ActiveSkillType.Split);
        Pass(2);
        Assert.Equal(2, Own.GetSwarmCount());
        LookAt(Own.GetGroupCenter());
        Own.MoveToSwarmCenter(Own.GetGroupCenter());
        for (var i = 0; i < 100 && Own.GetSwarmCount() > 1; i++)
            Pass(0.1);
        Assert.Equal(Balancing.Instance.MaxBoidAmount, Own.GetGroupBoidCount());
        var gain = Own.GetSwarms()[0].Object.GetInChildren<SwarmLabel>()!.Gain;
        Assert.Equal(1, gain.Alpha);
        Assert.StartsWith("-2", gain.Text);
        Assert.Contains(Texts.Get("FeedbackFight.Full"), gain.Text);
    }

    [Fact]
    public void TheClockIsRightAsSoonAsItIsSeenAgain()
    {
        Begin();
        var time = TimeController.Instance!;
        Multiplayer.Client.Room.Properties[RoomOptions.StartKey] = Multiplayer.Client.Stamp;
        var clock = new SetTime();
        var controls = Show(clock);
        foreach (var hidden in (double[])[0.5, 7])
        {
            controls.IsActiveSelf = false;
            Pass(hidden);
            controls.IsActiveSelf = true;
            Assert.Equal([Helpers.GetBattleTimeStringFromSeconds(time.LeftTimeInSeconds)], Read(clock));
            Pass(0.5);
        }
        Assert.InRange(time.LeftTimeInSeconds, 1, TimeController.GetMaxRoundTimeInSeconds() - 7);
    }

    [Fact]
    public void TheArmiesGoOnWhenTheHintIsClosed()
    {
        Begin();
        var closed = new List<Enums.HintType>();
        GUIHintPanel.OnHintPanelClosed.Add(closed.Add);
        var panel = new GUIHintPanel { IsShown = false };
        Show(panel);

        SwarmsController.Instance!.FrezzeSwarms(true);
        panel.IsShown = true;
        Assert.False(panel.IsOn);
        Assert.True(Own.GetSwarms()[0].CanMoveSwarm);

        SwarmsController.Instance.FrezzeSwarms(true);
        TutorialController.Instance!.CurrentHint = Enums.HintType.Attack;
        panel.IsShown = true;
        Assert.Contains(Texts.Get("Tutorial.Hint.Strength.Header"), Read(panel));
        panel.CloseHint();
        Pass(0.1);
        panel.CloseHint();
        Pass(0.8);
        Assert.Equal(0, panel.Element.Children[0].LocalScale.X);
        Assert.False(Own.GetSwarms()[0].CanMoveSwarm);
        Pass(0.2);
        Assert.True(Own.GetSwarms()[0].CanMoveSwarm);
        Assert.False(panel.IsOn);
        Assert.Equal([Enums.HintType.None, Enums.HintType.Attack], closed);
        GUIHintPanel.OnHintPanelClosed.Remove(closed.Add);
    }

    [Fact]
    public void WhereThereIsNothingToBuyTheTipIsAboutPowerUps()
    {
        foreach (var type in new[] { ToolTip.ToolTipType.Skill, ToolTip.ToolTipType.Potion, ToolTip.ToolTipType.Powerup })
        {
            var tips = Enumerable.Range(0, 60).Select(_ => ToolTip.GetToolTipInfo(type)).Distinct().ToArray();
            Assert.Equal(PowerUpKind.All.Length, tips.Length);
            Assert.All(tips, tip => Assert.DoesNotContain("Tooltip.", tip.Text));
            Assert.DoesNotContain(null, tips.Select(tip => tip.Icon));
        }
    }

    [Theory]
    [InlineData(LeaderboardController.PointIncreaseSource.MeleeAttack, 12, "+12")]
    [InlineData(LeaderboardController.PointIncreaseSource.Mercenary, 40, "+40")]
    [InlineData(LeaderboardController.PointIncreaseSource.Mercenary, 39, null)]
    [InlineData(LeaderboardController.PointIncreaseSource.LiveMission, 500, null)]
    [InlineData(LeaderboardController.PointIncreaseSource.EnemyKilled, 0, null)]
    public void DeedsTellWhatTheyHaveBrought(LeaderboardController.PointIncreaseSource source, uint points, string? said)
    {
        var widget = new XpWidget();
        Show(widget);
        LeaderboardController.OnPlayerPointsChanged.Raise(source, points);
        Pass(0.3);
        Assert.Equal(said, Read(widget).SingleOrDefault());
        Pass(2);
        Assert.Empty(Read(widget));
    }
}
