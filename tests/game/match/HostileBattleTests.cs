namespace Skirmora.Tests;

/// <summary>A battle in which somebody sends all that can be sent, as fast as the service allows.</summary>
public sealed class HostileBattleTests : WholeGameTest
{
    /// <param name="tolerance">
    /// So many points two games may count differently. Free soldiers join an army a moment sooner or later. A master who lets armies die and
    /// come back all the time can also make two games see another winner, of two or three of these fights.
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
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(Helpers.GetBundleVersion));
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

    /// <summary>Who decides no fight at all doesn't stay master.</summary>
    static void LetSomebodyFight(Loki loki, GamePlayer witness)
    {
        var (army, winner, loser) = witness.Ask(() =>
        {
            // Nobody believes in a fight of two who are far apart.
            var swarms = SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army.IsAlive()).Select(army => army.GetSwarms()[0]).ToArray();
            var pairs = from one in swarms from other in swarms where one != other select (One: one, Other: other);
            return pairs.OrderBy(pair => Vector3.Distance(pair.One.GetSwarmPosition(), pair.Other.GetSwarmPosition()))
                .Select(pair => (pair.One.ParentGroup!.Object.Get<NetworkView>()!.Shared.Id, pair.One.GetSwarmId(), pair.Other.GetSwarmId())).FirstOrDefault();
        });
        loki.Room.Objects.Find(army)?.Call("RequestFightSwarms", To.All, winner, loser, false, 1, (byte)SwarmController.FightType.Direct);
    }

    [Fact]
    public void AMasterWhoIsThereButDecidesNoFightLosesTheRole()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        PressBattle(bo);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(Helpers.GetBundleVersion));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        FightBeside(loki, 1);
        Assert.True(loki.Room.IsMaster);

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
            guest.Cable.Overhear = sent => complaints += sent[0] == (byte)ClientMessage.MasterIsSilent ? 1 : 0;
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(Helpers.GetBundleVersion));
        for (var seconds = 0; seconds < 180; seconds++)
        {
            loki.Room.ReportSilentMaster();
            FightBeside(loki, 1);
        }
        Assert.True(anna.Client.Room.IsMaster);
        Assert.Equal(0, complaints);
    }

    void FightBeside(Loki loki, double seconds)
    {
        battle.DoAll(Fight);
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
    }

    static Dictionary<string, long> Points(GamePlayer player) => player.Ask(() =>
        LeaderboardController.Instance!.GetCurrentLeaderboard()
            .Where(row => row.Key.Nick != "").ToDictionary(row => row.Key.Nick, row => (long)row.Value.Score));
}
