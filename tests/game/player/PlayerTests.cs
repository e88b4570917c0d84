/*
 * Starts a game through the base class for most cases, then acts on the player and the static
 * controllers around him and compares the outcome, often several values at once as a tuple. The
 * cases cover names, saved records, rewards, levels, heroes and the strength of opponents. Some
 * pure calculations on the player's type are checked without starting a game. The controllers and
 * the balancing values are shared static state, so a test sets what it needs before it calls the
 * code that reads it.
 */
using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class PlayerTests : PlayerTest
{
    /// <summary>
    /// Looked up at each use, so a test that starts a second game gets the new player. It shares
    /// its name with the type, so static members can still be called through it.
    /// </summary>
    static Player Player => Player.Instance!;

    [Fact]
    public void ANameIsWrittenInCapitalsAndShownWithoutItsSuffix()
    {
        Start();
        var shown = new List<string>();
        Player.OnPlayerNameChanged.Add(shown.Add);
        Player.PlayerName = "ab";
        Player.TakeServersName("AB_CD");
        // Giving the old name again must not drop the suffix that came from the server: the
        // complete name stays AB_CD, and three changes cause only two announcements.
        Player.PlayerName = "ab";
        Player.OnPlayerNameChanged.Remove(shown.Add);

        Assert.Equal(["AB", "AB"], shown);
        Assert.Equal(("AB", "AB_CD", "AB_CD"), (Player.PlayerName, Player.PlayerNameComplete, Multiplayer.Client.Nick));
        // The suffix belongs to the account on this server.
        Assert.Equal("AB", Player.SaveValues().Text("PlayerName"));
    }

    [Fact]
    public void ASavedRecordReplacesThePlayer()
    {
        Start();
        // The record has no rubies, so the 30 expected below show that a missing entry leaves a
        // valid amount. The name loses its space, "ö" and "!", and becomes OLEBJRN.
        Player.LoadValues((JsonObject)JsonNode.Parse("""
            {
                "Gold": 5, "Level": 9, "XP": 3, "PlayerName": "Ole Björn!"
            }
            """)!);
        // Hero 7 has the latest StartTime, 12, yet 102 with 9 must lead, so the latest time alone
        // doesn't decide. Between 101 and 102, the later one wins.
        Player.LoadHeroes((JsonObject)JsonNode.Parse("""
            { "Heroes": { "101": { "Leads": { "StartTime": 5 } }, "102": { "Ownership": 1, "Locked": 1, "Leads": { "StartTime": 9 } }, "7": { "Leads": { "StartTime": 12 } } } }
            """)!);

        Assert.Equal((5, 30, 9, "OLEBJRN"), (CurrencyGold.Gold, CurrencyRuby.Rubies, Level.PlayerLevel, Player.PlayerName));
        Assert.Equal(102, Player.CurrentNation!.GetCurrentHero()!.Id);
    }

    [Fact]
    public void RewardsGoWhereTheyBelong()
    {
        Start();
        Player.AddReward(new(RewardType.Gold, 5));
        Player.AddReward(new(RewardType.Gold, -5));
        Player.AddReward(new(RewardType.Rubies, 6));
        Player.AddReward(new(RewardType.Globes, 7));
        // Exactly the required amount is enough to rise from level 1 to 2.
        Player.AddReward(new(RewardType.XP, Level.GetRequiredXp()));
        // The player has no handling for this kind of reward; it must end in a log line instead of
        // an exception.
        Player.AddReward(new(RewardType.Skill, 1));

        Assert.Equal((2005, 36, 17, 2), (CurrencyGold.Gold, CurrencyRuby.Rubies, CurrencyGlobe.Globes, Level.PlayerLevel));
        Assert.Contains("Implement 'Skill' Reward for Player!", Lines);
    }

    [Fact]
    public void APlayerWhoStartsOverAtLevelOneIsNoBeginner()
    {
        // One level below the maximum, so the next level-up wraps round to level 1 and raises the
        // prestige to 1.
        Start(Balancing.Instance.MaxPlayerLevel - 1);
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.Equal((1, 1), (Level.PlayerLevel, Level.PrestigeLevel));

        Assert.False(Player.IsLowLevelPlayer());
        var creator = new UnitCreator();
        // The difficulty is drawn at random, so up to 20 very easy bots in 100 are tolerated.
        Assert.InRange(Enumerable.Range(0, 100).Count(_ => creator.GetNextBotDifficulty().Strength == AiStrength.VeryEasy), 0, 20);
        // The level is 1 again, but a condition that asks for level 40 must still count as met.
        Assert.True(new UpgradeCondition(UpgradeConditonType.NationLevel, 40).CheckCondition());
        Assert.All(Player.CurrentNation!.GetOfferedHeroes().SelectMany(hero => hero.GetHeroSkills()), skill => Assert.Equal(LockState.Unlocked, skill.LockState));
        var quests = MissionController.Instance!;
        // With all goals done, the check has to bring new ones, and some of them must be meant for
        // more than level 1.
        foreach (var goal in quests.BattleQuest)
            goal.SetDone();
        quests.CheckCurrentMission();
        Assert.Contains(quests.BattleQuest, goal => goal.MinNationLevel > 1);
    }

    [Fact]
    public void AHeroBelongsToHisNation()
    {
        Start();
        Assert.Equal((103, null), (Player.GetNationHeroByID(103)!.Id, Player.GetNationHeroByID(205)?.Id));
    }

    [Fact]
    public void HeroesComeWithTheLevel()
    {
        Start(levelWithoutTutorial: 3);
        var nation = Player.CurrentNation!;
        Assert.DoesNotContain(nation.Heroes.Values, hero => hero.LockState == UpgradeSystem.LockState.Unlocked);

        Start(levelWithoutTutorial: 25);
        Assert.All(Player.CurrentNation!.Heroes.Values, hero => Assert.Equal(UpgradeSystem.Ownership.Owning, hero.Ownership));
    }

    /// <summary>
    /// The rows describe a ring that goes from 100 to 102 and ends with 104, or with 105 when the
    /// new hero is enabled. If he is disabled, he is outside the ring and is his own neighbour on
    /// both sides.
    /// </summary>
    [Theory]
    [InlineData(105, true, 100, 104)]
    [InlineData(100, true, 102, 105)]
    [InlineData(100, false, 102, 104)]
    [InlineData(105, false, 105, 105)]
    public void HeroesStandInARing(int hero, bool isNewHeroThere, int next, int previous)
    {
        Start();
        Balancing.Instance.IsNewHeroesEnabled = isNewHeroThere;
        var nation = Player.CurrentNation!;
        var current = nation.GetHeroByID(hero);
        Assert.Equal((next, previous), (nation.GetNextHeroInList(current)!.Id, nation.GetPreviousHeroInList(current)!.Id));
        Assert.Null(nation.GetNextHeroInList(null));
    }

    /// <summary>
    /// Strength moves by one step and stops at both ends: very hard can't rise, and very easy can't
    /// fall.
    /// </summary>
    [Theory]
    [InlineData(AiStrength.Easy, true, AiStrength.Medium)]
    [InlineData(AiStrength.VeryHard, true, AiStrength.VeryHard)]
    [InlineData(AiStrength.VeryEasy, false, AiStrength.VeryEasy)]
    public void BotsGetStrongerAndWeaker(AiStrength before, bool increase, AiStrength after) =>
        Assert.Equal(after, Player.GetAdjustedAiStrength(before, increase));

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(12, 0, 3)]
    [InlineData(10, 4, 2)]
    [InlineData(3, 4, 0)]
    [InlineData(4, 4, 1)]
    public void FightersMeetTheirLike(uint enemies, uint lost, int tier)
    {
        // The expected tiers fit the number of limits reached by enemies per loss: 10 / 4 = 2.5
        // reaches 1 and 2, so tier 2; 3 / 4 reaches none. Without losses, 12 enemies give the
        // highest tier.
        Balancing.Instance.MatchMakingTiers = [1, 2, 3];
        Assert.Equal(tier, Player.GetStrengthTier(enemies, lost));
    }

    [Fact]
    public void TheTutorialGivesTheFirstLevel()
    {
        Start(levelWithoutTutorial: null);
        // Setting the step is enough to raise the level; no experience is added here.
        TutorialController.Instance!.CurrentTutorialStep = 1;
        Assert.Equal(2, Level.PlayerLevel);
    }
}
