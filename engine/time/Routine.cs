namespace Skirmora.Engine;

/// <summary>A method that runs piece by piece, with waits in between.</summary>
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

    /// <summary>Whether it has run to its end, or was stopped.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Ends the routine at its current wait.</summary>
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

    /// <summary>Runs up to the next wait.</summary>
    internal void Advance()
    {
        try
        {
            // If it waits for another routine that is already over, it continues at once.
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
