namespace Skirmora.Engine;

/// <summary>Tweens and calls in a fixed order, moved, repeated and ended as one.</summary>
public sealed class Sequence : Tween
{
    // By their moments; at the same moment in the order in which they were added.
    readonly List<(double Moment, Tween Tween)> parts = [];
    double shown;

    internal Sequence(SceneObject owner) : base(owner, 0) => Eased(Ease.Linear);

    /// <summary>Adds a tween after all that is there.</summary>
    public Sequence Then(Tween tween) => Insert(Seconds, tween);

    /// <summary>Calls a method after all that is there.</summary>
    public Sequence Then(Action call) => Insert(Seconds, new Tween(Owner, 0).OnEnd(call));

    /// <summary>Rests after all that is there.</summary>
    public Sequence Pause(float seconds) => Insert(Seconds, new Tween(Owner, seconds));

    /// <summary>Adds a tween at a moment, counted in seconds from the start of the sequence.</summary>
    public Sequence At(float moment, Tween tween) => Insert(moment, tween);

    /// <summary>Calls a method at a moment, counted in seconds from the start of the sequence.</summary>
    public Sequence At(float moment, Action call) => Insert(moment, new Tween(Owner, 0).OnEnd(call));

    Sequence Insert(double moment, Tween tween)
    {
        if (tween.IsEndless)
            throw new ArgumentException("An endless tween can't be a part of a sequence.", nameof(tween));
        tween.IsPart = true;
        var place = parts.Count;
        while (place > 0 && parts[place - 1].Moment > moment)
            place--;
        parts.Insert(place, (moment, tween));
        Seconds = Math.Max(Seconds, moment + tween.FullLength);
        return this;
    }

    private protected override void Begin() => Rewind();

    private protected override void Show(float share)
    {
        var time = share * Seconds;
        if (time >= shown)
            for (var i = 0; i < parts.Count && !IsStopped; i++)
                parts[i].Tween.GoTo(time - parts[i].Moment);
        else
            GoBack(time);
        shown = time;
    }

    private protected override void Rewind()
    {
        GoBack(double.NegativeInfinity);
        shown = 0;
    }

    /// <summary>The last part first, so that of two that change the same the earlier one has the last word.</summary>
    void GoBack(double time)
    {
        for (var i = parts.Count - 1; i >= 0 && !IsStopped; i--)
            parts[i].Tween.GoTo(time - parts[i].Moment);
    }
}
