namespace Skirmora.Tests;

/// <summary>Battles with a hostile player, Loki, who sends whatever could harm the others.</summary>
public sealed class HostileBattleTests : WholeGameTest
{
    /// <param name="tolerance">
    /// How many points Anna's and Bo's tables may differ by: neutral soldiers can join an army a moment sooner in one game than in the other.
    /// If the master is hostile, the two games can also disagree about the winners of up to three fights, worth 45 points each.
    /// </param>
    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 10 + 3 * 45)]
    public void TheOthersPlayTheirRoundToItsEndWithTheRightTable(bool isMaster, int tolerance)
    {
        var since = DateTime.UtcNow;
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        battle.DoAll(() => (Balancing.Instance.UsePlayTime, Balancing.Instance.RoundTimeInSeconds) = (true, 150));
        PressBattle(anna);
        PressBattle(bo);
        FightOn(30, anna, bo);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        if (isMaster)
            anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);

        var rage = new Rage(loki, anna);
        HashSet<string> calls = [];
        for (var end = battle.Now + 180; battle.Now < end && (Winner(anna) == null || Winner(bo) == null); battle.Wait(Time.Step))
        {
            rage.Act();
            if (isMaster && battle.Now % 5 < Time.Step)
                LetSomebodyFight(loki, anna);
            calls.UnionWith(anna.Client.Room.Objects.All.SelectMany(shared => shared.Receivers).Select(receiver => receiver.Name));
            if (battle.Now % 0.5 < Time.Step)
                battle.DoAll(Fight);
        }

        Assert.Equal(calls, rage.Tried);
        Assert.NotNull(Winner(anna));
        Assert.Equal(Winner(anna), Winner(bo));
        var (annas, bos) = (Points(anna), Points(bo));
        Assert.All(annas, row => Assert.InRange(bos.GetValueOrDefault(row.Key), row.Value - tolerance, row.Value + tolerance));
        foreach (var player in new[] { anna, bo })
        {
            Assert.Empty(player.Ask(() =>
                Log.Recent.Where(line => line.Level >= LogLevel.Error && line.Time >= since).Select(line => line.Text).ToArray()));
            SeeResult(player);
        }
    }

    /// <summary>Makes the hostile player decide a fight, because a master who never decides one loses the role.</summary>
    internal static void LetSomebodyFight(Loki loki, GamePlayer witness)
    {
        var (army, winner, loser) = witness.Ask(() =>
        {
            // Picks the two armies that are closest to each other, because clients ignore a fight between distant ones.
            var swarms = SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army.IsAlive()).Select(army => army.GetSwarms()[0]).ToArray();
            var pairs = from one in swarms from other in swarms where one != other select (One: one, Other: other);
            return pairs.OrderBy(pair => Vector3.Distance(pair.One.GetSwarmPosition(), pair.Other.GetSwarmPosition()))
                .Select(pair => (pair.One.ParentGroup!.Object.Get<NetworkView>()!.Shared.Id, pair.One.GetSwarmId(), pair.Other.GetSwarmId())).FirstOrDefault();
        });
        loki.Room.Objects.Find(army)?.Call("RequestFightSwarms", To.All, winner, loser, false, -1, (byte)SwarmController.FightType.Direct);
    }

    [Fact]
    public void AMasterWhoIsThereButDecidesNoFightLosesTheRole()
    {
        var (anna, bo, loki) = ServeLoki();
        var since = battle.Now;
        while (loki.Room.IsMaster && battle.Now < since + 60)
            FightBeside(loki, 1);
        Assert.Contains(true, new[] { anna, bo }.Select(player => player.Client.Room.IsMaster));
    }

    [Fact]
    public void WhoCallsAnHonestMasterSilentStaysAlone()
    {
        battle.Delay = 0.15;
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        foreach (var player in new[] { anna, bo, cleo })
            PressBattle(player);
        var complaints = 0;
        foreach (var guest in new[] { bo, cleo })
            guest.Cable.Overhear = sent => complaints += sent[0] == (byte)ClientMessage.ReportMaster ? 1 : 0;
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        for (var seconds = 0; seconds < 180; seconds++)
        {
            loki.Room.ReportMaster();
            FightBeside(loki, 1);
        }
        Assert.True(anna.Client.Room.IsMaster);
        Assert.Equal(0, complaints);
    }

    /// <summary>The master decides fights between swarms that don't exist, and sends the state of others.</summary>
    [Fact]
    public void AHostileMasterFillsNobodysLog()
    {
        var (_, bo, loki) = ServeLoki();
        var since = DateTime.UtcNow;
        var army = loki.Room.Objects.Find(bo.Ask(() => SwarmGroupController.Instance!.Object.Get<NetworkView>()!.Shared.Id))!;
        for (var time = 1; time <= 100; time++)
        {
            army.Call("RequestFightSwarms", To.All, -time, time, false, -1, (byte)0);
            army.Call("OnGroupUpdate", To.All, new GroupPackage { Timestamp = battle.Now + time, SwarmPackages = [new() { SwarmID = -time, BoidCount = 5 }] }.LendBytes());
        }
        battle.Wait(0.5);
        Assert.Empty(bo.Ask(() => Log.Recent.Where(line => line.Level >= LogLevel.Warning && line.Time >= since).Select(line => line.Text).ToArray()));
    }

    /// <summary>Whatever a hostile master does to a player's army, the player can respawn, now and after the next defeat.</summary>
    [Theory]
    [InlineData("calls it dead")]
    [InlineData("calls it dead, and alive again")]
    [InlineData("takes it away")]
    [InlineData("forgets it")]
    public void WhoLosesHisArmyComesBack(string how)
    {
        var (anna, bo, loki) = ServeLoki();
        var (id, swarm) = bo.Ask(() => (SwarmGroupController.Instance!.Object.Get<NetworkView>()!.Shared.Id, SwarmGroupController.Instance.GetSwarms()[0].GetSwarmId()));
        var army = loki.Room.Objects.Find(id)!;
        battle.Wait(1);
        if (how.StartsWith("calls"))
            army.Call("RequestDestroyOnMerge", To.All, loki.Room.Local.Actor, default(Vector2), (byte)0, (byte)0);
        if (how == "takes it away")
            army.Call("RequestDeactivateSwarm", To.All, swarm, (byte)0, (byte)0, (byte)1);
        if (how == "forgets it")
            army.Call("OnGroupUpdate", To.All, new GroupPackage { SwarmPackages = [], Timestamp = battle.Now + 100 }.LendBytes());
        battle.Wait(0.5);
        Assert.Equal((false, false), (IsAlive(anna), IsAlive(bo)));
        if (how.EndsWith("again"))
            army.Call("OnGroupUpdate", To.All, new GroupPackage { Timestamp = battle.Now + 100, SwarmPackages = [new() { SwarmID = swarm, BoidCount = 5 }] }.LendBytes());
        loki.Room.MakeMaster(loki.Room.Players[0]);
        loki.Live();
        battle.Wait(0.5);

        for (var lives = 0; lives < 2; lives++)
        {
            for (var end = battle.Now + 15; battle.Now < end; battle.Wait(0.5))
            {
                loki.Live();
                bo.Do(ComeBack);
            }
            Assert.Equal((true, true), (IsAlive(anna), IsAlive(bo)));
            var bos = bo.Client.LocalPlayer.Actor;
            (anna.Client.Room.IsMaster ? anna : bo).Do(() =>
                SwarmsController.Instance!.GetSwarmGroupByID(bos)!.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
            battle.Wait(0.5);
            Assert.Equal((false, false), (IsAlive(anna), IsAlive(bo)));
        }

        bool IsAlive(GamePlayer player)
        {
            var bos = bo.Client.LocalPlayer.Actor;
            return player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(bos)!.IsAlive());
        }
    }

    static void ComeBack()
    {
        if (GUIController.Instance!.IsKillScreenActive)
            GUIController.Instance.StartRespawn();
    }

    /// <summary>As master, Loki claims over and over that he has beaten bots with large armies. This must not win him the round.</summary>
    [Fact]
    public void AMasterWinsNoRoundWithFightsThatNeverWere()
    {
        var (anna, _, loki) = ServeLoki();
        var own = loki.Room.Local.Actor;
        var (army, swarm) = (loki.Make("SwarmGroup", own), loki.Make("Swarm", own, at: new(-120, 0, -90)));
        var beginning = new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5, SwarmAtTarget = true }] };
        army.Call("OnInitGroupUpdate", To.All, beginning.LendBytes(), -1);
        battle.Wait(0.5);
        for (var end = battle.Now + 20; battle.Now < end && Winner(anna) == null; battle.Wait(Time.Step))
        {
            loki.Live();
            var bots = anna.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Where(army => !army.IsPlayerGroup())
                .Select(army => (army.Object.Get<NetworkView>()!.Shared.Id, army.GetSwarms().Concat(army.GetSwarmPool()).First().GetSwarmId())).ToArray());
            foreach (var (id, victim) in bots.Take(2))
            {
                var bot = loki.Room.Objects.Find(id)!;
                var large = new GroupPackage { Timestamp = battle.Now + 100, SwarmPackages = [new() { SwarmID = victim, BoidCount = 600 }] };
                bot.Call("OnGroupUpdate", To.All, large.LendBytes());
                bot.Call("RequestFightSwarms", To.All, swarm.Id, victim, false, 65535, (byte)0);
                bot.Call("RequestHitByAttack", To.All, victim, own, 500, 1);
                bot.Call("RequestDeactivateSwarm", To.All, victim, (byte)0, (byte)0, (byte)0);
                bot.Call("RequestDestroyOnMerge", To.All, own, default(Vector2), (byte)0, (byte)0);
                bot.Call("RequestRespawn", To.All, default(Vector2), (byte)1, (byte)0, true);
            }
        }
        Assert.Null(Winner(anna));
        Assert.InRange(Points(anna).Single(row => row.Key.Contains("Loki")).Value, 0, 1000);
    }

    void FightBeside(Loki loki, double seconds)
    {
        battle.DoAll(Fight);
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
    }

    internal static Dictionary<string, long> Points(GamePlayer player) => player.Ask(() =>
        LeaderboardController.Instance!.GetCurrentLeaderboard()
            .Where(row => row.Key.Nick != "").ToDictionary(row => row.Key.Nick, row => (long)row.Value.Score));
}
