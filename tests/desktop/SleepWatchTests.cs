using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public sealed class SleepWatchTests : IDisposable
{
    static readonly DateTime Evening = new(2026, 12, 22, 22, 0, 0, DateTimeKind.Utc);

    public SleepWatchTests() => App.Restart();

    public void Dispose() => App.Restart();

    sealed class Sleeper : Component
    {
        public List<string> Story { get; } = [];

        protected override void AppPaused() => Story.Add($"paused at {Time.Utc:HH:mm:ss}");
        protected override void AppResumed() => Story.Add($"resumed at {Time.Utc:HH:mm:ss}");
    }

    [Fact]
    public void ALongGapOnTheWallClockIsASleepAndAStallIsNone()
    {
        var sleeper = new Sleeper();
        Scenes.Current.Add(new SceneObject { Components = { sleeper } });
        var now = Evening;
        Time.UtcClock = () => now;
        var watch = new SleepWatch();
        foreach (var gap in (int[])[0, 5, 3600, 1])
        {
            now += TimeSpan.FromSeconds(gap);
            watch.Frame();
        }
        Assert.Equal(["paused at 22:00:05", "resumed at 23:00:05"], sleeper.Story);
    }
}
