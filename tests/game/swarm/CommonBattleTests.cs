namespace Skirmora.Tests;

public sealed class CommonBattleTests : IDisposable
{
    /// <summary>New armies can't be harmed at first. After this many seconds, no client protects them any more.</summary>
    const double Protection = 21;

    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    GamePlayer[] Begin(int players, int bots, Action? prepare = null)
    {
        var all = Enumerable.Range(1, players).Select(number => battle.Join($"Player{number}", prepare ?? Arena.Prepare)).ToArray();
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

    /// <summary>Makes each player tap somewhere or split the army every two seconds.</summary>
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
        var point = Arena.Somewhere();
        switch (Dice.Rules.Int(0, 5))
        {
            case 0: army.MoveToSwarmCenter(point); break;
            case 1: army.UseActiveSkill(ActiveSkillType.Split); break;
            default: army.MoveToPoint(point); break;
        }
        if (!army.IsAlive())
            army.Respawn(isBot: false, forceRespawn: true);
    }

    /// <summary>Sends the armies apart, so that nobody fights, and checks that all clients then count the same soldiers.</summary>
    void AssertAllCountAlike(GamePlayer master, params GamePlayer[] others)
    {
        for (var orders = 0; orders < 12; orders++)
        {
            foreach (var player in others.Prepend(master))
                player.Do(Part);
            battle.Wait(5);
        }
        foreach (var player in others.Prepend(master))
            player.Do(Rest);
        battle.Wait(1);
        foreach (var player in others)
            Assert.Equal(master.Ask(Arena.CountSoldiers), player.Ask(Arena.CountSoldiers));
    }

    /// <summary>Sends each army that this player's game controls to its own place.</summary>
    static void Part()
    {
        var all = SwarmsController.Instance!.GetAllSwarmGroups().OrderBy(army => army.GetGroupID()).ToArray();
        foreach (var (number, army) in all.Index().Where(one => one.Item.IsOwner()))
        {
            army.AiVision.DisableAi();
            army.MoveToSwarmCenter(new(60 * (number % 4) - 90, 0, number < 4 ? -50 : 50));
        }
    }

    /// <summary>Removes the free soldiers, who would go on joining the armies, and sends each army to its place once more.</summary>
    static void Rest()
    {
        Arena.RemoveFreeSoldiers();
        Part();
    }

    /// <summary>
    /// All armies use their heroes, and in one case the master's game dies while his goat is running. No client may count a blow twice, or miss
    /// one.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HeroesStrikeAlikeForAll(bool masterDies)
    {
        var players = Begin(players: 3, bots: 3);
        foreach (var player in players)
            player.Do(LeadAllByHeroes);
        for (var rounds = 0; rounds < 8; rounds++)
        {
            foreach (var player in players)
                player.Do(UseHeroes);
            battle.Wait(5);
        }
        battle.Wait(30);
        players[^1].Do(UseHeroes);
        players[0].Do(UseHeroes);
        battle.Wait(1.5);
        if (masterDies)
            players[0].Die();
        battle.Wait(masterDies ? 20 : 12);
        var left = masterDies ? players[1..] : players;
        foreach (var player in left)
            Assert.Empty(player.Ask(BusyArmies));
        AssertAllCountAlike(left[0], left[1..]);
    }

