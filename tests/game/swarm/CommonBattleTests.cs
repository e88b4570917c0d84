using Skirmora.ActiveSkills;
using Skirmora.Environments;
using Skirmora.Pickups;
using Skirmora.SwarmLogic;

namespace Skirmora.Tests;

public sealed class CommonBattleTests : IDisposable
{
    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    GamePlayer[] Begin(int players, int bots)
    {
        var all = Enumerable.Range(1, players).Select(number => battle.Join($"Player {number}", Arena.Prepare)).ToArray();
        all[0].Do(() =>
        {
            Multiplayer.Client.Room.Properties.Set(Arena.RoomOf(seed: 77));
            Multiplayer.Client.Room.LoadMap(Arena.Name);
        });
        battle.Wait(1);
        foreach (var player in all)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        all[0].Do(() => UnitCreator.Instance!.CreateBots(bots));
        battle.Wait(3);
        return all;
    }

    /// <summary>Each player taps somewhere, or splits the army.</summary>
    void Play(IEnumerable<GamePlayer> players, int seconds)
    {
        for (; seconds > 0; seconds -= 2)
        {
            foreach (var player in players)
                player.Do(GiveRandomOrder);
            battle.Wait(2);
        }
    }

    static void GiveRandomOrder()
    {
        var army = SwarmGroupController.Instance!;
        var point = EnvironmentController.Instance!.GetFreePoint();
        switch (Dice.Rules.Int(0, 5))
        {
            case 0: army.MoveToSwarmCenter(point); break;
            case 1: army.Object.Get<ActiveSkillSplit>()!.UseSkill(); break;
            default: army.MoveToPoint(point); break;
        }
        if (!army.IsAlive())
            army.Respawn(isBot: false, forceRespawn: true);
    }

    /// <summary>Whoever touches fights on, so what the others see now is what the master saw within the last second.</summary>
    void AssertAllCountAlike(GamePlayer master, params GamePlayer[] others)
    {
        var seen = new HashSet<string>();
        for (var frames = 0; frames < 20; frames++)
        {
            seen.UnionWith(master.Ask(Arena.CountSoldiers));
            battle.Wait(Time.Step);
        }
        seen.UnionWith(master.Ask(Arena.CountSoldiers));
        foreach (var player in others)
            Assert.Subset(seen, player.Ask(Arena.CountSoldiers).ToHashSet());
    }

    static string[] Names() => [.. SwarmsController.Instance!.GetAllSwarmGroups().Select(army => army.GetPlayerName()).Order()];

    static string[] FreeSoldiers()
    {
        var groups = new List<Mercenary>();
        UnitCreator.Instance!.Object.CollectInChildren(groups);
        return [.. groups.Select(group => $"{group.Object.Position}")];
    }

    [Fact]
    public void EverybodySeesTheSameFreeSoldiersAndBots()
    {
        var players = Begin(players: 3, bots: 4);
        var late = battle.Join("Player 4", Arena.Prepare);
        battle.Wait(3);
        var (names, soldiers) = (players[0].Ask(Names), players[0].Ask(FreeSoldiers));
        Assert.Equal(7, names.Distinct().Count());
        Assert.Equal(496, soldiers.Length);
        foreach (var player in players.Append(late))
        {
            Assert.Equal(names, player.Ask(Names));
            Assert.Equal(soldiers, player.Ask(FreeSoldiers));
        }
    }

    [Fact]
    public void AfterTenMinutesAllCountTheSameSoldiers()
    {
        var players = Begin(players: 3, bots: 5);
        Play(players, seconds: 600);
        AssertAllCountAlike(players[0], players[1], players[2]);
    }

    [Fact]
    public void TheProtectionOfNewcomersEndsForEverybody()
    {
        var players = Begin(players: 2, bots: 0);
        battle.Wait(10);
        foreach (var player in players)
            Assert.False(player.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Exists(army => army.GetSwarms()[0].IsInvincible())));
    }

    [Fact]
    public void NobodyGivesSoldiersToThemselves()
    {
        var players = Begin(players: 2, bots: 0);
        var before = players[0].Ask(Arena.CountSoldiers);
        players[1].Do(() =>
        {
            var army = SwarmGroupController.Instance!;
            army.GetSwarms()[0].BoidCount = 400;
            army.RequestOnGroupUpdateForNewPlayer(-1);
            army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
            army.DeactivateSwarm(SwarmsController.Instance!.GetAllSwarmGroups()[0].GetSwarms()[0], false, SwarmController.HitByType.None, false);
        });
        battle.Wait(1);
        Assert.Equal(before, players[0].Ask(Arena.CountSoldiers));
    }

    [Fact]
    public void NobodyBeginsWithAHugeArmy()
    {
        var master = Begin(players: 1, bots: 0)[0];
        battle.Join("Cheat", Arena.Prepare).Do(() =>
        {
            Balancing.Instance.PlayerLegionToBoidSize = [400, 400, 400];
            UnitCreator.Instance!.CreatePlayer(1);
        });
        battle.Wait(1);
        Assert.Equal(5, master.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Sum(army => army.GetGroupBoidCount())));
    }

    [Fact]
    public void TheBotsGoOnWhenTheMasterDies()
    {
        var players = Begin(players: 3, bots: 5);
        Play(players, seconds: 60);
        players[0].Die();
        battle.Wait(20);
        Play(players[1..], seconds: 60);
        AssertAllCountAlike(players[1], players[2]);

        static string[] Places() =>
            [.. SwarmsController.Instance!.GetAllSwarmGroups().Where(army => !army.IsPlayerGroup()).Select(army => $"{army.GetGroupCenter()}")];
        var before = players[1].Ask(Places);
        battle.Wait(8);
        Assert.Equal(5, before.Length);
        Assert.Empty(before.Intersect(players[1].Ask(Places)));
    }
}
