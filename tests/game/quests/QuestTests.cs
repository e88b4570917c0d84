/*
 * Plays through the player's battle quests and checks how goals are drawn, filled, ticked off,
 * saved and paid. A test begins with Start, which it calls again where it needs a restart, and
 * Pass gives the game the time in which it reacts. Progress goes in through CheckMission, either
 * directly or by raising the game's events. CheckFinishMission, CheckCurrentMission and
 * SetNextBattleQuest then move the quest on. The shared helpers read the current controllers and
 * the current goal at each use, so a value needed across such a step is copied first.
 */
namespace Skirmora.Tests;

public sealed class QuestTests : PlayerTest
{
    static MissionController Quests => MissionController.Instance!;

    /// <summary>
    /// Evaluated at each use, so the same expression means another goal once the quest has moved
    /// on. Tests that compare before and after keep the MissionID in a local.
    /// </summary>
    static Mission Goal => Quests.GetCurrentMission()!;

    /// <summary>Does what the current goal asks for.</summary>
    static void Reach() => Assert.True(Quests.CheckMission(Goal.MissionType, Goal.MissionTarget, Goal.TargetValue));

    /// <summary>Takes one quest after the other until this goal of the quest has the target.</summary>
    static void Await(MissionTarget target, Func<Mission> goal)
    {
        // The goal comes as a delegate because SetNextBattleQuest replaces it; a plain value would
        // be the old goal in every round. If the target is there already, no quest is skipped.
        for (var quests = 0; goal().MissionTarget != target; quests++)
        {
            // Counts 0 to 999 pass, so the test fails after 1000 skipped quests instead of looping
            // forever.
            Assert.True(quests < 1000, $"{target} never comes.");
            Quests.SetNextBattleQuest();
        }
    }

    static void Show(GameScreen screen) => MainUIController.Instance!.OpenScreen(screen);

    [Fact]
    public void EveryGoalHasItsPicture()
    {
        Start();
        var goals = Quests.GetAllMissionsForOverview();
        Assert.NotEmpty(goals);
        Assert.All(goals, goal => Assert.NotNull(SpritePool.Instance.GetMissionSprite(goal.MissionTarget)));
    }

    [Fact]
    public void AQuestOverSeveralBattlesEndsWithAChestThatPaysOnce()
    {
        Start();
        Pass(8);
        // The loop below plays one goal per battle and needs three different ones to end the
        // quest.
        Assert.Equal(3, Quests.BattleQuest.Select(goal => goal.MissionID).Distinct().Count());
        var gold = CurrencyGold.Gold;

        for (var battle = 0; battle < 3; battle++)
        {
            var goal = Goal.MissionID;
            Show(GameScreen.Battle);
            // One short of the target must not finish the goal: with a target of 5 this reports 4
            // and gets false. The single step after the restart then makes it 5.
            Assert.False(Quests.CheckMission(Goal.MissionType, Goal.MissionTarget, Goal.TargetValue - 1));
            SaveController.Instance!.Save();

            // After a restart the last open goal comes first, with the same progress as before.
            Start();
            Assert.Equal((goal, Goal.TargetValue - 1), (Goal.MissionID, Goal.CurrentValue));
            Show(GameScreen.Battle);
            Quests.CheckMission(Goal.MissionType, Goal.MissionTarget, 1);
            Quests.CheckFinishMission();
            // On the battle screen the reached goal stays the current one after
            // CheckFinishMission, and nothing is paid yet.
            Assert.Equal(goal, Goal.MissionID);
            Assert.Equal(0, Cards);

            // The program is restarted right after the goal is reached, so the goal is only ticked off after the restart.
            SaveController.Instance!.Save();
            Start();
            Pass(6);
            Assert.NotEqual(goal, Goal.MissionID);
        }

        // The contents of the first few chests are fixed, and the very first holds the card that this test counts.
        Assert.Equal(1, Cards);
        Assert.True(UIFeedbackController.Instance!.Find<UIQuestChest>().IsOn);
        // Null means that the content was already handed out when the card arrived, so nothing is
        // left to pay a second time.
        Assert.Null(Quests.TakeWonContent());
        Assert.Equal(0, Quests.GetMissionChestProgress());
        Assert.Equal(3, Quests.GetAllMissionsForOverview().Count(goal => goal.IsDone()));

        // The test does not save before this restart. If the state of the last Save came back, the
        // third goal would be ticked off again and the chest would be on again.
        Start();
        Pass(6);
        Assert.Equal((1, gold), (Cards, CurrencyGold.Gold));
        Assert.False(UIFeedbackController.Instance!.Find<UIQuestChest>().IsOn);
    }

    [Fact]
    public void ARestartChangesNoGoal()
    {
        Start();
        Pass(8);
        Reach();
        Quests.CheckFinishMission();
        var goal = Goal.MissionID;
        Start();
        Assert.Equal(goal, Goal.MissionID);
    }

