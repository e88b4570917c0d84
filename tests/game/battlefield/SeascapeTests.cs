namespace Skirmora.Tests;

public class SeascapeTests : GameTest
{
    [Fact]
    public void AWhaleComesUpAndDivesNearItsPlace()
    {
        var whale = Scenery.Build("whale", new Dice(1));
        whale.LocalPosition = new(200, 0, 10);
        Scenes.Current.Add(whale);
        var seen = new List<bool>();
        for (var time = 0; time < 60; time++)
        {
            Pass(1);
            seen.Add(whale.Get<Sprite>()!.Picture != null);
            Assert.InRange(whale.Position.X, 189, 211);
        }
        Assert.Contains(true, seen);
        Assert.Contains(false, seen);
    }

    [Fact]
    public void AShipSailsForwardsAndTurnsOutOfSight()
    {
        var ship = Scenery.Build("trader", new Dice(1));
        Scenes.Current.Add(ship);
        var turns = 0;
        for (var time = 0; time < 200; time++)
        {
            var (x, wasMirrored) = (ship.Position.X, ship.Get<Sprite>()!.IsMirrored);
            Pass(1);
            var way = ship.Position.X - x;
            if (wasMirrored == ship.Get<Sprite>()!.IsMirrored)
                Assert.Equal(wasMirrored ? -5 : 5, way, 0.5f);
            else
                turns++;
            Assert.True(wasMirrored == ship.Get<Sprite>()!.IsMirrored || Math.Abs(x) > 240);
        }
        Assert.Equal(2, turns);
    }
}
