namespace Skirmora.Tests;

/// <summary>Attacks that strike an area, and that the other players only see after a delay.</summary>
public sealed class CommonZoneTests : IDisposable
{
    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ArrowsAndFireCostEverywhereTheSameAlsoWhenTheMasterLeavesMeanwhile(bool masterLeaves)
    {
        var players = new[] { "Anna", "Bo", "Cai" }.Select(name => battle.Join(name, Prepare)).ToArray();
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        foreach (var player in players)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        players[0].Do(() => UnitCreator.Instance!.CreateBots(1));
        battle.Wait(1);
        // Does this twice, because soldiers who are still joining the first time would make an army larger than 100.
        for (var times = 0; times < 2; times++)
        {
            foreach (var player in players)
                player.Do(TakePlaces);
            battle.Wait(1);
        }

        players[1].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.RangeAttack, SwarmsController.Instance!.GetSwarmGroupByID(3)!.GetGroupCenter()));
        players[0].Do(() => SwarmsController.Instance!.GetAllSwarmGroups().First(army => !army.IsPlayerGroup())
            .UseActiveSkill(ActiveSkillType.RangeAttack, SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetGroupCenter()));
        battle.Wait(1);
        if (masterLeaves)
        {
            players[0].Client.Disconnect();
            battle.Wait(0.5);
            players[0].Die();
            players = players[1..];
        }
        players[^1].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.Dragon));
        battle.Wait(4);

        Assert.All(players, player => Assert.Equal("85 60", player.Ask(CountVictims)));
        Assert.All(players, player => Assert.Equal(players[0].Ask(Arena.CountSoldiers), player.Ask(Arena.CountSoldiers)));
        Assert.All(players, player => Assert.True(player.Ask(() => SceneObject.Find(RangeAttackTargetZone.Name) == null)));
        // Each client must count the same points by itself, because the master's table corrects only small differences.
        var points = players.Select(player => player.Ask(() => LeaderboardController.Instance!.GetScoreOfPlayer(2))).ToArray();
        Assert.All(points, sum => Assert.Equal(points[0], sum));
        Assert.InRange(points[0], 400u, 600u);
    }

    static void Prepare()
    {
        Arena.Prepare();
        Scenes.Lasting.Add(new SceneObject("match") { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        (Balancing.Instance.ScoreToPointsFactor, Balancing.Instance.PointsNeededToWinRound) = (10, 100_000);
        Arena.Equip(ActiveSkillType.RangeAttack, ActiveSkillType.Dragon, stars: 3);
    }

    /// <summary>Puts all armies far apart, with no free soldiers who could join them.</summary>
    static void TakePlaces()
    {
        Arena.RemoveFreeSoldiers();
        var armies = SwarmsController.Instance!.GetAllSwarmGroups().OrderBy(army => army.GetGroupID());
        foreach (var (number, army) in armies.Index())
        {
            army.AiVision.DisableAi();
            army.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = new(60 * number - 90, 30 * (number % 2)), SwarmDirection = Vector2.UnitY });
        }
    }

    static string CountVictims() => string.Join(' ', ((int[])[2, 3]).Select(id => SwarmsController.Instance!.GetSwarmGroupByID(id)!.GetGroupBoidCount()));
}
