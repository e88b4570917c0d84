namespace Skirmora.Tests;

/// <summary>One person enters the battle of others with many accounts, and fights with none of them.</summary>
public sealed class HostileGuestsTests : WholeGameTest
{
    /// <summary>A little less than the seconds for which a new army can't be beaten, and a little more than a fallen one has to wait.</summary>
    const double Protection = 19, Rest = 2.5;

    const int SwarmsOfArmy = 4;

    Loki[] guests = [];

    static int CountBots(GamePlayer player) => player.Ask(() => SwarmSpawnController.Instance!.GetNumberOfBots());

    void Live(double seconds)
    {
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            Array.ForEach(guests, guest => guest.Live());
    }

    /// <summary>Five accounts take all the seats of Anna's room that bots had.</summary>
    GamePlayer Invade()
    {
        var anna = Start("ANNA");
        // No bots come or return while a contest makes the fallen wait.
        anna.Do(() => Balancing.Instance.LiveMissionDelayBetweenMissions = 1000);
        PressBattle(anna);
        Assert.Equal(5, CountBots(anna));
        var version = anna.Ask(() => NetworkController.Version);
        guests = [.. Enumerable.Range(0, 5).Select(_ => new Loki(battle, anna.Client.Room.Name, "Skirmora", version))];
        return anna;
    }

    /// <summary>The guests make no army, or let it fall and never return. Later they fight after all, and the bots that came stay away after their next fall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverIsAmongGuestsThatDontFightSoonHasEnemiesAgain(bool haveFallen)
    {
        var anna = Invade();
        if (haveFallen)
        {
            var armies = guests.Select(MakeArmy).ToArray();
            Live(0.5);
            Array.ForEach(armies, army => army.Swarms[0].Destroy());
        }
        Live(60);
        for (var second = 0; second < 60; second++, Live(1))
            Assert.Equal((6, 2), (anna.Client.Room.Players.Count, CountBots(anna)));
        if (haveFallen)
            return;

        Array.ForEach(guests, guest => MakeArmy(guest));
        Live(1);
        // The bots can't beat armies this large.
        anna.Do(() => SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army.IsPlayerGroup()).ToList().ForEach(army => army.GetSwarms().ForEach(swarm => swarm.BoidCount = 400)));
        Live(70);
        Assert.Equal(2, CountBots(anna));
        anna.Do(() =>
        {
            foreach (var bot in SwarmsController.Instance!.GetAllSwarmGroups().Where(army => !army.IsPlayerGroup()))
                foreach (var swarm in bot.GetSwarms().ToArray())
                    bot.DeactivateSwarm(swarm, false, SwarmController.HitByType.None, false);
        });
        Live(10);
        Assert.Equal(0, CountBots(anna));
    }

    /// <summary>Each guest gives his army up just before it could be beaten, and returns protected.</summary>
    [Fact]
    public void WhoeverIsAmongGuestsThatAreAlwaysProtectedMostlyFindsSomebodyToBeat()
    {
        var anna = Invade();
        (SharedObject Army, SharedObject[] Swarms)[] armies = [];
        var (looks, enemies) = (0, 0);
        for (var life = 0; life < 16; life++)
        {
            var lost = life % SwarmsOfArmy;
            // Swarms that were destroyed aren't replaced. Only somebody who has just entered gets new ones.
            if (lost == 0 && life > 0)
                Array.ForEach(guests, guest => guest.ComeAndGo());
            if (lost == 0)
                armies = [.. guests.Select(MakeArmy)];
            else
                Array.ForEach(armies, army => army.Army.Call("RequestRespawn", To.All, Vector2.Zero, (byte)1, (byte)0, false));
            // Only after the first minute do bots come to her aid.
            Look(Protection, counts: life > 2);
            Array.ForEach(armies, army => army.Swarms[lost].Destroy());
            Look(Rest, counts: life > 2);
        }
        Assert.True(enemies > 0.75 * looks, $"Somebody could be beaten in {enemies} of {looks} looks.");

        void Look(double seconds, bool counts)
        {
            for (var end = battle.Now + seconds; battle.Now < end; Live(0.5))
            {
                anna.Do(Fight);
                if (!counts)
                    continue;
                looks++;
                enemies += anna.Ask(IsSomebodyThere) ? 1 : 0;
            }
        }
    }

    static bool IsSomebodyThere() =>
        SwarmsController.Instance!.GetAllSwarmGroups().Exists(army => !army.IsMine() && army.GetSwarms().Exists(swarm => swarm.IsVulnerable));

    /// <summary>Six honest players fill a room, and need no bot.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(60)]
    public void WhoeverIsAmongPlayersThatFightNeedsNoBots(double othersComeAfter)
    {
        GamePlayer[] all = [.. Enumerable.Range(1, 6).Select(number => Start($"PLAYER{number}"))];
        PressBattle(all[0]);
        battle.Wait(othersComeAfter);
        foreach (var other in all[1..])
            other.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Wait(12);
        FightOn(30, all);
        Assert.Equal((6, 0), (all[0].Client.Room.Players.Count, CountBots(all[0])));
    }

    /// <summary>Makes an army of which the first swarm is on the battlefield.</summary>
    (SharedObject Army, SharedObject[] Swarms) MakeArmy(Loki guest)
    {
        var own = guest.Room.Local.Actor;
        var army = guest.Make("SwarmGroup", own);
        SharedObject[] swarms = [.. Enumerable.Range(0, SwarmsOfArmy).Select(_ => guest.Make("Swarm", own))];
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarms[0].Id, BoidCount = 5 }] }.LendBytes(), -1);
        return (army, swarms);
    }
}
