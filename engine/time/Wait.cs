namespace Skirmora.Engine;

/// <summary>What a routine yields: how long it waits.</summary>
public readonly struct Wait
{
    internal enum Until : byte
    {
        Frame,
        Step,
        FrameEnd,
    }

    internal Until Moment { get; private init; }
    internal float Delay { get; private init; }
    internal IAwaited? Awaited { get; private init; }

    /// <summary>Waits until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Waits until the next physics step is done.</summary>
    public static Wait Step => new() { Moment = Until.Step };

    /// <summary>Waits until everything else in this frame is done.</summary>
    public static Wait FrameEnd => new() { Moment = Until.FrameEnd };

    /// <summary>Waits for this many seconds of game time, and at least until the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Delay = seconds };

    /// <summary>Waits until another routine, a loading scene, a web request or a tween is over.</summary>
    public static Wait For(IAwaited awaited) => new() { Awaited = awaited };
}
