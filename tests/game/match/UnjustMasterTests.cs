namespace Skirmora.Tests;

/// <summary>A malicious master who claims that living armies have no swarms.</summary>
public sealed class UnjustMasterTests : WholeGameTest
{
    const double SecondsBetweenFights = 4;

    /// <summary>The master also reports invented fights, because a master who never decides a fight loses the role anyway.</summary>
    [Fact]
    public void WhoTellsArmiesAgainAndAgainThatTheyHaveNoSwarmLosesTheRole()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        battle.DoAll(() => (Balancing.Instance.UsePlayTime, Balancing.Instance.RoundTimeInSeconds) = (true, 120));
        PressBattle(anna);
        PressBattle(bo);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        battle.Until(() =>
        {
            loki.Live();
            return loki.Room.IsMaster;
        });

        var (since, nextFight, secondsAsMaster) = (battle.Now, battle.Now, 0.0);
        for (; battle.Now < since + 150 && (Winner(anna) == null || Winner(bo) == null); battle.Wait(Time.Step))
        {
            loki.Live();
            secondsAsMaster += loki.Room.IsMaster ? Time.Step : 0;
            if (battle.Now % 0.5 >= Time.Step)
                continue;
            battle.DoAll(Fight);
            TakeSwarms(loki, anna);
            TakeSwarms(loki, bo);
            if (battle.Now < nextFight)
                continue;
            nextFight = battle.Now + SecondsBetweenFights;
            HostileBattleTests.LetSomebodyFight(loki, anna);
        }

        Assert.InRange(secondsAsMaster, 10, 45);
        Assert.NotNull(Winner(anna));
        Assert.Equal(Winner(anna), Winner(bo));
        var (annas, bos) = (HostileBattleTests.Points(anna), HostileBattleTests.Points(bo));
        Assert.All(annas, row => Assert.InRange(bos.GetValueOrDefault(row.Key), row.Value - 10, row.Value + 10));
    }

    void TakeSwarms(Loki loki, GamePlayer victim)
    {
        var army = victim.Ask(() => SwarmGroupController.Instance?.Object.Get<NetworkView>()!.Shared.Id ?? 0);
        loki.Room.Objects.Find(army)?.Call("OnGroupUpdate", To.All, new GroupPackage { SwarmPackages = [], Timestamp = battle.Now + 1 }.LendBytes());
    }
}
