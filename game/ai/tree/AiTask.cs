namespace Skirmora;

/// <summary>A part of a behaviour tree: it asks or does something, or it leads the tasks below it.</summary>
public abstract class AiTask(string name, params IReadOnlyList<AiTask> children)
{
    public string Name => name;
    public IReadOnlyList<AiTask> Children => children;

    /// <summary>A priority selector does first what matters most, and what matters alike as it is written.</summary>
    public float Priority { get; init; } = children.Select(static child => child.Priority).DefaultIfEmpty().Max();

    /// <summary>What came of it when it ran last.</summary>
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

    /// <summary>Called before the first run, and before the next one after each end.</summary>
    protected virtual void Begin()
    {
    }

    protected abstract Outcome Run();

    /// <summary>Breaks the task off, with all that runs below it.</summary>
    public void Stop()
    {
        if (Outcome != Outcome.Running)
            return;
        Outcome = Outcome.None;
        for (var i = 0; i < children.Count; i++)
            children[i].Stop();
    }
}
