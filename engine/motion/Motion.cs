namespace Skirmora.Engine;

/// <summary>Does the work of a <see cref="Tween"/>. When that tween is over, the motion is reused for another one.</summary>
class Motion
{
    /// <summary>The rounding error allowed in sums of seconds.</summary>
    const double Rounding = 1e-9;

    int legs;
    bool comesBack;
    bool isInRealTime;
    bool isStopped;

    double seen;
    double passed;
    int leg;
    bool hasBegun;
    bool isAtEnd;

    public SceneObject Owner { get; private set; } = null!;
    public string Id { get; set; } = "";
    public float Speed { get; set; }
    public double Delay { get; set; }
    public Func<float, float> Ease { get; set; } = null!;
    public Swing? Swing { get; set; }
    public Action? Started { get; set; }
    public Action? Stepped { get; set; }
    public Action? Ended { get; set; }

    /// <summary>How many tweens have finished with it. A tween compares this number to find out whether the motion is still its own.</summary>
    public int Use { get; private set; }

    /// <summary>Whether it is part of a sequence, which then advances it.</summary>
    public bool IsPart { get; set; }

    public bool IsOver => isStopped || isAtEnd || Owner.IsDestroyed;
    public bool IsEndless => legs == Tween.Forever;

    /// <summary>Seconds from its creation to its end, including the delay.</summary>
    public double FullLength => Delay + Length;

    /// <summary>How long one leg takes: a single run from the start to the end, or back.</summary>
    protected double Seconds { get; set; }

    protected bool IsStopped => isStopped;

    double Length => Seconds * legs;
    double Clock => isInRealTime ? Time.Real : Time.Now;

    /// <summary>Resets the motion for a new tween.</summary>
    public Motion For(SceneObject owner, double seconds)
    {
        (Owner, Seconds) = (owner, Math.Max(0, seconds));
        (Id, Speed, Delay, Ease) = ("", 1, 0, Engine.Ease.Default);
        (Swing, Started, Stepped, Ended) = (null, null, null, null);
        (legs, comesBack, isInRealTime, IsPart) = (1, false, false, false);
        (isStopped, passed, leg, hasBegun, isAtEnd) = (false, 0, 0, false, false);
        seen = Clock;
        return this;
    }

    /// <summary>Makes the motion available for another tween, when its own is over and nothing refers to it any more.</summary>
    public void Free()
    {
        Use++;
        (Owner, Ease, Started, Stepped, Ended) = (null!, null!, null, null, null);
        Return();
    }

    /// <summary>Clears its references, and adds it to the motions that can be reused.</summary>
    protected virtual void Return() => Spare<Motion>.Add(this);

    public void Repeat(int times, bool comesBack) => (legs, this.comesBack) = (times, comesBack);

    public void RunInRealTime()
    {
        isInRealTime = true;
        seen = Clock;
    }

    public void Stop() => isStopped = true;

    public void Complete()
    {
        if (IsOver)
            return;
        if (IsEndless)
            legs = comesBack ? leg - leg % 2 + 2 : leg + 1;
        GoTo(double.PositiveInfinity);
        Stop();
    }

    /// <summary>Advances to the current frame.</summary>
    public void Advance()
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

    /// <summary>
    /// Shows the state at this time after its creation. Only a part of a sequence may go back; if it goes back to before its start, it starts over.
    /// </summary>
    public void GoTo(double time)
    {
        time -= Delay;
        var begins = time >= -Rounding;
        var ends = time >= Length - Rounding;
        if (isStopped || Owner.IsDestroyed || !hasBegun && !begins || isAtEnd && ends)
            return;

        isAtEnd = ends;
        if (!hasBegun)
        {
            hasBegun = true;
            leg = 0;
            Begin();
            Started?.Invoke();
        }
        ShowAt(time);
        if (!isStopped)
            Stepped?.Invoke();
        if (!isStopped && ends)
            Ended?.Invoke();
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

    /// <summary>Shows the exact end of a leg before the next one starts, however late the frame comes.</summary>
    void Turn()
    {
        ShowLeg(1);
        if (!comesBack)
            Rewind();
    }

    void ShowLeg(float share)
    {
        // Any callback may have stopped the tween.
        if (isStopped)
            return;
        var way = Ease(comesBack && leg % 2 == 1 ? 1 - share : share);
        Show(Swing is { } swing ? swing.At(way) : way);
    }

    /// <summary>Reads the value from which the change starts.</summary>
    protected virtual void Begin() { }

    /// <summary>Sets the value for this progress; some curves go below 0 and above 1.</summary>
    protected virtual void Show(float share) { }

    /// <summary>Goes back to the start before the next leg.</summary>
    protected virtual void Rewind() { }
}
