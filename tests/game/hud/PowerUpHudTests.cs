using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>What the display shows about power-ups, the leading player and treasures.</summary>
public sealed class PowerUpHudTests : HudTest
{
    static void Press(Key key)
    {
        Input.Press(key);
        Pass(Time.Step);
        Input.Release(key);
        Pass(Time.Step);
    }

    [Fact]
    public void QUsesWhatTheArmyHoldsOneAfterTheOther()
    {
        Begin();
        var button = new GuiPowerUp();
        Show(button);
        Own.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.BoidMagnet, PowerUpType.PowerStar, number: 1);
        Pass(0.1);
        Assert.Equal(["Q"], Read(button));
        Press(Key.Q);
        Assert.Equal((PowerUpType.PowerStar, true), (PowerUpManager.Instance!.PowerUpType1, PowerUpManager.Instance.MagnetTimeLeft > 0));
        Press(Key.Q);
        Assert.Equal((false, true), (PowerUpManager.Instance.HasPowerUp, PowerUpManager.Instance.IsPowerUpActive));
    }

    [Fact]
    public void WhoLooksAwayFromTheBattleStillSeesHowLongTheStarShines()
    {
        Begin();
        var buffs = new UIBuffFeedback();
        Show(buffs);
        Own.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.None, number: 1);
        Own.SendUsePowerUp();
        Pass(3);
        buffs.IsShown = false;
        Pass(2);
        buffs.IsShown = true;
        Pass(0.1);
        Assert.Equal(["5"], Read(buffs));
        Pass(5);
        Assert.Empty(Read(buffs));
    }

    [Theory]
    [InlineData(109, "ATTACK", "+20%")]
    [InlineData(106, "FOCUS", "−35%")]
    [InlineData(110, "EAGLE EYE")]
    [InlineData(112)]
    public void WhatAPotionChangesIsNamedWhenItIsDrunk(int id, params string[] words)
    {
        Begin();
        var news = new UIBuffCollectFeedback();
        Show(news);
        BuffController.OnPotionBuffUsed.Raise(id);
        Pass(1);
        Assert.Equal(words, Read(news));
        Pass(2);
        Assert.Empty(Read(news));
    }

    [Fact]
    public void OnlyTheLeaderWearsACrown()
    {
        Begin();
        GameController.Instance!.Object.Add(new LeaderboardController());
        Camera.Main!.Size = 200;
        Pass(0.2);
        Assert.DoesNotContain(true, Armies.Select(HasCrown));
        foreach (var (army, kills) in new[] { (Enemy, 1), (Own, 2) })
        {
            for (var kill = 0; kill < kills; kill++)
                army.Points.AddKill();
            Pass(1);
            Assert.Equal([army], Armies.Where(HasCrown));
        }

        static bool HasCrown(SwarmGroupController army) => army.GetSwarms()[0].Object.GetInChildren<SetCrown>()?.IsShown == true;
    }

    [Fact]
    public void TreasuresThatComeTogetherAreNewsOnce()
    {
        Begin();
        var (bar, news) = (new UIInGameTopBarPanelHandler(), 0);
        Show(bar);
        Scenes.Current.Add(new SceneObject { Components = { new GuiAnnouncer() } });
        UIInGameTopBarPanelHandler.OnInGameTopBarStateChanged.Add(Count);
        Treasure.OnTreasureEnabled.Raise(true, default);
        Pass(1);
        TreasureSkillCard.OnTreasureEnabled.Raise(true, default);
        Treasure.OnTreasureEnabled.Raise(false, default);
        Pass(3);
        Assert.Contains(Texts.Get("Announcer.TreasureCard.Title"), Read(bar));
        Pass(10);
        UIInGameTopBarPanelHandler.OnInGameTopBarStateChanged.Remove(Count);
        Assert.Equal(1, news);

        void Count(UIInGameTopBarPanelHandler.PanelAnimationState state) =>
            news += state == UIInGameTopBarPanelHandler.PanelAnimationState.AnnouncerMoveIn ? 1 : 0;
    }
}
