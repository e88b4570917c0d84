namespace Skirmora.Tests;

/// <summary>A master who hands out points for things that never happened.</summary>
public sealed class HostilePointsTests : WholeGameTest
{
    [Fact]
    public void AMastersFriendWinsNoMoreByComingBackAgainAndAgain()
    {
        var (anna, bo, loki) = ServeLoki();
        var friend = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        friend.Room.Local.Properties[LeaderboardController.ComesBackKey] = true;
        for (var visits = 0; visits < 3; visits++)
        {
            battle.Wait(0.5);
            friend.Make("SwarmGroup", friend.Room.Local.Actor);
            for (var end = battle.Now + 2; battle.Now < end; battle.Wait(Time.Step))
            {
                friend.Live();
                loki.Live();
                LetBotsBeStruck(anna, loki, friend.Room.Local.Actor);
            }
            Assert.Equal((true, null, null), (loki.Room.IsMaster, Winner(anna), Winner(bo)));
            Assert.All(new[] { anna, bo }, player => Assert.InRange(LokisPoints(player), 700, 900));
            friend.ComeAndGo();
        }
    }

    /// <summary>The master makes Anna beat the same bots again and again, and lose her own army just as often.</summary>
    [Fact]
    public void OneRoundDoesNotSpoilAPlayersStatistics()
    {
        var (anna, _, loki) = ServeLoki();
        var annas = anna.Client.LocalPlayer.Actor;
        for (var end = battle.Now + 60; battle.Now < end; battle.Wait(Time.Step))
        {
            loki.Live();
            var armies = anna.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().OrderByDescending(army => army.IsMine()).ThenBy(army => army.IsPlayerGroup())
                .Select(army => (army.Object.Get<NetworkView>()!.Shared.Id, army.GetSwarms().Concat(army.GetSwarmPool()).First().GetSwarmId())).ToArray());
            foreach (var (id, swarm) in armies.Take(3))
            {
                var army = loki.Room.Objects.Find(id)!;
                army.Call("RequestRespawn", To.All, default(Vector2), (byte)1, (byte)0, true);
                army.Call("OnGroupUpdate", To.All, new GroupPackage { Timestamp = battle.Now + 100, SwarmPackages = [new() { SwarmID = swarm, BoidCount = 5 }] }.LendBytes());
                army.Call("RequestHitByAttack", To.All, swarm, annas, 500, (int)SwarmController.HitByType.RangeAttack);
                army.Call("RequestDestroyOnMerge", To.All, annas, default(Vector2), (byte)0, (byte)0);
            }
        }
        Assert.InRange(anna.Ask(() => PlayerStats.Instance!.EnemiesAnnihilated), 1u, 13u);
        Assert.InRange(anna.Ask(() => PlayerStats.Instance!.OwnArmyAnnihilated), 1u, 13u);
    }

    /// <summary>Makes the hostile master claim that each bot has many soldiers and has just been hit by the attacker.</summary>
    void LetBotsBeStruck(GamePlayer witness, Loki master, int attacker)
    {
        var bots = witness.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Where(army => !army.IsPlayerGroup() && army.IsAlive())
            .Select(army => (army.Object.Get<NetworkView>()!.Shared.Id, army.GetSwarms()[0].GetSwarmId())).ToArray());
        foreach (var (id, victim) in bots)
        {
            var bot = master.Room.Objects.Find(id)!;
            var state = new SwarmPackage { SwarmID = victim, BoidCount = 600, SubSwarmState = (byte)SwarmController.SubSwarmState.Normal };
            bot.Call("OnGroupUpdate", To.All, new GroupPackage { Timestamp = battle.Now + 100, SwarmPackages = [state] }.LendBytes());
            bot.Call("RequestHitByAttack", To.All, victim, attacker, 500, (int)SwarmController.HitByType.RangeAttack);
        }
    }

    static long LokisPoints(GamePlayer witness) => witness.Ask(() =>
        LeaderboardController.Instance!.GetCurrentLeaderboard().Where(row => row.Key.Nick.Contains("Loki")).Max(row => (long)row.Value.Score));
}
