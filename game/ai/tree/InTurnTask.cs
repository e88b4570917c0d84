namespace Skirmora;

/// <summary>
/// Runs its tasks one after another while their outcome is <paramref name="goesOnAfter"/>. Any other outcome stops it, and becomes its own outcome.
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
