namespace Skirmora.Desktop;

/// <summary>
/// Tells the game that the machine has been asleep. Systems report that in different ways or not at all, but their clocks always show it.
/// </summary>
/// <param name="clock">A clock that is never adjusted: the system's time may be corrected in the middle of a battle.</param>
sealed class SleepWatch(Func<TimeSpan> clock)
{
    /// <summary>No frame takes this long while the machine is awake.</summary>
    static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(20);

    TimeSpan lastFrame = clock();

    /// <summary>
    /// Called before each frame. After a sleep, it pauses and resumes the game. During the pause, the game's clock shows when the machine fell
    /// asleep.
    /// </summary>
    public void Frame()
    {
        var now = clock();
        var slept = now - lastFrame;
        if (slept > ShortestSleep)
        {
            // Even if the system's time was changed during the sleep, the game knows how long that was.
            var (wallClock, asleepSince) = (Time.UtcClock, Time.Utc - slept);
            Time.UtcClock = () => asleepSince;
            App.Pause();
            Time.UtcClock = wallClock;
            App.Resume();
        }
        lastFrame = now;
    }
}
