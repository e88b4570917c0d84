using System.Runtime.CompilerServices;

namespace Skirmora;

/// <summary>
/// The building blocks of behaviour trees. The nested calls that build a tree mirror its structure, with one line per task. Tasks pass
/// values to each other through shared variables. A task fails if it has nothing to work on, for example because a swarm has died.
/// </summary>
public static partial class AiTasks
{
    /// <summary>Runs one task after another until one fails.</summary>
    public static AiTask Sequence(string name, params AiTask[] tasks) => new InTurnTask(name, Outcome.Success, tasks);

    /// <summary>Tries one task after another until one doesn't fail, and stays with that one until it ends.</summary>
    public static AiTask Selector(string name, params AiTask[] tasks) => new InTurnTask(name, Outcome.Failure, tasks);

    /// <summary>In every tick, runs the first task that doesn't fail, interrupting a later one if necessary.</summary>
    public static AiTask PrioritySelector(string name, params AiTask[] tasks) => new PrioritySelectorTask(name, tasks);

    /// <summary>Runs all tasks at the same time, until one fails or all have succeeded.</summary>
    public static AiTask Parallel(string name, params AiTask[] tasks) => new ParallelTask(name, tasks);

    /// <summary>Succeeds if the task fails, and vice versa.</summary>
    public static AiTask Not(AiTask task) => new InverterTask(task);

    /// <summary>Runs the task once every tick until it fails.</summary>
    public static AiTask Repeat(AiTask task) => new RepeatTask(task);

    /// <summary>Waits for a random number of seconds in this range.</summary>
    public static AiTask RandomWait(Shared<float> least, Shared<float> most) => new RandomWaitTask(least, most);

    /// <summary>Whether the event has happened since the last tick. Its values are stored in the variables.</summary>
    public static AiTask EventReceived(string eventName, object? first = null, object? second = null) =>
        new EventReceivedTask(eventName, first, second);

    static AiTask If(Func<Bot, bool> holds, [CallerMemberName] string name = "") =>
        new BotTask(name, bot => holds(bot) ? Outcome.Success : Outcome.Failure);

    static AiTask Do(Action<Bot> act, [CallerMemberName] string name = "") => If(
        bot =>
        {
            act(bot);
            return true;
        },
        name);

    static bool IsAlive(Shared<SwarmController?> swarm) => swarm.Value?.IsAlive() == true;
}
