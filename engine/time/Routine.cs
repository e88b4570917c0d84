namespace Skirmora.Engine;

/// <summary>A method that rests between its stretches.</summary>
public sealed class Routine : IAwaited
{
    readonly IEnumerator<Wait> steps;
    readonly string call;
    Wait wait;
    double due;
    int seen;

    internal Routine(Component owner, IEnumerator<Wait> steps, string call)
    {
        Owner = owner;
        this.steps = steps;
        this.call = call;
    }

    internal Component Owner { get; }

    /// <summary>Run to its end, or stopped.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Ends the routine where it rests.</summary>
    public void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        Owner.RoutineCount--;
    }

    /// <summary>Whether it was started by a call of that method, such as "Blink(3)" or "lamp.Blink(3)".</summary>
    internal bool IsFrom(string method)
    {
        var name = call.AsSpan(0, Math.Max(0, call.IndexOf('(')));
        return name[(name.LastIndexOf('.') + 1)..].SequenceEqual(method);
    }

    internal bool IsDue(Wait.Until moment) => moment == wait.Moment && !IsOver && moment switch
    {
        Wait.Until.Step => Time.StepCount > seen,
        Wait.Until.FrameEnd => Time.FrameEndCount > seen,
        _ => Time.FrameCount > seen && (wait.Awaited?.IsOver ?? Time.Now >= due),
    };

    /// <summary>Runs the next stretch.</summary>
    internal void Advance()
    {
        try
        {
            // Waiting for a routine that is over already takes no time.
            do
            {
                if (!steps.MoveNext())
                {
                    Stop();
                    return;
                }
                wait = steps.Current;
            }
            while (!IsOver && wait.Awaited is Routine { IsOver: true });
        }
        catch (Exception error)
        {
            Stop();
            Loop.Report(Owner, error);
        }
        due = Time.Now + wait.Delay;
        seen = wait.Moment switch
        {
            Wait.Until.Step => Time.StepCount,
            Wait.Until.FrameEnd => Time.FrameEndCount,
            _ => Time.FrameCount,
        };
    }
}
