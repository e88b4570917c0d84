namespace Skirmora.Engine;

/// <summary>A change that takes time and runs by itself. It belongs to an object and ends with it; a plain one only lets time pass.</summary>
/// <remarks>
/// It shows its first value in the frame in which it was made, and moves on in each frame before delayed calls and routines. What does the
/// work is lent: it serves other tweens later, and whoever still holds this one then can't reach it any more.
/// </remarks>
public readonly struct Tween : IAwaited
{
    /// <summary>For tweens that run until they are ended.</summary>
    public const int Forever = int.MaxValue;

    readonly Motion motion;
    readonly int use;

    internal Tween(Motion motion) => (this.motion, use) = (motion, motion.Use);

    /// <summary>What does the work; none once it serves others.</summary>
    internal Motion? Motion => motion?.Use == use ? motion : null;

    /// <summary>Run to its end, stopped, or its owner is gone.</summary>
    public bool IsOver => Motion is null or { IsOver: true };

    internal bool IsEndless => Motion is { IsEndless: true };

    /// <summary>How fast it runs: 1 is normal, 0 stands still.</summary>
    public float Speed
    {
        get => Motion?.Speed ?? 1;
        set => Motion?.Speed = value;
    }

    /// <summary>The course, one of <see cref="Ease"/> or any other.</summary>
    public Tween Eased(Func<float, float> course)
    {
        Motion?.Ease = course;
        return this;
    }

    /// <summary>Swings there and back instead of going straight to its end.</summary>
    internal Tween Along(Swing swing)
    {
        Motion?.Swing = swing;
        return Eased(Ease.Linear);
    }

    /// <summary>Starts so many seconds later. The start value is read only then.</summary>
    public Tween After(float seconds)
    {
        Motion?.Delay = seconds;
        return this;
    }

    /// <summary>Runs so many times, each time from its start.</summary>
    public Tween Repeat(int times = Forever)
    {
        Motion?.Repeat(times, comesBack: false);
        return this;
    }

    /// <summary>Runs to its end and back, so many legs in all.</summary>
    public Tween ThereAndBack(int legs = 2)
    {
        Motion?.Repeat(legs, comesBack: true);
        return this;
    }

    /// <summary>Runs on while game time stands still.</summary>
    public Tween InRealTime()
    {
        Motion?.RunInRealTime();
        return this;
    }

    /// <summary>A word by which <see cref="Tweens"/> ends it; several tweens may share it.</summary>
    public Tween Named(string id)
    {
        Motion?.Id = id;
        return this;
    }

    /// <summary>Calls a method when the delay is over, before the first value.</summary>
    public Tween OnStart(Action call)
    {
        Motion?.Started += call;
        return this;
    }

    /// <summary>Calls a method after each new value.</summary>
    public Tween OnStep(Action call)
    {
        Motion?.Stepped += call;
        return this;
    }

    /// <summary>Calls a method after the last value; not when the tween is stopped.</summary>
    public Tween OnEnd(Action call)
    {
        Motion?.Ended += call;
        return this;
    }

    /// <summary>Ends it where it stands.</summary>
    public void Stop() => Motion?.Stop();

    /// <summary>Ends it at its last value, with all the calls that are still to come; an endless one at the end of its round.</summary>
    public void Complete() => Motion?.Complete();
}
