using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class PlayerStatsTests : PlayerTest
{
    static PlayerStats Stats => PlayerStats.Instance!;
    static int Me => Multiplayer.Client.LocalPlayer.Actor;

    static void Kill(int victim, int killer) =>
        SwarmGroupController.OnPlayerKilled.Raise(victim, killer, true, SwarmController.HitByType.None);

    static void Conquer(int player, ConquerObject.Type type) =>
        ConquerObject.OnObjectSuccessfulConquered.Raise(player, type, default(System.Numerics.Vector3), 0);

    [Fact]
    public void ARankedMatchIsCounted()
    {
        Start();
        PlayMatch();
        Assert.Equal((1u, 1u, 2u), (Stats.BattleCount, Stats.EnemiesAnnihilated, Stats.OwnArmyAnnihilated));
        Assert.Equal((1u, 1u, 1u), (Stats.SkillCardsConquered, Stats.PowerupsConquered, Stats.TreasuresConquered));
        Assert.Equal((2u, 1u), (Stats.LiveMissionsPlayed, Stats.LiveMissionsWon));
        // As many as a very good player beats in ten minutes.
        for (var enemy = 0; enemy < 20; enemy++, Time.Real += 30)
            Kill(victim: Me + 1, killer: Me);
        Assert.Equal(21u, Stats.EnemiesAnnihilated);
        Assert.Equal(3u, Stats.TotalPlaytimeInSeconds);

        // The next match ends at once, so it adds nothing to the play time.
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        GameController.OnMatchEnded.Raise();
        Assert.Equal(3u, Stats.TotalPlaytimeInSeconds);

        SaveController.Instance!.Save();
        Start();
        Assert.Equal((1u, 3u, 1u), (Stats.BattleCount, Stats.TotalPlaytimeInSeconds, Stats.GetScore(PlayerStatsType.LiveMissionsWon)));
    }

    [Fact]
    public void AMatchIsCountedOnceIfTheGameIsClosedDuringIt()
    {
        Start();
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        Pass(3.5);
        App.Quit();
        for (var start = 0; start < 2; start++)
        {
            Start();
            Assert.Equal(3u, Stats.TotalPlaytimeInSeconds);
            SaveController.Instance!.Save();
        }
    }

    [Fact]
    public void TheTutorialIsNot()
    {
        Start(levelWithoutTutorial: null);
        PlayMatch();
        Assert.Equal((0u, 0u, 0u, 0u), (Stats.BattleCount, Stats.OwnArmyAnnihilated, Stats.LiveMissionsPlayed, Stats.TotalPlaytimeInSeconds));
    }

    static void PlayMatch()
    {
        var other = Me + 1;
        Player.Instance!.CurrentNation!.SetCurrentHero(Player.Instance.GetNationHeroByID(100));
        GameController.Instance!.RestartGame();
        NetworkController.OnConnectToRoom.Raise();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        Kill(victim: other, killer: Me);
        Kill(victim: Me, killer: other);
        Kill(victim: Me, killer: Me);
        Kill(victim: other, killer: other);
        foreach (var type in Conquest.All.Select(kind => kind.Type))
        {
            Conquer(Me, type);
            Conquer(other, type);
        }
        LiveMissionController.OnLiveMissionStarted.Raise(new LiveMissionData());
        LiveMissionController.OnLiveMissionFinished.Raise(Multiplayer.Client.Nick, Me);
        LiveMissionController.OnLiveMissionStarted.Raise(new LiveMissionData());
        LiveMissionController.OnLiveMissionFinished.Raise("", -1);
        Pass(3.5);
        GameController.OnMatchEnded.Raise();
    }

    /// <summary>An empty slot is never the favourite, even if the player always leaves the first one empty.</summary>
    [Fact]
    public void OnlyCardsBecomeTheFavorite()
    {
        Start();
        SkillCardController.Instance!.RemoveSkillFromSelection(SkillCardController.Instance.GetCurrentSelectedSkillCards()[0]);
        NetworkController.OnConnectToRoom.Raise();
        Assert.Equal(ActiveSkillType.Dragon, Stats.FavoriteActiveSkill);
    }

    [Fact]
    public void WhatWasUsedMostIsTheFavorite()
    {
        Start();
        Assert.Equal(ActiveSkillType.None, Stats.FavoriteActiveSkill);
        Stats.LoadValues((JsonObject)JsonNode.Parse("""
            {
                "TotalPlaytimeInSeconds": 5400,
                "HeroUsageTimes": [{ "HeroId": 102, "Minutes": 30 }, { "HeroId": 101, "Minutes": 90 }, { "Minutes": 1 }],
                "SkillUsages": [{ "ActiveSkillType": 1, "Usages": 3 }, { "ActiveSkillType": 3, "Usages": 3 }]
            }
            """)!);
        Stats.AddPotionEffectUsage(BuffEffect.BuffEffectType.Speed);

        Assert.Equal((ActiveSkillType.RangeAttack, BuffEffect.BuffEffectType.Speed), (Stats.FavoriteActiveSkill, Stats.FavoriteBuffEffectType));
        Assert.Equal((180u, 0u), (Stats.BurnedCalories, Stats.GetScore(PlayerStatsType.TotalPlaytime)));
        Assert.Equal(
            [new(101, 0.75f), new(102, 0.25f), new(100, 0), new(103, 0), new(104, 0), new(105, 0)],
            Stats.GetHeroTimeUsageList());
    }
}
