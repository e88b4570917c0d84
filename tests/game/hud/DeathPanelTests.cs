using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.Tests;

public class DeathPanelTests : HudTest
{
    [Fact]
    public void TheWayBackOpensAfterTheCount()
    {
        Begin();
        var panel = new UIKilledBy();
        Show(panel);
        panel.IsShown = true;
        panel.Init(new(1, "", ""), Enemy, 36, LastBlow.Reason.Larger);
        var button = panel.Element.GetInChildren<TextButton>()!;
        Assert.Equal("3", button.Caption.Text);
        Pass(3);
        Assert.Equal(("2", false), (button.Caption.Text, button.IsUsable));
        Pass(1.4);
        Assert.Equal(("1", false), (button.Caption.Text, button.IsUsable));
        Pass(0.2);
        Assert.Equal((Texts.Get("Button.Respawn"), true), (button.Caption.Text, button.IsUsable));
        List<Control> used = [];
        Control.OnUsed.Add(used.Add);
        Input.Press(Key.Enter);
        Input.Release(Key.Enter);
        Pass(0.1);
        Assert.Equal([button], used);
        Assert.Contains(Helpers.GetPlayerNameWithoutId(Enemy.GetPlayerName()), Read(panel));
    }

    [Theory]
    [InlineData(true, false, LastBlow.Reason.Larger)]
    [InlineData(true, true, LastBlow.Reason.Early)]
    [InlineData(false, true, LastBlow.Reason.Behind)]
    public void TheAdviceFitsTheBeginningOfTheFight(bool isEnemyLarger, bool isJustBack, LastBlow.Reason reason)
    {
        Begin();
        Pass(15);
        var memory = new LastBlow();
        Scenes.Current.Add(new() { Components = { memory } });
        if (isJustBack)
            LogoAnimationCanvas.OnMatchCountdownEnded.Raise(true);
        var (own, enemy) = (Own.GetSwarms()[0], Enemy.GetSwarms()[0]);
        own.AddBoids(100);
        enemy.AddBoids(isEnemyLarger ? 300 : 50);
        Strike(isFromBehind: !isEnemyLarger);
        // The advice depends on the first blow of a fight, so this second one mustn't change it.
        Strike(isFromBehind: isEnemyLarger);
        Assert.Equal(reason, memory.Why);

        void Strike(bool isFromBehind) => Enemy.RequestFightSwarms(
            enemy.GetSwarmId(), own.GetSwarmId(), isSwarmStunned: isFromBehind, damageOverride: -1, SwarmController.FightType.Direct);
    }

    [Theory]
    [InlineData(HitByType.RangeAttack, false, LastBlow.Reason.Arrows)]
    [InlineData(HitByType.BombByRangeAttack, false, LastBlow.Reason.Bomb)]
    [InlineData(HitByType.Dragon, false, LastBlow.Reason.Dragon)]
    [InlineData(HitByType.Landing, false, LastBlow.Reason.Hero)]
    [InlineData(HitByType.Bomb, true, LastBlow.Reason.OwnAttack)]
    public void WhatStrikesFromAfarIsNamed(HitByType hit, bool isOwn, LastBlow.Reason reason)
    {
        Begin();
        Pass(15);
        var memory = new LastBlow();
        Scenes.Current.Add(new() { Components = { memory } });
        var own = Own.GetSwarms()[0];
        own.HitByRangeAttack((isOwn ? Own : Enemy).GetGroupID(), own.BoidCount, hit);
        Pass(0.2);
        Assert.False(Own.IsAlive());
        Assert.Equal(reason, memory.Why);
    }

    [Fact]
    public void NoLabelCoversTheSoldierWhoHitsTheScreen()
    {
        Begin();
        Pass(15);
        Enemy.AiVision.DisableAi();
        Enemy.MoveToSwarmCenter(Enemy.GetGroupCenter());
        var (own, winner) = (Own.GetSwarms()[0], Enemy.GetSwarms()[0]);
        LookAt(winner.GetSwarmPosition());
        Pass(1);
        Assert.True(winner.Display.HasLabelInView);
        own.HitByRangeAttack(Enemy.GetGroupID(), own.BoidCount, HitByType.RangeAttack);
        Pass(1);
        Assert.False(winner.Display.HasLabelInView);
        Pass(5);
        Assert.True(winner.Display.HasLabelInView);
    }

    [Fact]
    public void AnArmyThatFallsWhileLabelsAreHiddenReturnsWithOne()
    {
        Begin(bots: 1);
        Pass(15);
        foreach (var swarm in (SwarmController[])[Own.GetSwarms()[0], Enemy.GetSwarms()[0]])
            swarm.HitByRangeAttack(Enemy.GetGroupID(), swarm.BoidCount, HitByType.RangeAttack);
        Pass(5);
        Enemy.Respawn(isBot: true, forceRespawn: true);
        Pass(0.2);
        var returned = Enemy.GetSwarms().Single();
        LookAt(returned.GetSwarmPosition());
        Pass(1);
        Assert.True(returned.Display.HasLabelInView);
    }

    [Fact]
    public void ASecondKillIsAnnouncedAsLongAsTheFirst()
    {
        var panel = new SetKilledByName();
        Show(panel);
        panel.IsShown = true;
        panel.InitKilledPlayer("Inga_17");
        Assert.Equal(["You beat Inga!", "+10"], Read(panel));
        Pass(2);
        panel.InitKilledPlayer("<b>Egil");
        Pass(2);
        Assert.Equal("You beat <b>Egil!", Read(panel)[0]);
        Assert.True(Labels(panel).First().IsPlain);
        Pass(0.3);
        Assert.False(panel.IsOn);
    }

    [Fact]
    public void AKillIsToldAfterTheContestIsAnnounced()
    {
        var (strip, panel) = (new UIInGameTopBarPanelHandler(), new SetKilledByName());
        Show(strip);
        Show(panel);
        strip.Announce(new("contest/GoldenGoat", "GOLDEN GOAT", "You are the goat: run!"));
        Pass(1);
        panel.IsShown = true;
        panel.InitKilledPlayer("Inga_17");
        Pass(2);
        Assert.Empty(Read(panel));
        Pass(4);
        Assert.Equal(Texts.Get("Panel.Killed", "Inga"), Read(panel)[0]);
    }
}