    /// <summary>Gives each of six armies a different hero.</summary>
    static void LeadAllByHeroes()
    {
        foreach (var (number, army) in SwarmsController.Instance!.GetAllSwarmGroups().OrderBy(army => army.GetGroupID()).Index())
            army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)ActiveSkillType.TerrorGoat - number, stars: 3));
    }

    static void UseHeroes()
    {
        var all = SwarmsController.Instance!.GetAllSwarmGroups();
        foreach (var army in all.Where(army => army.IsOwner()))
        {
            if (!army.IsAlive())
                army.Respawn(!army.IsPlayerGroup(), forceRespawn: true);
            army.UseHeroSkill(all.Find(other => other != army && other.IsAlive())?.GetGroupCenter() ?? default);
            army.MoveToPoint(default);
        }
    }

    /// <summary>
    /// A player who is cut off has already removed a bot, as a master does for a newcomer. The others still have it in their table, and remove it later.
    /// </summary>
    [Fact]
    public void ABotWhoseArmyIsGoneDoesNotReturnToTheScoreTable()
    {
        static bool IsInTable() => LeaderboardController.Instance!.GetCurrentLeaderboard().Values.Any(row => row.IsBot);
        var players = Begin(players: 2, bots: 1, PrepareTable);
        battle.DoAll(() => FindBot().UpdateSwarmScore(100, LeaderboardController.PointIncreaseSource.Mercenary));
        Assert.All(players, player => Assert.True(player.Ask(IsInTable)));
        players[1].Cable.IsCut = true;
        players[1].Do(() => FindBot().Object.Destroy());
        battle.Wait(4);
        players[1].Cable.IsCut = false;
        battle.Wait(2);
        players[0].Do(() => FindBot().Object.Destroy());
        battle.Wait(1);
        Assert.All(players, player => Assert.False(player.Ask(IsInTable)));
    }

    /// <summary>Bots are named after their seats. A player who was cut off may have seen a bot in another seat than the master assigned.</summary>
    [Fact]
    public void ABotThatChangesItsSeatKeepsItsPoints()
    {
        var players = Begin(players: 2, bots: 1, PrepareTable);
        battle.DoAll(() => FindBot().UpdateSwarmScore(100, LeaderboardController.PointIncreaseSource.Mercenary));
        var name = players[0].Ask(() => FindBot().GetPlayerName());
        players[0].Do(() => Multiplayer.Client.Room.Properties["Slots"] = $"""["","","","","","","","","","{-FindBot().Object.Get<NetworkView>()!.Shared.Id}"]""");
        battle.Wait(1);
        var now = players[0].Ask(() => FindBot().GetPlayerName());
        Assert.NotEqual(name, now);
        Assert.All(players, player => Assert.Equal(now, player.Ask(NameWinners)));

        static string NameWinners() =>
            string.Join(", ", LeaderboardController.Instance!.GetCurrentLeaderboard().Where(row => row.Value is { IsBot: true, Score: >= 10 }).Select(row => row.Key.Nick));
    }

    static void PrepareTable()
    {
        Arena.Prepare();
        Scenes.Lasting.Add(new SceneObject("match") { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
    }

    static SwarmGroupController FindBot() => SwarmsController.Instance!.GetAllSwarmGroups().Find(army => !army.IsPlayerGroup())!;

    [Fact]
    public void WhoComesLaterSeesTheHeroInTheSameSwarm()
    {
        var players = Begin(players: 2, bots: 1);
        players[0].Do(() => SwarmGroupController.Instance!.GetSwarms()[0].AddBoids(200));
        for (var splits = 0; splits < 2; splits++)
        {
            battle.Until(() => players[0].Ask(() => SwarmGroupController.Instance!.GetActiveSkill(ActiveSkillType.Split)!.CanUseSkill()));
            players[0].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.Split));
            battle.Wait(0.5);
        }
        players[0].Do(() => SwarmGroupController.Instance!.DeactivateSwarm(
            SwarmGroupController.Instance.GetSwarms().Find(swarm => swarm.HasHero)!, false, SwarmController.HitByType.None, false));
        battle.Wait(1);
        Assert.True(players[0].Ask(() => SwarmGroupController.Instance!.GetSwarms() is [{ HasHero: false }, ..]));

        var late = battle.Join("Late", Arena.Prepare);
        battle.Wait(2);
        foreach (var player in (GamePlayer[])[players[1], late])
            Assert.Equal(players[0].Ask(SwarmsWithHeroes), player.Ask(SwarmsWithHeroes));
    }

    [Fact]
    public void EverybodyKnowsWhatAnArmyHasDrunkAndTheHonestDrinkSlowly()
    {
        var players = Begin(players: 3, bots: 0);
        players[1].Do(() => SwarmGroupController.Instance!.RequestAddPotionBuff(109));
        // Two messages that the others must ignore: one potion comes too soon after the last, and the other doesn't exist.
        players[1].Do(() => SwarmGroupController.Instance!.Object.Get<NetworkView>()!.Shared.Call("AddPotionBuff", To.All, 108, 1));
        players[2].Do(() => SwarmGroupController.Instance!.Object.Get<NetworkView>()!.Shared.Call("AddPotionBuff", To.All, 4711, 1));
        battle.Wait(1);
        var late = battle.Join("Late", Arena.Prepare);
        battle.Wait(2);
        foreach (var player in players.Append(late))
            Assert.Equal(["0 1", "0 1", "109 1.2"], player.Ask(Drunk));
    }

    static string[] Drunk() =>
        [.. SwarmsController.Instance!.GetAllSwarmGroups().Select(army => FormattableString.Invariant($"{army.ActiveBuffId} {army.SwarmUpgrades.Attack}")).Order()];

    static int[] SwarmsWithHeroes() =>
        [.. SwarmsController.Instance!.GetAllSwarmGroups().SelectMany(army => army.GetSwarms()).Where(swarm => swarm.HasHero).Select(swarm => swarm.GetSwarmId()).Order()];

    static string[] BusyArmies() =>
        [.. SwarmsController.Instance!.GetAllSwarmGroups()
            .Where(army => army.IsBusy || army.GetCurrentSwarmState() != SwarmController.SwarmState.Normal).Select(army => $"{army.HeroSkill}")];

    static string[] Names() => [.. SwarmsController.Instance!.GetAllSwarmGroups().Select(army => army.GetPlayerName()).Order()];

    static string[] PlacesOfFreeSoldiers() => [.. Arena.FreeSoldiers().Select(group => $"{group.Object.Position}")];

    [Fact]
    public void EverybodySeesTheSameFreeSoldiersAndBots()
    {
        var players = Begin(players: 3, bots: 4);
        var late = battle.Join("Player4", Arena.Prepare);
        battle.Wait(3);
        var (names, soldiers) = (players[0].Ask(Names), players[0].Ask(PlacesOfFreeSoldiers));
        Assert.Equal(7, names.Distinct().Count());
        Assert.Equal(496, soldiers.Length);
        foreach (var player in players.Append(late))
        {
            Assert.Equal(names, player.Ask(Names));
            Assert.Equal(soldiers, player.Ask(PlacesOfFreeSoldiers));
        }
    }

    /// <summary>Others may push an army away just after it has arrived for its player, but just before it arrives for the others.</summary>
    [Fact]
    public void AnArmyStandsForAllWhereItStandsForItsPlayer()
    {
        var players = Begin(players: 2, bots: 0);
        players[1].Do(() => SwarmGroupController.Instance!.MoveToSwarmCenter(default));
        battle.Wait(1);
        players[1].Do(() => SwarmGroupController.Instance!.RequestOnStoppGroupMovement(SwarmGroupController.Instance.GetGroupCenter()));
        battle.Wait(2);
        var place = players[1].Ask(() => SwarmGroupController.Instance!.GetGroupCenter());
        for (var looks = 0; looks < 10; looks++, battle.Wait(0.1))
            Assert.Equal(place, players[0].Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetGroupCenter()));
    }

    /// <summary>
    /// If newcomers saw armies still gliding in from where they were created, they would refuse the armies' bombs as laid too far away.
    /// </summary>
    [Fact]
    public void WhoComesLateSeesAtOnceWhereArmiesAre()
    {
        var master = Begin(players: 1, bots: 0)[0];
        master.Do(() => SwarmGroupController.Instance!.MoveToSwarmCenter(-SwarmGroupController.Instance.GetGroupCenter()));
        battle.Wait(12);
        var late = battle.Join("Late", Arena.Prepare);
        battle.Wait(1);
        Assert.InRange(Vector3.Distance(master.Ask(Place), late.Ask(Place)), 0, 1);

        static Vector3 Place() => SwarmsController.Instance!.GetAllSwarmGroups()[0].GetGroupCenter();
    }

    [Fact]
    public void PlayersWhoComeAtTheSameMomentTakeThePlacesOfDifferentBots()
    {
        var master = Begin(players: 1, bots: 7)[0];
        var clients = new[] { "Player2", "Player3" }.Select(name => battle.Add(name, Arena.Prepare).Client).ToArray();
        Array.ForEach(clients, client => client.Connect("Skirmora", "1.0", "here"));
        battle.Until(() => Array.TrueForAll(clients, client => client.IsReady));
        Array.ForEach(clients, client => client.JoinOrCreate("Valhalla", new RoomOptions()));
        battle.Wait(1);
        Assert.Equal((3, 5), (master.Client.Room.Players.Count, master.Ask(() => SwarmSpawnController.Instance!.GetNumberOfBots())));
    }

    [Fact]
    public void AfterTenMinutesAllCountTheSameSoldiers()
    {
        var players = Begin(players: 3, bots: 5);
        Play(players, seconds: 600);
        AssertAllCountAlike(players[0], players[1], players[2]);
    }

    [Fact]
    public void SoldiersJoinOneByOneAlsoWhereOthersCountThem()
    {
        var players = Begin(players: 2, bots: 0);
        var player = players[1];
        player.Do(() =>
        {
            Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 200 } } });
            Scenes.Current.Add(new SceneObject { Components = { new BoidPool() } });
            SwarmGroupController.Instance!.MoveToPoint(default);
        });
        battle.Wait(Time.Step);
        var (first, drawn) = (player.Ask(DrawnSoldiers), player.Ask(DrawnSoldiers));
        for (var steps = 0; steps < 120; steps++)
        {
            battle.Wait(Time.Step);
            var now = player.Ask(DrawnSoldiers);
            Assert.Empty(drawn.Except(now));
            Assert.InRange(now.Length - drawn.Length, 0, 6);
            drawn = now;
        }
        Assert.True(drawn.Length > first.Length + 10);

        // Then the army loses all but three soldiers in a fight. At least those must still be drawn, and most of the others must be gone.
        players[0].Do(() =>
        {
            var (winner, loser) = (SwarmGroupController.Instance!.GetSwarms()[0], SwarmsController.Instance!.GetAllSwarmGroups()[1].GetSwarms()[0]);
            winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), false, loser.GetCurrentBoidCount() - 3, SwarmController.FightType.Direct);
        });
        battle.Wait(0.5);
        Assert.InRange(player.Ask(DrawnSoldiers).Length, 3, drawn.Length / 2);
    }

    static int[] DrawnSoldiers()
    {
        var soldiers = new List<Boid>();
        SwarmGroupController.Instance!.Object.CollectInChildren(soldiers);
        return [.. soldiers.Select(soldier => soldier.Object.Id)];
    }

    [Fact]
    public void TheProtectionOfNewcomersEndsForEverybody()
    {
        var players = Begin(players: 2, bots: 0);
        battle.Wait(Protection);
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
        Assert.InRange(master.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Sum(army => army.GetGroupBoidCount())), 5, 50);
    }

    [Fact]
    public void OnlyADeadArmyComesBack()
    {
        var players = Begin(players: 3, bots: 0);
        battle.Wait(Protection);
        AssertOnlyTheDeadComeBack(players[2], master: players[0]);
        players[0].Die();
        battle.Wait(Protection);
        AssertOnlyTheDeadComeBack(players[2], master: players[1]);
    }

    void AssertOnlyTheDeadComeBack(GamePlayer player, GamePlayer master)
    {
        var id = player.Client.LocalPlayer.Actor;
        Assert.False(ComesBack());
        master.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(id)!.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
        battle.Wait(1);
        Assert.False(master.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(id)!.IsAlive()));
        // For a few seconds, the player only sees who beat him, and can't respawn yet.
        battle.Wait(2);
        Assert.True(ComesBack());

        bool ComesBack()
        {
            player.Do(() => SwarmGroupController.Instance!.Respawn(isBot: false, forceRespawn: true));
            battle.Wait(1);
            return master.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(id)!.GetSwarms()[0].IsInvincible());
        }
    }

    /// <summary>A master mustn't be able to keep a player out for the rest of the round.</summary>
    [Theory]
    [InlineData("calls it dead while it lives")]
    [InlineData("takes it away without a word")]
    public void APlayerComesBackWhateverTheMasterDoesWithHisArmy(string what)
    {
        var players = Begin(players: 2, bots: 0);
        battle.Wait(Protection);
        players[1].Do(() => SwarmsController.Instance!.Hear(SwarmGroupController.OnPlayerKilled, (victim, _, _, _) => Log.Info($"{victim} has fallen")));
        var isCalledDead = what.StartsWith("calls");
        players[0].Do(() =>
        {
            var army = SwarmsController.Instance!.GetSwarmGroupByID(2)!;
            if (isCalledDead)
                army.Network.SendDestroyOnMerge(1, default, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
            else
                army.Network.SendDeactivateSwarm(army.GetSwarms()[0].GetSwarmId(), false, SwarmController.HitByType.None, isLastManStandingRespawnKill: true);
        });
        battle.Wait(6);
        Assert.Contains("2 has fallen", players[1].Ask(() => Log.Recent.Select(line => line.Text).ToArray()));
        players[1].Do(() => SwarmGroupController.Instance!.Respawn(isBot: false, forceRespawn: true));
        battle.Wait(1);
        Assert.All(players, player => Assert.True(player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetSwarms()[0].IsInvincible())));
    }

    /// <summary>
    /// While the master is cut off, its army falls, but only for itself. For the others it falls later, just as its player returns with a new one.
    /// </summary>
    [Fact]
    public void WhoeverFellAloneFallsWithTheOthersToo()
    {
        var players = Begin(players: 3, bots: 0);
        battle.Wait(Protection);
        players[0].Do(() => SwarmsController.Instance!.Hear(SwarmGroupController.OnPlayerKilled, (victim, _, _, _) => Log.Info($"{victim} has fallen")));
        players[0].Cable.IsCut = true;
        battle.Wait(1);
        Fell(players[0]);
        battle.Wait(4);
        players[0].Cable.IsCut = false;
        battle.Wait(0.2);
        players[0].Do(() => SwarmGroupController.Instance!.Respawn(isBot: false, forceRespawn: true));
        battle.Wait(0.5);
        Fell(players[1]);
        battle.Wait(1);
        Assert.Equal(2, players[0].Ask(() => Log.Recent.Count(line => line.Text == "1 has fallen")));

        static void Fell(GamePlayer master) => master.Do(
            () => SwarmsController.Instance!.GetSwarmGroupByID(1)!.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
    }

    [Fact]
    public void TheBotsGoOnWhenTheMasterDies()
    {
        var players = Begin(players: 3, bots: 5);
        Play(players, seconds: 60);
        players[0].Die();
        battle.Wait(20);
        Play(players[1..], seconds: 60);

        static string[] Places() =>
            [.. SwarmsController.Instance!.GetAllSwarmGroups().Where(army => !army.IsPlayerGroup()).Select(army => $"{army.GetLastKnownPlace()}")];
        var before = players[1].Ask(Places);
        // Waits long enough for every bot to move: for eight seconds, a beaten bot stays where it fell.
        battle.Wait(12);
        Assert.Equal(5, before.Length);
        Assert.Empty(before.Intersect(players[1].Ask(Places)));
        AssertAllCountAlike(players[1], players[2]);
    }
}
