namespace Skirmora.Engine;

/// <summary>All clocks. Components read the time here, never from the system, so that a test can set it.</summary>
public static class Time
{
    /// <summary>The length of a physics step in seconds.</summary>
    public const float Step = 0.05f;

    /// <summary>Game time in seconds; during a physics step, the time of that step.</summary>
    public static double Now { get; set; }

    /// <summary>The game time that this frame covers, in seconds.</summary>
    public static float Delta { get; set; }

    /// <summary>The game time of the last physics step.</summary>
    public static double LastStep { get; set; }

    /// <summary>How far the frame is between the last physics step and the next one, from 0 to 1.</summary>
    public static float StepShare => Math.Clamp((float)((Now - LastStep) / Step), 0, 1);

    /// <summary>
    /// A sine wave that follows one of the clocks. Don't convert the clock to a float instead: after some days, anything that moves
    /// by it would stand still in most frames.
    /// </summary>
    /// <param name="pace">The speed, in radians per second.</param>
    /// <param name="ahead">The phase offset, in radians.</param>
    public static float Wave(double clock, double pace, double ahead = 0) => (float)Math.Sin(clock * pace + ahead);

    /// <summary>How fast game time runs; at 0 it stands still.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds since the start, regardless of the scale.</summary>
    public static double Real { get; set; }

    /// <summary>The length of this frame in real seconds.</summary>
    public static float RealDelta { get; set; }

    /// <summary>The average length of recent frames, in real seconds.</summary>
    public static float UsualFrame { get; internal set; }

    /// <summary>The date and time of the real world. A test sets another clock.</summary>
    public static Func<DateTime> UtcClock { get; set; } = () => DateTime.UtcNow;

    public static DateTime Utc => UtcClock();

    /// <summary>The number of the frame, from 1.</summary>
    public static int FrameCount { get; internal set; }

    internal static int StepCount { get; set; }
    internal static int FrameEndCount { get; set; }

    internal static void Reset()
    {
        (Now, LastStep, Real, Delta, RealDelta, UsualFrame, Scale) = (0, 0, 0, 0, 0, 0, 1);
        (FrameCount, StepCount, FrameEndCount) = (0, 0, 0);
        UtcClock = () => DateTime.UtcNow;
    }
}
