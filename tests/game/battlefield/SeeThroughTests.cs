namespace Skirmora.Tests;

public sealed class SeeThroughTests : BattleTest
{
    [Theory]
    [InlineData(0, 12, true, true)]     // behind it
    [InlineData(0, -12, true, false)]   // in front of it
    [InlineData(25, 12, true, false)]   // beside it
    [InlineData(0, 12, false, false)]   // somebody else's army
    public void AMountainFadesWhileItHidesThePlayersOwnArmy(float x, float z, bool isPlayers, bool fades)
    {
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 60 } } });
        var mountain = MapThings.BuildObstacle("volcano", 4);
        Scenes.Current.Add(mountain);
        var swarm = Place(20, new(x, z), isPlayers: isPlayers);
        Pass(1);
        Assert.Equal(fades ? 0.2f : 1, mountain.Get<Sprite>()!.Alpha, 0.01f);
        swarm.TeleportToPoint(new(80, 0, 0), 1, 0);
        Pass(3);
        Assert.Equal(1, mountain.Get<Sprite>()!.Alpha);
    }
}
