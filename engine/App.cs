namespace Skirmora.Engine;

/// <summary>The running program, driven by a window or by a test.</summary>
public static class App
{
    static readonly List<Action> Resets = [];

    /// <summary>Advances the program by this much real time: runs the physics steps that are due, then one frame.</summary>
    public static void Frame(float seconds = Time.Step) => Loop.Frame(seconds);

    /// <summary>Destroys all objects and puts everything back to its initial state.</summary>
    public static void Restart()
    {
        HasQuit = false;
        Log.Reset();
        Scenes.Reset();
        Life.Reset();
        Loop.Reset();
        DelayedCalls.Reset();
        Routines.Reset();
        Tweens.Reset();
        Time.Reset();
        // A reset may use another class for the first time. That class then registers its own reset, which has to run as well.
        for (var i = 0; i < Resets.Count; i++)
            Resets[i]();
    }

    /// <summary>Registers a method that resets the static state of a class.</summary>
    public static void OnRestart(Action reset) => Resets.Add(reset);

    /// <summary>Called when the machine goes to sleep, not when the window loses the focus or is minimised.</summary>
    public static void Pause()
    {
        Life.CallAll(Hook.AppPaused);
        Settings.Flush();
    }

    public static void Resume() => Life.CallAll(Hook.AppResumed);

    /// <summary>Ends the program, after every component has had a chance to save its state.</summary>
    public static void Quit()
    {
        Life.CallAll(Hook.AppQuit);
        Settings.Flush();
        HasQuit = true;
    }

    /// <summary>The window closes once this is true.</summary>
    public static bool HasQuit { get; private set; }
}
