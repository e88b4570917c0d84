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
    public void OnlyASleepIsASleepNeitherAStallNorAClockThatIsPutRight()
    {
        var sleeper = new Sleeper();
        Scenes.Current.Add(new SceneObject { Components = { sleeper } });
        var (now, sinceBoot) = (Evening, TimeSpan.Zero);
        Time.UtcClock = () => now;
        var watch = new SleepWatch(() => sinceBoot);
        foreach (var (gap, correction) in ((int, int)[])[(0, 0), (5, 0), (1, 600), (3600, 0), (1, -600), (3600, -7200)])
        {
            sinceBoot += TimeSpan.FromSeconds(gap);
            now += TimeSpan.FromSeconds(gap + correction);
            watch.Frame();
        }
        Assert.Equal(["paused at 22:10:06", "resumed at 23:10:06", "paused at 21:00:07", "resumed at 22:00:07"], sleeper.Story);
    }

    [Fact]
    public void TheSystemsClockGoesOn()
    {
        var start = SteadyClock.Now;
        Thread.Sleep(50);
        Assert.InRange(SteadyClock.Now - start, TimeSpan.FromMilliseconds(30), TimeSpan.FromSeconds(19));
    }
}
