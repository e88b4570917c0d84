namespace Skirmora;

/// <summary>A node of a behaviour tree. It checks or does something, or controls the tasks below it.</summary>
public abstract class AiTask(string name, params IReadOnlyList<AiTask> children)
{
    public string Name => name;
    public IReadOnlyList<AiTask> Children => children;

    /// <summary>
    /// Priority selectors try tasks with a higher priority first, and those with the same priority in the order in which they are written.
    /// </summary>
    public float Priority { get; init; } = children.Select(static child => child.Priority).DefaultIfEmpty().Max();

    /// <summary>The outcome of the task's last run.</summary>
    public Outcome Outcome { get; private set; }

    /// <summary>The number of the tree's tick in which the task last ran.</summary>
    public int LastTick { get; private set; }

    protected BehaviorTree Tree { get; private set; } = null!;

    /// <summary>Called once, before the tree runs for the first time.</summary>
    public virtual void SetUp(BehaviorTree tree)
    {
        Tree = tree;
        foreach (var child in children)
            child.SetUp(tree);
    }

    public Outcome Tick()
    {
        if (Outcome != Outcome.Running)
            Begin();
        LastTick = Tree.TickCount;
        return Outcome = Run();
    }

    /// <summary>Called before the first run, and whenever the task starts again after it has ended.</summary>
    protected virtual void Begin()
    {
    }

    protected abstract Outcome Run();

    /// <summary>Interrupts the task and everything running below it.</summary>
    public void Stop()
    {
        if (Outcome != Outcome.Running)
            return;
        Outcome = Outcome.None;
        for (var i = 0; i < children.Count; i++)
            children[i].Stop();
    }
}
