namespace Skirmora.Tests;

public class GuiGameTests : HudTest
{
    readonly Element controls = new GuiGame();

    /// <summary>Opens the controls as players see them, without the extra buttons for developers.</summary>
    void Open()
    {
        DebugController.IsDebugBuild = false;
        Begin();
        GameController.Instance!.Object.Add(new LiveMissionController());
        Multiplayer.OnJoined.Raise();
        Scenes.Current.Add(new Canvas("Battle") { Children = { new GUIController() } });
        Show(controls);
    }

    /// <summary>All visible buttons except the one for power-ups and potions, which depends on what the army has.</summary>
    string[] Buttons => [.. controls.Children.Where(child => (child is Button { Name: not "power-up" } || child.Name == "skills") && child.IsActive).Select(button => button.Name)];

    [Theory]
    [InlineData(LiveMissionType.None, "leave", "skills")]
    [InlineData(LiveMissionType.CampRace, "leave", "skills")]
    [InlineData(LiveMissionType.MineMarathon, "leave", "skills", "bomb")]
    [InlineData(LiveMissionType.LastManStanding, "leave", "watch another army")]
    public void AFallenPlayerHasTheButtonsOfTheContest(LiveMissionType contest, params string[] buttons)
    {
        Open();
        Own.DeactivateSwarm(Own.GetSwarms()[0], false, SwarmController.HitByType.None, false);
        LiveMissionController.Instance!.TriggerLiveMission(contest);
        Pass(0.1);
        Assert.Equal(buttons, Buttons);
        // When the contest is cut short, as at the end of most rounds, the usual buttons come back.
        LiveMissionController.Instance.StopLiveMission();
        Pass(0.1);
        Assert.Equal(["leave", "skills"], Buttons);
    }

    [Fact]
    public void WhoBecomesTheGoldenGoatHasNoPowerUps()
    {
        Open();
        var powerUp = controls.Children.Single(child => child.Name == "power-up").Children.OfType<Button>().Single();
        Own.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.Bomb, PowerUp.PowerUpType.None, number: 1);
        Pass(0.1);
        Assert.True(powerUp.IsActive);
        Own.IsGoldenGoat = true;
        Pass(0.1);
        Assert.False(powerUp.IsActive);
    }

    [Fact]
    public void ANewPowerUpIsExplainedOnceItCanBeUsed()
    {
        Open();
        string[] Said() => [.. Read(controls).Where(text => text == Texts.Get("FeedbackFight.Bomb"))];
        LiveMissionController.Instance!.TriggerLiveMission(LiveMissionType.ArrowFestival);
        Own.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.Bomb, PowerUp.PowerUpType.None, number: 1);
        PowerUp.OnPowerUpCollected.Raise(Own.GetGroupID(), PowerUp.PowerUpType.Bomb, default, true);
        Pass(1);
        Assert.Empty(Said());
        LiveMissionController.Instance.StopLiveMission();
        Pass(0.5);
        Assert.Single(Said());
    }

    /// <summary>The correct buttons are shown even if the controls were hidden in between, for example by the question whether to leave.</summary>
    [Theory]
    [InlineData(ActiveSkillType.TerrorGoat, "skills")]
    [InlineData(ActiveSkillType.LightningStrike, "leave", "skills")]
    public void WhatTheArmyDoesHidesSomeButtonsAsLongAsItLasts(ActiveSkillType skill, params string[] buttons)
    {
        Open();
        LiveMissionController.Instance!.TriggerLiveMission(LiveMissionType.MineMarathon);
        Own.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)skill, stars: 1));
        Pass(0.1);
        Assert.Equal(["leave", "skills", "bomb"], Buttons);
        Own.UseHeroSkill();
        Pass(1.5);
        Assert.Equal(buttons, Buttons);
        FightOn();
        Assert.Equal(buttons, Buttons);
        // Escape and the button beside the chests come here, too.
        var hasLeft = false;
        GuiGame.Instance!.WayOut = () => hasLeft = true;
        GuiGame.Instance.Leave();
        Assert.Equal(buttons.Contains("leave"), hasLeft);
        controls.IsActiveSelf = false;
        Own.GroupTerrorGoat?.InitExplosion();
        Own.StopAiming();
        Pass(1.5);
        controls.IsActiveSelf = true;
        Assert.Equal(["leave", "skills", "bomb"], Buttons);
    }

    void FightOn()
    {
        controls.IsActiveSelf = false;
        Pass(0.1);
        controls.IsActiveSelf = true;
    }

    /// <summary>The camera follows the goat, so a small picture shows the army.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ThePlayerWatchesArmyAndGoatAndMaySetItOff(int stars, bool explodes)
    {
        Open();
        Own.GetSwarms()[0].AddBoids(50);
        Own.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)ActiveSkillType.TerrorGoat, stars));
        Pass(0.1);
        Assert.False(IsArmyShown);
        Own.UseHeroSkill();
        LookAt(new(1000, 0, 0));
        Pass(1.2);
        Assert.True(IsArmyShown && Own.GetSwarms()[0].IsVisible);
        Assert.Equal(["skills"], Buttons);
        Input.Press(Key.R);
        Input.Release(Key.R);
        Pass(0.1);
        Assert.Equal((explodes, !explodes), (Own.GroupTerrorGoat!.IsExploded, IsArmyShown));
    }

    bool IsArmyShown => controls.GetInChildren<PictureInPictureCamera>()!.Element.Children[0].IsActive;

    /// <summary>The panel that shows who beat the player also shows the contest, and may open in the middle of it.</summary>
    [Fact]
    public void WhereverAContestIsShownItsTimeIsRightAtOnce()
    {
        Open();
        LiveMissionController.Instance!.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(2.5);
        var strip = Show(new UILiveMission());
        App.Frame();
        Assert.Contains($"{LiveMissionController.Instance.GetTimeLeftInMission():m\\:ss}", Read(strip));
    }

    [Fact]
    public void TheNewestNewsIsRead()
    {
        Open();
        GuiGame.Instance!.ShowPlayerFeedbackText("first");
        Pass(0.5);
        GuiGame.Instance.ShowPlayerFeedbackText("second");
        Pass(0.5);
        Assert.Contains("second", Read(controls));
        Assert.DoesNotContain("first", Read(controls));
        Pass(2);
        Assert.DoesNotContain("second", Read(controls));
    }
}
