namespace Skirmora.Desktop;

/// <summary>Tells the game that the machine has slept. Systems say so in different ways or not at all; the clock on the wall shows it everywhere.</summary>
sealed class SleepWatch
{
    /// <summary>No frame takes this long while the machine is awake.</summary>
    static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(20);

    DateTime lastFrame = Time.Utc;

    /// <summary>Called before each frame. The pause belongs to the moment at which the machine fell asleep, not to this one.</summary>
    public void Frame()
    {
        if (Time.Utc - lastFrame > ShortestSleep)
        {
            var (clock, asleepSince) = (Time.UtcClock, lastFrame);
            Time.UtcClock = () => asleepSince;
            App.Pause();
            Time.UtcClock = clock;
            App.Resume();
        }
        lastFrame = Time.Utc;
    }
}
