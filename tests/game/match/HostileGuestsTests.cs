namespace Skirmora.Tests;

/// <summary>One person enters the battle of others with many accounts, and fights with none of them.</summary>
public sealed class HostileGuestsTests : WholeGameTest
{
    Loki[] guests = [];

    static int CountBots(GamePlayer player) => player.Ask(() => SwarmSpawnController.Instance!.GetNumberOfBots());

    void Live(double seconds)
    {
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            Array.ForEach(guests, guest => guest.Live());
    }

    /// <summary>Five accounts take all the seats of Anna's room that bots had. They make no army, or let it fall and never return.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverIsAmongGuestsThatDontFightSoonHasEnemiesAgain(bool haveFallen)
    {
        var anna = Start("ANNA");
        PressBattle(anna);
        Assert.Equal(5, CountBots(anna));
        var version = anna.Ask(() => NetworkController.Version);
        guests = [.. Enumerable.Range(0, 5).Select(_ => new Loki(battle, anna.Client.Room.Name, "Skirmora", version))];
        if (haveFallen)
            Array.ForEach(guests, LoseArmy);
        Live(60);
        for (var second = 0; second < 60; second++, Live(1))
            Assert.Equal((6, 2), (anna.Client.Room.Players.Count, CountBots(anna)));
        if (haveFallen)
            return;

        // Now the guests fight. So no bot returns from its next fall.
        Array.ForEach(guests, guest => MakeArmy(guest));
        Live(30);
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

    void LoseArmy(Loki guest)
    {
        var swarm = MakeArmy(guest);
        Live(0.5);
        swarm.Destroy();
    }

    static SharedObject MakeArmy(Loki guest)
    {
        var own = guest.Room.Local.Actor;
        var (army, swarm) = (guest.Make("SwarmGroup", own), guest.Make("Swarm", own));
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5 }] }.LendBytes(), -1);
        return swarm;
    }
}
