namespace Skirmora.Engine;

/// <summary>What a routine yields: until when it rests.</summary>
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

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Until the next physics step is done.</summary>
    public static Wait Step => new() { Moment = Until.Step };

    /// <summary>Until everything else of this frame is done.</summary>
    public static Wait FrameEnd => new() { Moment = Until.FrameEnd };

    /// <summary>For so many seconds of game time, at least until the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Delay = seconds };

    /// <summary>Until another routine, a loading scene, a web answer or a tween is over.</summary>
    public static Wait For(IAwaited awaited) => new() { Awaited = awaited };
}
