using System.Runtime.CompilerServices;

namespace Skirmora;

/// <summary>
/// What behaviour trees are made of. A tree imports these functions and reads as it runs: nested, one line a task. Tasks pass values to each
/// other through shared variables; a task fails when it has nothing to work on, such as a swarm that has died.
/// </summary>
public static partial class AiTasks
{
    /// <summary>Runs tasks one after the other until one fails.</summary>
    public static AiTask Sequence(string name, params AiTask[] tasks) => new InTurnTask(name, Outcome.Success, tasks);

    /// <summary>Tries tasks one after the other until one doesn't fail, and stays with that one until it ends.</summary>
    public static AiTask Selector(string name, params AiTask[] tasks) => new InTurnTask(name, Outcome.Failure, tasks);

    /// <summary>In every tick does the first task that doesn't fail, and breaks off a later one for it.</summary>
    public static AiTask PrioritySelector(string name, params AiTask[] tasks) => new PrioritySelectorTask(name, tasks);

    /// <summary>Runs tasks at once, until one fails or all have succeeded.</summary>
    public static AiTask Parallel(string name, params AiTask[] tasks) => new ParallelTask(name, tasks);

    /// <summary>Succeeds when the task fails, and the other way round.</summary>
    public static AiTask Not(AiTask task) => new InverterTask(task);

    /// <summary>Runs the task again and again, once a tick, until it fails.</summary>
    public static AiTask Repeat(AiTask task) => new RepeatTask(task);

    /// <summary>Lets some seconds pass, between the least and the most.</summary>
    public static AiTask RandomWait(Shared<float> least, Shared<float> most) => new RandomWaitTask(least, most);

    /// <summary>The bot has heard of that since the last tick. What came with the event goes into the variables.</summary>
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
