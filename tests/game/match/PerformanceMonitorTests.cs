namespace Skirmora.Tests;

public sealed class PerformanceMonitorTests : GameTest
{
    [Theory]
    [InlineData("bad 9, good 1, bad 9", 0)]
    [InlineData("bad 10", 1)]
    [InlineData("bad 19", 1)]
    [InlineData("bad 20", 2)]
    public void OnlyALongRunOfBadSamplesCounts(string samples, int violations)
    {
        Add(new Multiplayer("id of Anna"));
        Add(new PerformanceMonitorController());
        TimeController.OnTimeIsRunning.Raise(true);
        var count = 0;
        void Count() => count++;
        PerformanceMonitorController.OnPerformanceViolation.Add(Count);
        foreach (var run in samples.Split(", "))
        {
            var fps = run.StartsWith("bad") ? 20 : 60;
            for (var frames = fps * int.Parse(run.Split(' ')[1]); frames > 0; frames--)
                App.Frame(1f / fps);
        }
        PerformanceMonitorController.OnPerformanceViolation.Remove(Count);
        Assert.Equal(violations, count);
    }

    [Fact]
    public void EachBattleBeginsWithTheFirstLimits()
    {
        Add(new Multiplayer("id of Anna"));
        var monitor = Add(new PerformanceMonitorController());
        var limits = (monitor.TargetMinFramesPerSec, monitor.TargetMaxPing);
        TimeController.OnTimeIsRunning.Raise(true);
        for (var frame = 0; frame < 10 * 20; frame++)
            App.Frame(1f / 20);
        Assert.NotEqual(limits, (monitor.TargetMinFramesPerSec, monitor.TargetMaxPing));
        TimeController.OnTimeIsRunning.Raise(true);
        Assert.Equal(limits, (monitor.TargetMinFramesPerSec, monitor.TargetMaxPing));
    }
}
