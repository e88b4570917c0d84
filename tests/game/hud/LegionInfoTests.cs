namespace Skirmora.Tests;

public class LegionInfoTests : HudTest
{
    [Theory]
    [InlineData(100, 150)]
    [InlineData(150, 100)]
    public void TheBarBehindShowsTheLastChange(int before, int after)
    {
        const float most = 400;
        var panel = new GUILegionInfo();
        Show(panel);
        Count(before, after);
        // Counts the army again although no soldier has joined or left. That mustn't change the bars.
        Count(after, after);
        var bars = panel.Element.Children[^1].Children.Cast<Image>().ToArray();
        Assert.Equal([150 / most, before / most], bars.Select(bar => bar.Fill));
        Pass(1.1);
        Assert.Equal([150 / most, after / most], bars.Select(bar => bar.Fill));
        Assert.Equal([after.ToString()], Read(panel));
    }

    static void Count(int before, int after) =>
        SwarmGroupController.OnSwarmGroupSizeChanged.Raise(before, after);
}
