namespace Skirmora.Engine;

/// <summary>Tweens and calls in a fixed order, which run, repeat and end as one.</summary>
public readonly struct Sequence
{
    readonly Tween tween;

    internal Sequence(SequenceMotion motion) => tween = new(motion);

    SequenceMotion? Motion => tween.IsOver ? null : (SequenceMotion?)tween.Motion;

    public static implicit operator Tween(Sequence sequence) => sequence.tween;

    /// <summary>Adds a tween after everything so far.</summary>
    public Sequence Then(Tween part) => Add(null, part);

    /// <summary>Calls a method after everything so far.</summary>
    public Sequence Then(Action call) => Add(null, call);

    /// <summary>Pauses after everything so far.</summary>
    public Sequence Pause(float seconds)
    {
        Motion?.Rest(seconds);
        return this;
    }

    /// <summary>Adds a tween at a moment, counted in seconds from the start of the sequence.</summary>
    public Sequence At(float moment, Tween part) => Add(moment, part);

    /// <summary>Calls a method at a moment, counted in seconds from the start of the sequence.</summary>
    public Sequence At(float moment, Action call) => Add(moment, call);

    Sequence Add(float? moment, Tween part)
    {
        if (Motion is { } motion && part.Motion is { } added)
            motion.Add(moment, added);
        else
            part.Stop();
        return this;
    }

    Sequence Add(float? moment, Action call)
    {
        Motion?.Call(moment, call);
        return this;
    }

    // Same as the Tween members of the same name.
    public bool IsOver => tween.IsOver;
    public Tween After(float seconds) => tween.After(seconds);
    public Tween Repeat(int times = Tween.Forever) => tween.Repeat(times);
    public Tween ThereAndBack(int legs = 2) => tween.ThereAndBack(legs);
    public Tween OnEnd(Action call) => tween.OnEnd(call);
    public void Stop() => tween.Stop();
    public void Complete() => tween.Complete();
}
