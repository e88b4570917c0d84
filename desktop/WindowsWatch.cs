using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// Windows holds up the program while the player moves or resizes the window, or has opened the menu of its title. Until they let go, a timer calls the
/// frames. And when the machine shuts down, Windows only tells the window, and ends the program at once.
/// </summary>
sealed class WindowsWatch : IDisposable
{
    const int MillisecondsBetweenFrames = 10;

    // Kept in fields, or the delegates would be collected while they are still called.
    readonly Sdl.EventWatch watch;
    readonly TimerCall call;
    nint timer;

    public WindowsWatch(Action frame)
    {
        (watch, call) = (Hear, (_, _, _, _) => EndOnError(frame));
        Sdl.Watch(watch);
        Sdl.HearSystem();
    }

    delegate void TimerCall(nint window, uint message, nint timer, uint time);

    public void Dispose()
    {
        Sdl.Unwatch(watch);
        EndTimer();
    }

    /// <summary>Windows ignores errors in what a timer calls. On another thread, they end the program like any other error that nobody handles.</summary>
    static void EndOnError(Action frame)
    {
        try
        {
            frame();
        }
        catch (Exception error)
        {
            var end = new Thread(() => ExceptionDispatchInfo.Throw(error));
            end.Start();
            end.Join();
        }
    }

    int Hear(nint user, in SdlEvent happened)
    {
        const int sessionEnds = 0x16, menuOpens = 0x211, menuCloses = 0x212, moveBegins = 0x231, moveEnds = 0x232;
        if (happened.Kind != SdlEventKind.System)
            return 0;
        switch (happened.Message)
        {
            // The value is 0 if another program has prevented it.
            case sessionEnds when happened.MessageValue != 0:
                App.Quit();
                break;
            case menuOpens or moveBegins when timer == 0:
                timer = SetTimer(0, 0, MillisecondsBetweenFrames, call);
                break;
            case menuCloses or moveEnds:
                EndTimer();
                break;
        }
        return 0;
    }

    void EndTimer()
    {
        if (timer != 0)
            KillTimer(0, timer);
        timer = 0;
    }

    [DllImport("user32.dll")]
    static extern nint SetTimer(nint window, nint timer, uint milliseconds, TimerCall call);

    [DllImport("user32.dll")]
    static extern bool KillTimer(nint window, nint timer);
}
