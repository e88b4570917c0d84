namespace Skirmora.Engine;

/// <summary>All clocks. Components read time here and never from the system, so that a test can set it.</summary>
public static class Time
{
    /// <summary>The length of a physics step in seconds.</summary>
    public const float Step = 0.05f;

    /// <summary>Game time in seconds; inside a physics step the time of that step.</summary>
    public static double Now { get; set; }

    /// <summary>The game time that this frame covers, in seconds.</summary>
    public static float Delta { get; set; }

    /// <summary>The game time of the last physics step.</summary>
    public static double LastStep { get; set; }

    /// <summary>How far the frame lies between the last physics step and the next one, from 0 to 1.</summary>
    public static float StepShare => Math.Clamp((float)((Now - LastStep) / Step), 0, 1);

    /// <summary>
    /// Swings between -1 and 1 as one of the clocks runs. The clock itself must not become a float on the way: after some days, what moves
    /// by it would stand still in most frames.
    /// </summary>
    /// <param name="pace">In radians a second.</param>
    /// <param name="ahead">In radians.</param>
    public static float Wave(double clock, double pace, double ahead = 0) => (float)Math.Sin(clock * pace + ahead);

    /// <summary>How fast game time runs; 0 stands still.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public static double Real { get; set; }

    /// <summary>The length of this frame in real seconds.</summary>
    public static float RealDelta { get; set; }

    /// <summary>How long frames have taken lately, in real seconds.</summary>
    public static float UsualFrame { get; internal set; }

    /// <summary>The clock on the wall. A test sets another one.</summary>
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
