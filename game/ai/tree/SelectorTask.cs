namespace Skirmora;

/// <summary>Tries its tasks one after the other until one doesn't fail, and stays with that one until it ends.</summary>
sealed class SelectorTask(string name, IReadOnlyList<AiTask> tasks) : AiTask(name, tasks)
{
    int current;

    protected override void Begin() => current = 0;

    protected override Outcome Run()
    {
        for (; current < Children.Count; current++)
            if (Children[current].Tick() is var outcome and not Outcome.Failure)
                return outcome;
        return Outcome.Failure;
    }
}
