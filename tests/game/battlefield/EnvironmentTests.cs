/*
 * Checks the surroundings of a battle: the border of the field, the swells of the sea, the rain
 * and the planting of trees. Each test adds the object in question to the scene, runs a single
 * time step if it needs one to act, and reads positions or sprites from its children. The border
 * test asks the controller directly.
 */
namespace Skirmora.Tests;

public sealed class EnvironmentTests : GameTest
{
    /// <summary>
    /// The field measures 250 by 190, so its borders lie at 125 and 95 on either side of the
    /// centre. A point beyond the border gets a normal too, and in a corner only the x side
    /// answers.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(125, 0, -1, 0)]
    [InlineData(-126, 0, 1, 0)]
    [InlineData(0, 95, 0, -1)]
    [InlineData(0, -95, 0, 1)]
    [InlineData(125, 95, -1, 0)]
    public void TheBorderPointsBackIntoTheField(float x, float z, float normalX, float normalZ)
    {
        var field = Add(new EnvironmentController(new(250, 190)));
        Assert.Equal(new(normalX, 0, normalZ), field.GetEnvironemtBorderCollisionNormal(new(x, 0, z)));
        // The normal points inwards, so the line lies on the opposite side: normal -1 on x gives a
        // line at x = 125. The Y of the line's ends is the z of the world.
        var (from, to) = field.GetBorderLine(new(normalX, 0, normalZ));
        if (normalX != 0)
            Assert.Equal((-normalX * 125, -normalX * 125), (from.X, to.X));
        if (normalZ != 0)
            Assert.Equal((-normalZ * 95, -normalZ * 95), (from.Y, to.Y));
    }

    /// <summary>Drawing the swells is expensive, because their picture is as large as the whole island.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(0, -100, true)]
    [InlineData(0, -300, true)]
    public void SwellsAreDrawnOnlyWhereWaterIsInView(float x, float z, bool areDrawn)
    {
        const string island = "volcano-island";
        Add(new Camera { Size = 20 }).Object.Position = new(x, 0, z);
        var sea = Add(new Sea("ground/" + island, Coast.Read(island), Color.Black));
        Pass(Time.Step);
        Assert.Equal(areDrawn, sea.Object.Children.Any(child => child.Get<Sprite>() is { IsEnabled: true, Picture.Name: "ground/" + island }));
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(3440, 1440)]
    public void ItRainsInEveryCornerOfTheView(int width, int height)
    {
        Screen.Resize(width, height);
        var camera = Add(new Camera { Size = 47 });
        var weather = Add(new Weather("rain"));
        Pass(Time.Step);
        var drops = weather.Object.Children[0].Children.Select(drop => camera.ToScreen(drop.Position) / new Vector2(width, height)).ToList();
        // The size goes back before the assertions, so that a failed one can't leave it changed
        // for other tests.
        Screen.Resize(1280, 720);
        // Each corner is a tile of a fifth of the view's width and height. Clamp returns a drop
        // unchanged only if it lies within the tile: (0.9, 0.1) belongs to the corner (0.8, 0).
        Assert.All([new(0, 0), new(0, 0.8f), new(0.8f, 0), new(0.8f, 0.8f)], (Vector2 corner) =>
            Assert.Contains(drops, drop => Vector2.Clamp(drop, corner, corner + new Vector2(0.2f)) == drop));
    }

    [Fact]
    public void EverybodySeesTheSameTrees()
    {
        Templates.Register("Tree", () => new SceneObject("tree"));
        static Vector3[] Plant()
        {
            // Both plantings must start from the same state, or the dice would differ.
            App.Restart();
            var trees = Add(new TreeController("Tree"));
            Add(new EnvironmentController(new(250, 190)));
            Dice.Rules.Int(0, 100);
            Pass(Time.Step);
            return [.. trees.Object.Children.Select(tree => tree.Position)];
        }
        var trees = Plant();
        Assert.Equal(35, trees.Length);
        Assert.Equal(trees, Plant());
        // The field's corner is at (-125, -95), so the first tree stands 20 to 40 units inside it
        // on both axes.
        Assert.InRange(trees[0].X, -105, -85);
        Assert.InRange(trees[0].Z, -75, -55);
    }
}
