/*
 * Ticks the unfinished children in order and remembers in isDone which have succeeded, because
 * another Tick would start those again.
 */
namespace Skirmora;

/// <summary>Runs all its tasks at the same time, until one fails or all have succeeded.</summary>
sealed class ParallelTask(string name, IReadOnlyList<AiTask> tasks) : AiTask(name, tasks)
{
    readonly bool[] isDone = new bool[tasks.Count];

    protected override void Begin() => Array.Clear(isDone);

    protected override Outcome Run()
    {
        for (var i = 0; i < Children.Count; i++)
            if (!isDone[i])
            {
                var outcome = Children[i].Tick();
                isDone[i] = outcome == Outcome.Success;
                if (outcome == Outcome.Failure)
                    return Fail();
            }
        // With no tasks, this succeeds at once.
        return Array.TrueForAll(isDone, done => done) ? Outcome.Success : Outcome.Running;
    }

    Outcome Fail()
    {
        // A child left Running would skip Begin at its next Tick and resume halfway; Stop ignores
        // those that have ended.
        for (var i = 0; i < Children.Count; i++)
            Children[i].Stop();
        return Outcome.Failure;
    }
}
