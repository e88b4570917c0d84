namespace Skirmora.Tests;

public sealed class UnitCreatorTests : BattleTest
{
    static UnitCreator Creator => UnitCreator.Instance!;

    static void AddSpawnPoints(params Vector3[] places)
    {
        for (var i = 0; i < places.Length; i++)
            Scenes.Current.Add(new SceneObject($"{i:00}") { LocalPosition = places[i], Components = { new SwarmSpawnPoint() } });
    }

    [Fact]
    public void WhereThereIsOneSpawnPointAllComeThere()
    {
        Assert.Equal(Vector3.Zero, Creator.EvaluateSpawnPosition(0, isBot: false));
        AddSpawnPoints(new Vector3(7, 0, 8));
        Place(5, default);
        Assert.Equal(new(7, 0, 8), Creator.EvaluateSpawnPosition(3, isBot: true));
        Assert.Equal(new(7, 0, 8), Creator.EvaluateSpawnPosition(3, isBot: false));
    }

    [Fact]
    public void ArmiesComeFarFromAllOthers()
    {
        AddSpawnPoints([.. Enumerable.Range(0, 16).Select(number => new Vector3(number * 10 - 80, 0, 0))]);
        Place(5, new(-80, 0));
        for (var seat = 0; seat < 8; seat++)
            Assert.True(Creator.EvaluateSpawnPosition(seat, isBot: false).X >= -10);
    }

    [Fact]
    public void APlayersArmyHasOneSwarmAndThreeInReserve()
    {
        Creator.CreatePlayer(legionCount: 2);
        var army = SwarmGroupController.Instance!;
        Assert.Equal(25, Assert.Single(army.GetSwarms()).GetCurrentBoidCount());
        Assert.Equal(3, army.GetSwarmPool().Count);
        Assert.True(army.GetSwarms()[0].IsInvincible());
    }

    [Fact]
    public void BotsHaveTheHeroesInTurn()
    {
        Add(new Player());
        Player.Instance!.LoadHeroes(null);
        Creator.CreateBots(5);
        var heroes = SwarmsController.Instance!.GetAllSwarmGroups().Select(army => (Hero.HeroIds)army.HeroId);
        Assert.Equal(
            [
                Hero.HeroIds.Vikings_Mjolnar, Hero.HeroIds.Vikings_Bjoern, Hero.HeroIds.Vikings_Voodoo,
                Hero.HeroIds.Vikings_Teleporter, Hero.HeroIds.Vikings_TerrorGoat,
            ], heroes);
    }

    [Fact]
    public void ABotWhoseSeatIsFreeAlreadyLeavesTheScoreTableUnderItsOldName()
    {
        Scenes.Current.Add(new SceneObject { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        var (stays, leaves) = (Place(5, new(-50, 0)).ParentGroup!, Place(5, new(50, 0)).ParentGroup!);
        Pass(0.1);
        foreach (var army in new[] { stays, leaves })
            army.UpdateSwarmScore(100, LeaderboardController.PointIncreaseSource.Mercenary);
        var name = stays.GetPlayerName();
        Multiplayer.Client.Room.Properties["Slots"] = """["","","","","","","","","",""]""";
        leaves.Object.Destroy();
        Pass(0.1);
        Assert.Equal(name, Assert.Single(LeaderboardController.Instance!.GetCurrentLeaderboard().Keys, row => row.UserId == "").Nick);
    }
}
