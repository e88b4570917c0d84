namespace Skirmora.Engine;

/// <summary>
/// An animation that changes a value over time. It belongs to an object, and ends when the object is destroyed. Without a value, it is just a delay.
/// </summary>
/// <remarks>
/// It shows its first value in the frame in which it was created, and moves on in each frame before delayed calls and routines. The motion that does the
/// work is only borrowed: other tweens use it later, and this one then no longer has access to it.
/// </remarks>
public readonly struct Tween : IAwaited
{
    /// <summary>For tweens that run until they are stopped.</summary>
    public const int Forever = int.MaxValue;

    readonly Motion motion;
    readonly int use;

    internal Tween(Motion motion) => (this.motion, use) = (motion, motion.Use);

    /// <summary>Does the work; null once it is free for other tweens.</summary>
    internal Motion? Motion => motion?.Use == use ? motion : null;

    /// <summary>Whether it has run to its end or was stopped, or its object was destroyed.</summary>
    public bool IsOver => Motion is null or { IsOver: true };

    internal bool IsEndless => Motion is { IsEndless: true };

    /// <summary>How fast it runs: 1 is normal, 0 stands still.</summary>
    public float Speed
    {
        get => Motion?.Speed ?? 1;
        set => Motion?.Speed = value;
    }

    /// <summary>Sets its curve, one of <see cref="Ease"/> or any other.</summary>
    public Tween Eased(Func<float, float> course)
    {
        Motion?.Ease = course;
        return this;
    }

    /// <summary>Makes it swing instead of going straight to its end.</summary>
    internal Tween Along(Swing swing)
    {
        Motion?.Swing = swing;
        return Eased(Ease.Linear);
    }

    /// <summary>Starts this many seconds later, and only then reads the start value.</summary>
    public Tween After(float seconds)
    {
        Motion?.Delay = seconds;
        return this;
    }

    /// <summary>Runs this many times, each time from its start.</summary>
    public Tween Repeat(int times = Forever)
    {
        Motion?.Repeat(times, comesBack: false);
        return this;
    }

    /// <summary>Runs to its end and back. Each direction counts as one leg, so with three legs it stops at the end.</summary>
    public Tween ThereAndBack(int legs = 2)
    {
        Motion?.Repeat(legs, comesBack: true);
        return this;
    }

    /// <summary>Keeps running while game time stands still.</summary>
    public Tween InRealTime()
    {
        Motion?.RunInRealTime();
        return this;
    }

    /// <summary>Gives it a name by which <see cref="Tweens"/> can end it; several tweens may share one.</summary>
    public Tween Named(string id)
    {
        Motion?.Id = id;
        return this;
    }

    /// <summary>Calls a method after the delay, before the first value.</summary>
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

    /// <summary>Calls a method after the last value, but not if the tween is stopped.</summary>
    public Tween OnEnd(Action call)
    {
        Motion?.Ended += call;
        return this;
    }

    /// <summary>Ends it at its current value.</summary>
    public void Stop() => Motion?.Stop();

    /// <summary>Ends it at its last value, after running all remaining callbacks. An endless tween stops at the end of its current round.</summary>
    public void Complete() => Motion?.Complete();
}
