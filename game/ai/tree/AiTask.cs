namespace Skirmora;

/// <summary>A part of a behaviour tree: it checks or does something, or controls the tasks below it.</summary>
public abstract class AiTask(string name, params IReadOnlyList<AiTask> children)
{
    public string Name => name;
    public IReadOnlyList<AiTask> Children => children;

    /// <summary>A priority selector runs the most important task first, and equally important ones in the order in which they are written.</summary>
    public float Priority { get; init; } = children.Select(static child => child.Priority).DefaultIfEmpty().Max();

    /// <summary>The outcome of its last run.</summary>
    public Outcome Outcome { get; private set; }

    /// <summary>The tick of the tree in which it ran last.</summary>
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
