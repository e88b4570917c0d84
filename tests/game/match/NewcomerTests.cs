namespace Skirmora.Tests;

/// <summary>A player joins while the only other player, who knows the state of the match, is cut off.</summary>
public sealed class NewcomerTests : MatchTest
{
    const double Silence = 10;

    [Fact]
    public void SheLearnsTheTable()
    {
        var bo = Start("BO");
        Score(bo, 50);
        ScoreBot("Aslak", 800);
        battle.Wait(1);
        bo.Cable.IsCut = true;
        var end = battle.Now + Silence;
        var cleo = battle.Add("CLEO", Session.Open);
        battle.Wait(0.5);
        cleo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        cleo.Do(() => NetworkController.Instance!.StartBattle());
        battle.Wait(end - battle.Now);
        bo.Cable.IsCut = false;
        battle.Wait(12);
        Assert.Equal("Aslak 800/0/0, BO 50/0/0, CLEO 0/0/0", Table(bo));
        Assert.Equal(Table(bo), Table(cleo));
    }

    [Fact]
    public void TheBattleGoesOnAsItWas()
    {
        var seed = ByHand.Read("SEED", 5);
        var (bo, cleo) = (Enlist("BO", seed), Enlist("CLEO", seed + 1));
        new Fighter("BO", bo).SetOut();
        Fight(90);
        bo.Cable.IsCut = true;
        new Fighter("CLEO", cleo).SetOut();
        Fight(Silence);
        bo.Cable.IsCut = false;
        Fight(3);
        Assert.Equal(bo.Client.Room.MaxPlayers, bo.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Count));
        Assert.Equal(bo.Ask(CountArmies), cleo.Ask(CountArmies));
        Assert.InRange(cleo.Ask(SumPoints) - bo.Ask(SumPoints), -20, 20);

        GamePlayer Enlist(string name, int seed)
        {
            var player = battle.Start(name, isOnIslands: true, level: 12);
            player.Do(() => Warrior.Prepare(seed));
            return player;
        }

        void Fight(double seconds)
        {
            for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(0.5))
                battle.DoAll(Warrior.Act);
        }

        static int CountArmies() => SwarmsController.Instance!.GetAllSwarmGroups().Count(army => army.IsAlive());

        static long SumPoints() => LeaderboardController.Instance!.GetCurrentLeaderboard().Sum(row => row.Value.Score);
    }
}
