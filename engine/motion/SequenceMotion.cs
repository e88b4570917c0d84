namespace Skirmora.Engine;

/// <summary>Advances the parts of a <see cref="Sequence"/>.</summary>
sealed class SequenceMotion : Motion
{
    // Sorted by their moments, then by the order in which they were added.
    readonly List<(double Moment, Motion Part)> parts = [];
    double shown;

    public static SequenceMotion Lend(SceneObject owner)
    {
        var sequence = Spare<SequenceMotion>.Take();
        sequence.For(owner, 0);
        sequence.Ease = Engine.Ease.Linear;
        return sequence;
    }

    protected override void Return()
    {
        foreach (var (_, part) in parts)
            part.Free();
        parts.Clear();
        shown = 0;
        Spare<SequenceMotion>.Add(this);
    }

    /// <param name="moment">Null to add it after everything so far.</param>
    public void Add(double? moment, Motion part)
    {
        if (part.IsEndless)
            throw new ArgumentException("An endless tween can't be a part of a sequence.", nameof(part));
        var start = moment ?? Seconds;
        Seconds = Math.Max(Seconds, start + part.FullLength);
        if (part.IsOver)
            return;
        part.IsPart = true;
        var place = parts.Count;
        while (place > 0 && parts[place - 1].Moment > start)
            place--;
        parts.Insert(place, (start, part));
    }

    public void Rest(float seconds) => Add(null, Wait(seconds));

    public void Call(double? moment, Action method)
    {
        var call = Wait(0);
        call.Ended = method;
        Add(moment, call);
    }

    Motion Wait(float seconds) => Spare<Motion>.Take().For(Owner, seconds);

    protected override void Begin() => Rewind();

    protected override void Show(float share)
    {
        var time = share * Seconds;
        if (time >= shown)
            for (var i = 0; i < parts.Count && !IsStopped; i++)
                parts[i].Part.GoTo(time - parts[i].Moment);
        else
            GoBack(time);
        shown = time;
    }

    protected override void Rewind()
    {
        GoBack(double.NegativeInfinity);
        shown = 0;
    }

    /// <summary>Rewinds the last part first: if two parts change the same value, the earlier one wins.</summary>
    void GoBack(double time)
    {
        for (var i = parts.Count - 1; i >= 0 && !IsStopped; i--)
            parts[i].Part.GoTo(time - parts[i].Moment);
    }
}