    /// <summary>A server or a version with a fault has saved goals that nobody could reach, or that end like the tutorial's, without another one.</summary>
    [Theory]
    [InlineData("targetValue", int.MaxValue)]
    [InlineData("missionMode", (int)MissionMode.Tutorial)]
    public void NoSavedGoalIsThePlayersLast(string key, int value)
    {
        Start();
        var saved = Quests.SaveValues();
        // The bad value goes into every saved goal, so the quest holds no sound goal to fall back
        // on.
        foreach (var goal in saved.List("BattleQuest")!)
            goal![key] = value;
        Quests.LoadValues(saved);
        // Four rounds are one more than the three goals of a quest, so the run has to get past the
        // loaded ones.
        for (var i = 0; i < 4; i++)
        {
            // 10,000 must be enough at once. A target still at int.MaxValue would take more than
            // 200,000 such reports.
            Assert.True(Quests.CheckMission(Goal.MissionType, Goal.MissionTarget, 10_000));
            Quests.CheckFinishMission();
        }
    }

    /// <summary>
    /// Tells whether a chest has paid: 0 before the first one, 1 after it, and more if it paid
    /// twice.
    /// </summary>
    static int Cards => SkillCardController.Instance!.GetSkillDataById(1051).Amount;

    [Fact]
    public void TheChestOfAPlayerWhoFightsOnIsShownLater()
    {
        Start();
        Pass(8);
        Show(GameScreen.Battle);
        for (var i = 0; i < 3; i++)
        {
            Reach();
            Quests.CheckCurrentMission();
        }
        // The card is already there while the battle screen is open, so the payment does not wait
        // for the chest to be shown.
        Assert.Equal(1, Cards);
        Show(GameScreen.MainScreen);
        Pass(4);
        Assert.True(UIFeedbackController.Instance!.Find<UIQuestChest>().IsOn);
        // Showing the chest later must not pay again.
        Assert.Equal(1, Cards);
    }

    [Fact]
    public void EveryLevelGetsGoalsInItsReach()
    {
        foreach (var level in (int[])[1, 5, 20])
        {
            Start(level);
            for (var i = 0; i < 60; i++)
            {
                Assert.True(Goal.MinNationLevel <= level);
                Assert.DoesNotContain(Goal.MissionTarget, (MissionTarget[])[MissionTarget.PlayWithDragon, MissionTarget.KillWithPoisonCloud]);
                // Hero goals may only come from HeroUnlockLevel on; below it the second condition
                // has to be false.
                Assert.False(level < Balancing.Instance.HeroUnlockLevel && Goal.MissionType == MissionType.Hero);
                var last = Goal.MissionID;
                Reach();
                Quests.CheckCurrentMission();
                // Without a new goal each round, the 60 rounds would check the same one again and
                // again.
                Assert.NotEqual(last, Goal.MissionID);
            }
        }
    }

    /// <param name="deeds">What the player has done since getting the goal.</param>
    [Theory]
    [InlineData(MissionTarget.RentASkill, 20, "buys forge", true)]
    [InlineData(MissionTarget.RentASkill, 20, "buys forge, buys skills", false)]
    [InlineData(MissionTarget.NugrimUsage, 10, "", true)]
    [InlineData(MissionTarget.NugrimUsage, 9, "", false)]
    [InlineData(MissionTarget.PlayWithGoat, 20, "", false)]
    [InlineData(MissionTarget.PlayWithGoat, 20, "rents goat", true)]
    [InlineData(MissionTarget.PlayWithGoat, 20, "buys goat, rents goat", true)]
    // The goal takes two battles with the goat. Here the player has rented both levels of the goat at once, and both rentals end after one battle.
    [InlineData(MissionTarget.PlayWithGoat, 20, "rents goat, rents goat", false)]
    [InlineData(MissionTarget.PlayWithGoat, 20, "rents goat, fights, rents goat", true)]
    public void AGoalOutOfReachMakesRoomForAnother(MissionTarget target, int level, string deeds, bool stays)
    {
        Start(level);
        Await(target, () => Quests.BattleQuest[0]);
        // An empty text splits into one empty deed, which matches no case in Do and so changes
        // nothing.
        foreach (var deed in deeds.Split(", "))
            Do(deed);
        SaveController.Instance!.Save();

        Start(level);
        Pass(1);
        Assert.Equal(stays, Quests.BattleQuest[0].MissionTarget == target);
        // A replacement must not repeat one of the two goals that remain.
        Assert.Equal(3, Quests.BattleQuest.Select(goal => goal.MissionID).Distinct().Count());
        Assert.Contains(Goal, Quests.BattleQuest);
    }

