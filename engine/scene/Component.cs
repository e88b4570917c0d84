namespace Skirmora.Engine;

/// <summary>A part of a scene object that gives it behaviour or a look.</summary>
/// <remarks>
/// The hooks run in this order: Created, Activated, Started (before the first step or frame), then those of
/// <see cref="IStep"/>, <see cref="IFrame"/>, <see cref="ILateFrame"/> and <see cref="IFrameEnd"/>, Deactivated, Destroyed.
/// Activating again repeats only Activated and Deactivated.
/// </remarks>
public abstract class Component
{
    SceneObject? owner;
    bool isEnabled = true;

    /// <summary>The object that the component belongs to.</summary>
    public SceneObject Object => owner ?? throw new InvalidOperationException($"{GetType().Name} belongs to no object yet.");
    internal bool HasObject => owner != null;

    public bool IsDestroyed { get; internal set; }

    /// <summary>The component's own switch, regardless of its object. While it is off, no step or frame hooks are called.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            if (owner != null)
                Life.Refresh(this);
        }
    }

    /// <summary>Whether it is switched on and its object is active in the scene.</summary>
    public bool IsOn { get; internal set; }

    internal bool IsCreated { get; set; }
    internal bool IsEnding { get; set; }
    internal bool IsStarted { get; set; }
    internal Phases Enrolled { get; set; }
    internal DelayedCall? FirstCall { get; set; }
    internal int RoutineCount { get; set; }

    /// <summary>The signals that the component listens to: until it is next switched off, whenever it is on, and for its whole life.</summary>
    List<(IHeard Signal, Delegate Handler)>? heardWhileOn, heardWhenOn, heardAlways;

    internal void Attach(SceneObject to) => owner = to;

    /// <summary>Destroys only this component, at the end of the frame.</summary>
    public void Destroy() => Life.Destroy(this);

    /// <summary>Calls a method after this many seconds of game time, in the next frame at the earliest.</summary>
    /// <param name="method">Must be a named method, so that <see cref="Cancel(Action)"/> can find the call.</param>
    public void After(float seconds, Action method) => DelayedCalls.Add(this, method, seconds, null);

    /// <summary>Calls a method after this many seconds, and again after each interval.</summary>
    public void Every(float interval, Action method, float firstAfter) => DelayedCalls.Add(this, method, firstAfter, interval);

    /// <summary>Like the other After, but for a static lambda, which allocates no memory: <c>After(2, static (Bomb bomb) => bomb.Burst())</c>.</summary>
    public void After<T>(float seconds, Action<T> act) where T : Component => DelayedCalls.Add((T)this, act, seconds, null);

    /// <inheritdoc cref="After{T}"/>
    public void Every<T>(float interval, Action<T> act, float firstAfter) where T : Component => DelayedCalls.Add((T)this, act, firstAfter, interval);

    /// <summary>Cancels the pending calls of one method.</summary>
    public void Cancel(Action method) => DelayedCalls.Cancel(this, method);

    /// <inheritdoc cref="Cancel(Action)"/>
    public void Cancel<T>(Action<T> act) where T : Component => DelayedCalls.Cancel(this, act);

    /// <summary>Cancels all pending calls.</summary>
    public void CancelAll() => DelayedCalls.Cancel(this, null);

    /// <summary>Whether a call of that method is pending.</summary>
    public bool IsPending(Action method) => DelayedCalls.IsPending(this, method);

    /// <summary>Starts a routine, which runs up to its first wait before this returns. Deactivating the object ends it.</summary>
    public Routine Run(IEnumerator<Wait> steps, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(steps))] string call = "") =>
        Routines.Start(this, steps, call);

    /// <summary>Ends every running routine that was started from that method: <c>Stop(nameof(Blink))</c>.</summary>
    public void Stop(string method) => Routines.Stop(this, method);

    /// <summary>Ends all routines of this component.</summary>
    public void StopAll() => Routines.Stop(this, null);

    /// <summary>Listens to a signal: until Deactivated if called in Activated, for the component's whole life if called in Created.</summary>
    public void Hear<T>(Listeners<T> signal, T handler) where T : Delegate
    {
        signal.Add(handler);
        (IsOn ? heardWhileOn ??= [] : heardAlways ??= []).Add((signal, handler));
    }

    /// <summary>Does the same with a handler that takes no values, because it only matters that the signal was raised.</summary>
    public void Hear<T>(Listeners<T> signal, Action handler) where T : Delegate => Hear<T>(signal, signal.Ignore(handler));

    /// <summary>
    /// Listens to a signal whenever the component is on. Call this once, in Created. Switching the component on and off then allocates nothing.
    /// </summary>
    public void HearWhenOn<T>(Listeners<T> signal, T handler) where T : Delegate => (heardWhenOn ??= []).Add((signal, handler));

    internal void BeginHearing()
    {
        if (heardWhenOn == null)
            return;
        foreach (var (signal, handler) in heardWhenOn)
            signal.Add(handler);
    }

    internal void StopHearing(bool always)
    {
        StopHearing(heardWhileOn);
        heardWhileOn?.Clear();
        StopHearing(heardWhenOn);
        if (always)
            StopHearing(heardAlways);
    }

    static void StopHearing(List<(IHeard Signal, Delegate Handler)>? heard)
    {
        if (heard == null)
            return;
        foreach (var (signal, handler) in heard)
            signal.Remove(handler);
    }

    protected internal virtual void Created() { }
    protected internal virtual void Activated() { }
    protected internal virtual void Started() { }
    protected internal virtual void Deactivated() { }
    protected internal virtual void Destroyed() { }

    /// <summary>Called when the machine goes to sleep, or a phone puts the app in the background.</summary>
    protected internal virtual void AppPaused() { }
    protected internal virtual void AppResumed() { }
    protected internal virtual void AppQuit() { }
}
