namespace Skirmora.Engine;

/// <summary>A change that takes time and runs by itself. It belongs to an object and ends with it; a plain one only lets time pass.</summary>
/// <remarks>It shows its first value in the frame in which it was made, and moves on in each frame before delayed calls and routines.</remarks>
public class Tween : IAwaited
{
    /// <summary>For tweens that run until they are ended.</summary>
    public const int Forever = int.MaxValue;

    /// <summary>Sums of seconds may miss each other by this much.</summary>
    const double Rounding = 1e-9;

    Func<float, float> ease = Ease.Default;
    Action? onStart;
    Action? onStep;
    Action? onEnd;
    double delay;
    int legs = 1;
    bool comesBack;
    bool isInRealTime;

    double seen;
    double passed;
    int leg;
    bool hasBegun;
    bool isAtEnd;

    internal Tween(SceneObject owner, double seconds)
    {
        Owner = owner;
        Seconds = Math.Max(0, seconds);
        seen = Clock;
    }

    internal SceneObject Owner { get; }

    /// <summary>Run to its end, stopped, or its owner is gone.</summary>
    public bool IsOver => IsStopped || isAtEnd || Owner.IsDestroyed;

    /// <summary>How fast it runs: 1 is normal, 0 stands still.</summary>
    public float Speed { get; set; } = 1;

    internal string Id { get; private set; } = "";

    /// <summary>A part of a sequence moves with it, not by itself.</summary>
    internal bool IsPart { get; set; }

    internal bool IsEndless => legs == Forever;

    /// <summary>From its making to its end, the delay included.</summary>
    internal double FullLength => delay + Length;

    private protected bool IsStopped { get; private set; }

    /// <summary>The length of one leg.</summary>
    private protected double Seconds { get; set; }

    double Length => Seconds * legs;
    double Clock => isInRealTime ? Time.Real : Time.Now;

    /// <summary>The course, one of <see cref="Ease"/> or any other.</summary>
    public Tween Eased(Func<float, float> course)
    {
        ease = course;
        return this;
    }

    /// <summary>Starts so many seconds later. The start value is read only then.</summary>
    public Tween After(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Runs so many times, each time from its start.</summary>
    public Tween Repeat(int times = Forever)
    {
        (legs, comesBack) = (times, false);
        return this;
    }

    /// <summary>Runs to its end and back, so many legs in all.</summary>
    public Tween ThereAndBack(int legs = 2)
    {
        (this.legs, comesBack) = (legs, true);
        return this;
    }

    /// <summary>Runs on while game time stands still.</summary>
    public Tween InRealTime()
    {
        isInRealTime = true;
        seen = Clock;
        return this;
    }

    /// <summary>A word by which <see cref="Tweens"/> ends it; several tweens may share it.</summary>
    public Tween Named(string id)
    {
        Id = id;
        return this;
    }

    /// <summary>Calls a method when the delay is over, before the first value.</summary>
    public Tween OnStart(Action call)
    {
        onStart += call;
        return this;
    }

    /// <summary>Calls a method after each new value.</summary>
    public Tween OnStep(Action call)
    {
        onStep += call;
        return this;
    }

    /// <summary>Calls a method after the last value; not when the tween is stopped.</summary>
    public Tween OnEnd(Action call)
    {
        onEnd += call;
        return this;
    }

    /// <summary>Ends it where it stands.</summary>
    public void Stop() => IsStopped = true;

    /// <summary>Ends it at its last value, with all the calls that are still to come; an endless one at the end of its round.</summary>
    public void Complete()
    {
        if (IsOver)
            return;
        if (IsEndless)
            legs = comesBack ? leg - leg % 2 + 2 : leg + 1;
        GoTo(double.PositiveInfinity);
        Stop();
    }

    /// <summary>Moves on to this frame.</summary>
    internal void Advance()
    {
        var now = Clock;
        passed += (now - seen) * Speed;
        seen = now;
        try
        {
            GoTo(passed);
        }
        catch (Exception error)
        {
            Stop();
            Log.Error($"Tween on '{Owner.Name}': {error}");
        }
    }

    /// <summary>Stands as it does so long after its making. Only a part of a sequence may go back, and begins anew when it went back far enough.</summary>
    internal void GoTo(double time)
    {
        time -= delay;
        var begins = time >= -Rounding;
        var ends = time >= Length - Rounding;
        if (IsStopped || Owner.IsDestroyed || !hasBegun && !begins || isAtEnd && ends)
            return;

        isAtEnd = ends;
        if (!hasBegun)
        {
            hasBegun = true;
            leg = 0;
            Begin();
            onStart?.Invoke();
        }
        ShowAt(time);
        if (!IsStopped)
            onStep?.Invoke();
        if (!IsStopped && ends)
            onEnd?.Invoke();
        hasBegun = begins;
    }

    void ShowAt(double time)
    {
        var legsDone = isAtEnd ? legs : time > 0 ? time / Seconds : 0;
        var now = Math.Min((int)legsDone, legs - 1);
        if (now > leg)
            Turn();
        leg = now;
        ShowLeg((float)(legsDone - leg));
    }

    /// <summary>Ends a leg where it should, however late the frame comes.</summary>
    void Turn()
    {
        ShowLeg(1);
        if (!comesBack)
            Rewind();
    }

    void ShowLeg(float share)
    {
        // Any call on the way may have stopped the tween.
        if (!IsStopped)
            Show(ease(comesBack && leg % 2 == 1 ? 1 - share : share));
    }

    /// <summary>Reads where the change starts.</summary>
    private protected virtual void Begin() { }

    /// <summary>Sets what lies at that share of the way; some eases go below 0 and above 1.</summary>
    private protected virtual void Show(float share) { }

    /// <summary>Goes back to the start before the next leg.</summary>
    private protected virtual void Rewind() { }
}
