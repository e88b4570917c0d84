using System.Numerics;

namespace Skirmora.Engine.Tests;

public class LayoutTests : EngineTest
{
    [Theory]
    [InlineData(1280, 720, 1706.67f, 960)]
    [InlineData(1024, 768, 1600, 1200)]
    [InlineData(2560, 1080, 2275.56f, 960)]
    public void TheWidthOfACanvasFollowsTheWindow(int width, int height, float unitsWide, float unitsHigh)
    {
        var corner = new Element { Anchor = Spot.TopRight, Place = new(-10, -20), Size = new(100, 50) };
        var canvas = new Canvas { Children = { corner } };
        Scenes.Current.Add(canvas);
        Screen.Resize(width, height);

        AssertNear(new(unitsWide, unitsHigh), canvas.Extent);
        AssertNear(new(unitsWide / 2 - 110, unitsHigh / 2 - 70), corner.PointAt(Spot.BottomLeft));
        AssertNear(new Vector2(width, 0) + new Vector2(-10, 20) * canvas.PixelsPerUnit, canvas.ToPixel(corner.PointAt(Spot.TopRight)));
    }

    [Fact]
    public void ElementsFollowTheirParentsSizePlaceTurnAndScale()
    {
        var inner = new Element { Anchor = Spot.BottomLeft, Size = new(20, 20) };
        var filling = new Element { Stretch = Vector2.One, Size = new(-20, -40), Children = { inner } };
        var panel = new Element { Place = new(100, 0), Size = new(200, 100), Children = { filling } };
        Scenes.Current.Add(new Canvas { Children = { panel } });
        AssertNear(new(180, 60), filling.Extent);
        AssertNear(new(10, -30), inner.PointAt(Spot.BottomLeft));

        panel.Size = new(400, 100);
        panel.Place = Vector2.Zero;
        AssertNear(new(-190, -30), inner.PointAt(Spot.BottomLeft));

        // A quarter turn clockwise brings the lower left corner to the upper left.
        panel.LocalAngle = 90;
        panel.LocalScale = new(2);
        AssertNear(new(-60, 380), inner.PointAt(Spot.BottomLeft));
        Assert.True(inner.Contains(new(-40, 360)));
        Assert.False(inner.Contains(new(-40, 330)));
    }

    [Fact]
    public void AGridCountsOnlyWhatIsShown()
    {
        Element[] cells = [new(), new(), new(), new()];
        foreach (var cell in cells)
            cell.Size = new(40, 20);
        var grid = new Grid { Columns = 2, Spacing = new(10, 6), Align = Spot.TopLeft, Size = new(200, 100) };
        foreach (var cell in cells)
            grid.Children.Add(cell);
        Scenes.Current.Add(new Canvas { Children = { grid } });

        grid.Arrange();
        AssertNear(new(-50, 24), cells[3].PointAt(Spot.BottomLeft) + new Vector2(0, 20));

        cells[0].IsActiveSelf = false;
        grid.Arrange();
        AssertNear(new(-100, 24), cells[3].PointAt(Spot.TopLeft));

        cells[3].IsActiveSelf = false;
        grid.Align = Spot.Bottom;
        grid.Arrange();
        AssertNear(new(-45, -50), cells[1].PointAt(Spot.BottomLeft));
    }

    /// <summary>The second element would fit beside the first, but the third wouldn't, and the fourth is too wide for any row.</summary>
    [Fact]
    public void ARowEndsWhereTheNextElementWouldBeTooMuch()
    {
        var grid = new Grid { Widest = 100, Spacing = new(10, 6), Align = Spot.TopLeft };
        foreach (var width in (int[])[40, 50, 20, 130])
            grid.Children.Add(new Element { Size = new(width, 20) });
        Scenes.Current.Add(new Canvas { Children = { grid } });
        Assert.Equal(new(130, 72), grid.Needed);
        grid.Arrange();
        AssertNear(new(50, 0), ((Element)grid.Children[1]).PointAt(Spot.TopLeft) - ((Element)grid.Children[0]).PointAt(Spot.TopLeft));
        AssertNear(new(0, -26), ((Element)grid.Children[2]).PointAt(Spot.TopLeft) - ((Element)grid.Children[0]).PointAt(Spot.TopLeft));
    }

    [Fact]
    public void ALabelFollowsItsPlaceInTheWorld()
    {
        var swarm = new SceneObject { LocalPosition = new(10, 0, 5) };
        var name = new Label("Olaf");
        var canvas = new Canvas { InWorld = new(0, 4, 0), Children = { name } };
        swarm.Children.Add(canvas);
        Scenes.Current.Add(new Canvas { Order = -5 });
        Scenes.Current.Add(swarm);
        var camera = new Camera();
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { camera } });

        Assert.Same(canvas, Canvas.Shown[0]);
        Assert.Equal(camera.ToScreen(new(10, 4, 5)), canvas.ToPixel(name.PointAt(Spot.Middle)));
        swarm.Position = new(-10, 0, 5);
        Assert.Equal(camera.ToScreen(new(-10, 4, 5)), canvas.ToPixel(name.PointAt(Spot.Middle)));

        swarm.IsActiveSelf = false;
        Assert.DoesNotContain(canvas, Canvas.Shown);
    }

    /// <summary>Without a window, a letter's width is half the font size.</summary>
    [Theory]
    [InlineData("1234", 40)]
    [InlineData("12\n123456\n1234", 60)]
    [InlineData("12<color=#FFFFFF>34</color>", 40)]
    [InlineData("1234\n<size=10><color=#FFFFFF>123456</color></size>", 40)]
    [InlineData("12\n<size=40>1234</size>", 80)]
    [InlineData("12<size=x>34<size=-9>", 40)]
    public void ALabelIsAsWideAsTheLongestLineThatIsSeen(string text, float width) =>
        Assert.Equal(width, new Label(text) { FontSize = 20 }.Width);

    static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
