namespace Skirmora;

/// <summary>
/// Runs its tasks one after another, as long as each ends with <paramref name="goesOnAfter"/>. Stops at the first other outcome, and returns it.
/// </summary>
sealed class InTurnTask(string name, Outcome goesOnAfter, IReadOnlyList<AiTask> tasks) : AiTask(name, tasks)
{
    int current;

    protected override void Begin() => current = 0;

    protected override Outcome Run()
    {
        for (; current < Children.Count; current++)
            if (Children[current].Tick() is var outcome && outcome != goesOnAfter)
                return outcome;
        return goesOnAfter;
    }
}
