namespace Skirmora;

/// <summary>In every tick, runs the first of its tasks that doesn't fail, interrupting a later one if necessary.</summary>
sealed class PrioritySelectorTask(string name, IEnumerable<AiTask> tasks)
    : AiTask(name, [.. tasks.OrderByDescending(static task => task.Priority)])
{
    protected override Outcome Run()
    {
        for (var i = 0; i < Children.Count; i++)
            if (Children[i].Tick() is var outcome and not Outcome.Failure)
            {
                for (i++; i < Children.Count; i++)
                    Children[i].Stop();
                return outcome;
            }
        return Outcome.Failure;
    }
}
