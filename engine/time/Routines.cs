namespace Skirmora.Engine;

/// <summary>All running routines, in the order in which they were started.</summary>
static class Routines
{
    static readonly List<Routine> Running = [];

    public static Routine Start(Component owner, IEnumerator<Wait> steps, string call)
    {
        var routine = new Routine(owner, steps, call);
        owner.RoutineCount++;
        if (MayRun(owner))
            routine.Advance();
        else
            Log.Warning($"'{owner.Object.Name}' isn't active, so {call} doesn't run.");

        // The code before the first wait may have switched the object off.
        if (!MayRun(owner))
            routine.Stop();
        else if (!routine.IsOver)
            Running.Add(routine);
        return routine;
    }

    static bool MayRun(Component owner) => owner is { IsDestroyed: false, Object.IsActive: true };

    /// <summary>Ends the routines that a component started from one method, or all of them.</summary>
    public static void Stop(Component owner, string? method)
    {
        for (var i = 0; owner.RoutineCount > 0 && i < Running.Count; i++)
            if (Running[i].Owner == owner && (method == null || Running[i].IsFrom(method)))
                Running[i].Stop();
    }

    public static void RunFrame() => Run(Wait.Until.Frame);
    public static void RunStep() => Run(Wait.Until.Step);

    public static void RunFrameEnd()
    {
        Run(Wait.Until.FrameEnd);
        Running.RemoveAll(routine => routine.IsOver);
    }

    static void Run(Wait.Until moment)
    {
        for (var i = 0; i < Running.Count; i++)
            if (Running[i].IsDue(moment))
                Running[i].Advance();
    }

    public static void Reset() => Running.Clear();
}
