namespace Skirmora;

/// <summary>Runs its tasks one after the other until one fails.</summary>
sealed class SequenceTask(string name, IReadOnlyList<AiTask> tasks) : AiTask(name, tasks)
{
    int current;

    protected override void Begin() => current = 0;

    protected override Outcome Run()
    {
        for (; current < Children.Count; current++)
            if (Children[current].Tick() is var outcome and not Outcome.Success)
                return outcome;
        return Outcome.Success;
    }
}
