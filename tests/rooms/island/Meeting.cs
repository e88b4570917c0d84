namespace Skirmora.Rooms.Tests;

/// <summary>The service through which the players of a test meet, and their common clock. Time stands still until the test moves it.</summary>
public abstract class Meeting(double frame)
{
    /// <summary>The time in seconds. It starts shortly before the timestamps overflow and become negative.</summary>
    public double Now { get; private set; } = int.MaxValue / 1000.0 - 30;

    /// <summary>The length of a frame in seconds.</summary>
    protected double Frame { get; } = frame;

    /// <summary>How many connections the service accepts.</summary>
    public int Places { get; init; } = int.MaxValue;

    /// <summary>How many bytes can be kept for all players together.</summary>
    public long Memory { get; init; } = long.MaxValue;

    public RoomService Service => field ??= new RoomService(() => Now, maxVisitors: Places, maxMemory: Memory);

    /// <summary>How many seconds messages take from a player to the service. Applies to players who are added from now on.</summary>
    public double Delay { get; set; } = 0.05;

    public void Wait(double seconds)
    {
        for (var frames = Math.Round(seconds / Frame); frames > 0; frames--)
        {
            Now += Frame;
            LiveFrame();
            UpdateService();
        }
    }

    /// <summary>Moves the clock on without running any player, as if all their machines were asleep.</summary>
    public void Sleep(double seconds) => Now += seconds;

    public virtual void Until(Func<bool> happened)
    {
        for (var end = Now + 30; !happened(); Wait(Frame))
            Assert.True(Now < end, "It never happens.");
    }

    protected virtual void UpdateService() => Service.Update();

    /// <summary>Runs one frame of every player.</summary>
    protected abstract void LiveFrame();

    /// <summary>Waits until the server has answered the players. Their time stands still meanwhile, because real sockets are slow.</summary>
    protected static void AwaitAnswers(IEnumerable<Cable> cables)
    {
        // Messages that the server passes on to others need a moment, too.
        Thread.Sleep(1);
        Patience.Until(() => cables.All(cable => cable.IsAnswered));
    }
}
