namespace Skirmora;

/// <summary>In every tick does the most important of its tasks that doesn't fail, and breaks off a lesser one for it.</summary>
sealed class PrioritySelectorTask(string name, IReadOnlyList<AiTask> tasks)
    : AiTask(name, [.. tasks.OrderByDescending(task => task.Priority)])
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
