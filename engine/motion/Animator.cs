namespace Skirmora.Engine;

/// <summary>Plays one state of an object at a time, and moves on to another as the game sets triggers and values.</summary>
/// <remarks>
/// It begins with its first state, and starts over whenever its object is activated. If only the animator is switched off, it pauses.
/// </remarks>
public sealed class Animator : Component, IFrame
{
    readonly HashSet<string> triggers = [];
    readonly Dictionary<string, float> values = [];
    AnimatorState? state;
    AnimatorState? next;
    float secondsToNext;
    Tween? playing;

    public List<AnimatorState> States { get; } = [];

    /// <summary>Whether it is playing a state, so that a trigger takes effect in the next frame.</summary>
    public bool IsReady => IsOn && state != null;

    /// <summary>The name of the current state; empty while the object is switched off.</summary>
    public string State => state?.Name ?? "";

    /// <summary>How fast the states play: 1 is normal, 0 stands still.</summary>
    public float Speed
    {
        get;
        set
        {
            field = value;
            SetPace();
        }
    } = 1;

    /// <summary>Sets a trigger. It stays set until a state responds to it.</summary>
    public void Trigger(string name) => triggers.Add(name);

    /// <summary>Takes back a trigger that no state has responded to.</summary>
    public void Untrigger(string name) => triggers.Remove(name);

    public void Set(string name, bool value) => values[name] = value ? 1 : 0;
    public void Set(string name, float value) => values[name] = value;

    /// <summary>A value that was set as true or false; false if it was never set.</summary>
    public bool Is(string name) => Value(name) != 0;

    /// <summary>A value that was set as a number; 0 if it was never set.</summary>
    public float Value(string name) => values.GetValueOrDefault(name);

    protected internal override void Activated()
    {
        if (state == null && States.Count > 0)
            Enter(States[0]);
        else
            SetPace();
    }

    protected internal override void Deactivated()
    {
        SetPace();
        if (Object.IsActive)
            return;
        playing?.Stop();
        triggers.Clear();
        (state, next, playing) = (null, null, null);
    }

    protected internal override void Destroyed() => playing?.Stop();

    public void Frame()
    {
        if (next != null)
            secondsToNext -= Time.Delta * Speed;
        else if (state != null)
            ChooseNext(state);
        if (next != null && secondsToNext <= 0)
            Enter(next);
    }

    void ChooseNext(AnimatorState from)
    {
        foreach (var way in from.Transitions)
            if (way.When?.Invoke(this) != false && Takes(way.Trigger))
            {
                Leave(way.To, way.Seconds);
                return;
            }
        foreach (var other in States)
            if (other.Trigger != null && Takes(other.Trigger) && !(other == from && playing is { IsEndless: true, IsOver: false }))
            {
                Leave(other.Name, 0);
                return;
            }
        if (from.Next != null && playing is null or { IsOver: true })
            Leave(from.Next, 0);
    }

    /// <summary>Uses up a trigger, and returns whether it was set. Also true for null, when no trigger is needed.</summary>
    bool Takes(string? trigger) => trigger == null || triggers.Remove(trigger);

    void Leave(string to, float seconds)
    {
        next = States.Find(other => other.Name == to) ?? throw new InvalidOperationException($"No state is named '{to}'.");
        secondsToNext = seconds;
    }

    void Enter(AnimatorState entered)
    {
        playing?.Stop();
        (state, next) = (entered, null);
        playing = entered.Play();
        SetPace();
    }

    void SetPace()
    {
        if (playing is { } tween)
            tween.Speed = IsOn ? Speed : 0;
    }
}
