using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class LevelTests : GameTest
{
    readonly List<int> levels = [];
    readonly List<(float, int)> progress = [];

    public LevelTests()
    {
        Balancing.Instance.MaxPlayerLevel = 10;
        Balancing.Instance.PlayerLevelXpCurve = new((1, 100), (9, 900));
        Level.OnLevelUp.Add(levels.Add);
        Level.OnProgressChanged.Add(TellProgress);
    }

    public override void Dispose()
    {
        Level.OnLevelUp.Remove(levels.Add);
        Level.OnProgressChanged.Remove(TellProgress);
        base.Dispose();
    }

    void TellProgress(float share, int levelUps) => progress.Add((share, levelUps));

    [Theory]
    [InlineData(1, 0, 0, 1, 0, 0, "")]
    [InlineData(1, 0, 99, 1, 99, 0, "")]
    [InlineData(1, 40, 60, 2, 0, 0, "2")]
    [InlineData(1, 0, 650, 4, 50, 0, "2, 3, 4")] // the first three levels take 100 + 200 + 300 XP, so 50 are left
    [InlineData(9, 800, 150, 1, 50, 1, "11")] // after a prestige, level 1 is announced as 11
    [InlineData(9, 0, 1050, 2, 50, 1, "11, 12")]
    [InlineData(14, 800, 150, 1, 50, 1, "11")] // only a newer version has level 14
    [InlineData(3, 50, -80, 3, 0, 0, "")]
    public void XpRaiseTheLevelAndThePrestige(int level, int xp, int gain, int newLevel, int newXp, int prestige, string told)
    {
        Settings.SetInt("PlayerLevel", level);
        Settings.SetInt("XP", xp);
        var before = LevelMark.Now;

        Level.AddXp(gain);

        Assert.Equal((newLevel, newXp, prestige), (Level.PlayerLevel, Level.CurrentXp, Level.PrestigeLevel));
        Assert.Equal(told, string.Join(", ", levels));
        var (share, levelUps) = Assert.Single(progress);
        Assert.Equal(Math.Max(0, newXp) / (float)(newLevel * 100), share);
        Assert.Equal((levels.Count, levels.Count), (levelUps, LevelMark.Now.LevelsSince(before)));
    }

    /// <summary>A server or a version with a fault has saved impossible numbers.</summary>
    [Theory]
    [InlineData(1, int.MaxValue, 0)]
    [InlineData(1, int.MinValue, 0)]
    [InlineData(3, 0, int.MaxValue)]
    [InlineData(int.MaxValue, 0, int.MaxValue)]
    public void WhateverIsSavedThePlayerHasALevelAndReachesTheNext(int level, int xp, int prestige)
    {
        Level.LoadFromCloud(new() { ["Level"] = level, ["XP"] = xp, ["PrestigeLevel"] = prestige });
        Assert.True(Level.LevelOfAllRounds > 0);
        Level.AddXp(900);
        Assert.Contains(progress, static told => told.Item2 is > 0 and < 1000);
    }

    [Fact]
    public void ALevelThatAsksForNothingIsLeftOnceAGain()
    {
        Balancing.Instance.PlayerLevelXpCurve = new((1, 0));
        Level.AddXp(0);
        Assert.Equal((2, 1), (Level.PlayerLevel, Level.GetLevelProgress()));
    }

    [Fact]
    public void ARecordKeepsLevelPrestigeAndXp()
    {
        Settings.SetInt("PrestigeLevel", 3);
        Settings.SetInt("XP", 5);
        var record = new JsonObject();
        Level.SaveToCloud(record);
        Level.ResetLevel();
        Assert.Equal(0, Level.PrestigeLevel);

        Level.LoadFromCloud(record);
        Level.LoadFromCloud([]);
        Assert.Equal((1, 3, 5), (Level.PlayerLevel, Level.PrestigeLevel, Level.CurrentXp));
    }
}
