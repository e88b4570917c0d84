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

    static Dictionary<string, long> Points(GamePlayer player) => player.Ask(() =>
        LeaderboardController.Instance!.GetCurrentLeaderboard()
            .Where(row => row.Key.Nick != "").ToDictionary(row => row.Key.Nick, row => (long)row.Value.Score));
}
