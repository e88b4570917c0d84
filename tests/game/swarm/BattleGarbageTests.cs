namespace Skirmora.Tests;

/// <summary>A battle must make hardly any garbage, because the picture freezes while garbage is collected.</summary>
public sealed class BattleGarbageTests : GameTest
{
    const int Turns = 40, StepsOfTurn = 100, Soldiers = 300;

    /// <summary>
    /// The most bytes of garbage per step, apart from messages. Most steps make none, but a new number on the screen needs a new text, and a pool may
    /// still grow.
    /// </summary>
#if DEBUG
    // Code that isn't optimized also boxes flags and enumerators.
    const double Most = 60;
#else
    const double Most = 10;
#endif

    [Fact]
    public void SkillsMakeNoGarbageButMessages()
    {
        Begin();
        EquipAll();
        Assert.InRange(PlayUntilQuiet(UseSkills), 0, Most);

        static void UseSkills(int step)
        {
            for (var i = 0; i < Armies.Count; i++)
            {
                var (skills, target) = (Armies[i].GetActiveSkills(), Armies[(i + 1) % Armies.Count].GetGroupCenter());
                Armies[i].UseHeroSkill(target);
                for (var j = 0; j < skills.Count; j++)
                    skills[j].UseSkill(target);
            }
        }
    }

    /// <summary>Replaces the bots by others that have all cards among them, and gives each army a hero.</summary>
    static void EquipAll()
    {
        var (cards, bots) = (SkillCardController.Instance!, Armies.Where(army => !army.IsPlayerGroup()).ToList());
        bots.ForEach(static bot => bot.Object.Destroy());
        for (var i = 0; i < bots.Count; i++)
            UnitCreator.Instance!.CreateBots(1, skillId1: CardAt(2 * i), skillId2: CardAt(2 * i + 1));
        Pass(3);
        var heroes = Enum.GetValues<Hero.HeroIds>().Except([Hero.HeroIds.None]).ToArray();
        foreach (var (i, army) in Armies.Index())
            army.LeadBy(cards.GetHeroSkillDataByHeroId((int)heroes[i % heroes.Length], stars: 3));
        Assert.Empty(cards.Skills.Except(Armies.SelectMany(army => army.GetActiveSkills()).Select(skill => skill.Type)));

        int CardAt(int place) => cards.GetActiveSkillData(cards.Skills[place % cards.Skills.Count])!.Id + 1;
    }

    [Fact]
    public void PrizesMakeNoGarbageButMessages()
    {
        Begin();
        Assert.InRange(PlayUntilQuiet(UsePrizes), 0, Most);

        static void UsePrizes(int step)
        {
            if (step % 20 != 0)
                return;
            var army = Armies[step / 20 % Armies.Count];
            army.CurrentPowerUpManager.SetNewPowerUp((PowerUp.PowerUpType)(1 + step / 20 % 3), PowerUp.PowerUpType.None, number: 1);
            army.SendUsePowerUp();
        }
    }

    static List<SwarmGroupController> Armies => SwarmsController.Instance!.GetAllSwarmGroups();

    static void Begin()
    {
        (Log.Level, DebugController.IsDebugBuild) = (LogLevel.Error, false);
        // Without the web, the tuning file is applied in the first frame. If it arrived later, it would undo the changes below.
        PlayerTest.CutOffWeb();
        Registry.Fill();
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        Scenes.Load(Skirmish.Name);
        Pass(3);
        (Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (1_000_000, int.MaxValue);
    }

    /// <summary>
    /// Code makes extra garbage until the runtime has optimized it, so this repeats the fights until there is little. Real garbage wouldn't go away.
    /// </summary>
    static double PlayUntilQuiet(Action<int> act)
    {
        var least = double.MaxValue;
        for (var tries = 0; tries < 20 && least > Most; tries++)
            least = Math.Min(least, Play(act));
        return least;
    }

    /// <summary>
    /// Makes all armies fight, with new soldiers in each turn, and returns the median turn's garbage per step: a pool that
    /// grows in a few turns doesn't count.
    /// </summary>
    static double Play(Action<int> act)
    {
        var turns = new long[Turns];
        for (var turn = 0; turn < Turns; turn++)
        {
            Refresh();
            var before = Taken;
            for (var step = 0; step < StepsOfTurn; step++)
            {
                act(turn * StepsOfTurn + step);
                App.Frame();
            }
            turns[turn] = Taken - before;
        }
        Array.Sort(turns);
        return (double)turns[Turns / 2] / StepsOfTurn;
    }

    /// <summary>All memory that this thread has ever allocated, except for messages.</summary>
    static long Taken => GC.GetAllocatedBytesForCurrentThread() - Multiplayer.Client.Traffic.Memory;

    static void Refresh()
    {
        foreach (var army in Armies)
        {
            if (!army.IsAlive())
                army.Respawn(isBot: !army.IsPlayerGroup(), forceRespawn: true);
            foreach (var swarm in army.GetSwarms())
                swarm.BoidCount = Soldiers / army.GetSwarmCount();
        }
    }
}