    static void Do(string deed)
    {
        var forge = UpgradeController.Instance!;
        var goat = forge.GetUpgradeByID(UpgradeController.Goat)!;
        switch (deed)
        {
            case "buys forge":
                foreach (var upgrade in forge.GetArmyUpgrades().Where(upgrade => upgrade.UpgradeState == UpgradeState.Open))
                    upgrade.BuyBack([.. upgrade.GetSubUpgradeList()]);
                break;
            case "buys skills":
                foreach (var skill in Player.Instance!.CurrentNation!.Heroes.Values.SelectMany(hero => hero.GetHeroSkills()).Where(skill => skill.LockState == LockState.Unlocked))
                    skill.FinishUpgrade(isPermanent: true);
                break;
            case "buys goat": goat.FinishUpgrade(isPermanent: true); break;
            case "rents goat": goat.FinishUpgrade(isPermanent: false); break;
            // Reports to the first goal itself, so it counts even if another goal is current. With
            // one of the two battles done, a single further rental is enough.
            case "fights": Quests.BattleQuest[0].CheckMission(MissionType.Forge, MissionTarget.PlayWithGoat, 1); break;
        }
    }

    [Fact]
    public void WhatArmiesDoIsReported()
    {
        Start();
        const int enemy = 77;
        var me = Multiplayer.Client.LocalPlayer.Actor;
        (MissionTarget Target, Action Do, int Counts)[] cases =
        [
            (MissionTarget.Move, () => SwarmGroupController.OnNewSwarmGroupMoveOrder.Raise(me, default), 1),
            (MissionTarget.Move, () => SwarmGroupController.OnNewSwarmGroupMoveOrder.Raise(enemy, default), 0),
            (MissionTarget.Army, () => SwarmGroupController.OnPlayerKilled.Raise(enemy, 78, true, default), 1),
            (MissionTarget.Army, () => SwarmGroupController.OnPlayerKilled.Raise(me, enemy, true, default), 0),
            (MissionTarget.Tree, () => SwarmGroupController.OnShowHideGroup.Raise(me, true, true, true), 1),
            (MissionTarget.Tree, () => SwarmGroupController.OnShowHideGroup.Raise(me, true, true, false), 0),
            (MissionTarget.Split, () => ActiveSkill.OnSkillUsed.Raise(me, ActiveSkillType.Split), 1),
            (MissionTarget.RangeFire, () => ActiveSkill.OnSkillUsed.Raise(me, ActiveSkillType.RangeAttack), 1),
            (MissionTarget.CriticalHit, () => SwarmsController.OnPlayerSwarmHitCritical.Raise(0), 1),
            (MissionTarget.RespawnWithPotion, () => BuffController.OnPotionBuffUsed.Raise(105), 1),
            (MissionTarget.PowerUp, () => ConquerObject.OnObjectSuccessfulConquered.Raise(me, ConquerObject.Type.PowerUp, default, 0), 1),
            (MissionTarget.Camp, () => ConquerObject.OnObjectSuccessfulConquered.Raise(me, ConquerObject.Type.MercenaryCamp, default, 0), 1),
            (MissionTarget.Camp, () => ConquerObject.OnObjectSuccessfulConquered.Raise(enemy, ConquerObject.Type.MercenaryCamp, default, 0), 0),
            (MissionTarget.RuneStone, () => ConquerObject.OnObjectSuccessfulConquered.Raise(me, ConquerObject.Type.RuneStone, default, 0), 1),
            (MissionTarget.Treasure, () => ConquerObject.OnObjectSuccessfulConquered.Raise(me, ConquerObject.Type.Treasure, default, 0), 1),
            (MissionTarget.Treasure, () => ConquerObject.OnObjectSuccessfulConquered.Raise(me, ConquerObject.Type.TreasureSkill, default, 0), 1),
            (MissionTarget.Gold, () => FoundGold.Take(1, default), 1),
        ];
        foreach (var (target, happen, counts) in cases)
        {
            Await(target, () => Goal);
            happen();
            // The target stands on both sides only so that a failure names its case.
            Assert.Equal((target, counts), (target, Goal.CurrentValue));
            // Gives the next case a fresh goal. The second Move case expects 0, but would find the
            // 1 of the first if Await accepted the same goal again.
            Quests.SetNextBattleQuest();
        }
    }

    [Fact]
    public void ReportsLeaveNoGarbage()
    {
        Start();
        // A first run takes the allocations that happen only once, so that they don't count in the
        // measured run.
        Report(1000);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Report(1000);
        // The counter covers this thread only and never falls, so equality means that not one byte
        // was allocated in 1000 reports.
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    static void Report(int times)
    {
        for (var i = 0; i < times; i++)
            Quests.CheckMission(MissionType.MapProp, MissionTarget.Soldier, 1);
    }
}
