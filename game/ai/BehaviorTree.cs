namespace Skirmora;

/// <summary>Decides several times a second what a bot does. While the component is off, the bot makes no decisions.</summary>
/// <param name="build">Creates the tree's tasks.</param>
public sealed class BehaviorTree(Bot bot, Func<BehaviorTree, AiTask> build) : Component
{
    /// <summary>Seconds between two ticks.</summary>
    public const float TickInterval = 0.2f;

    readonly Dictionary<string, object> variables = [];

    /// <summary>The task at the top of the tree; null until the tree is first switched on.</summary>
    public AiTask? Root { get; private set; }

    /// <summary>The bot that the tree controls.</summary>
    public Bot Bot => bot;

    public int TickCount { get; private set; }

    /// <summary>When the bot last began to play, either at the start of the battle or when its army respawned.</summary>
    public double StartTime { get; private set; }

    /// <summary>The tasks that are waiting for events.</summary>
    internal List<EventReceivedTask> Listeners { get; } = [];

    protected override void Activated()
    {
        if (Root == null)
        {
            Root = build(this);
            Root.SetUp(this);
        }
        StartTime = Time.Now;
        // The random delay keeps bots from all deciding in the same frame.
        Every(TickInterval, Tick, firstAfter: Dice.Rules.Float(0, TickInterval));
    }

    protected override void Deactivated()
    {
        CancelAll();
        Root!.Stop();
    }

    /// <summary>Runs the tree once, so that the bot decides what to do. While the room changes its master, nobody runs the bots.</summary>
    public void Tick()
    {
        if (!bot.Army.IsOwner())
            return;
        TickCount++;
        Root!.Tick();
    }

    /// <summary>The tree's variable with this name. It is created at its first use.</summary>
    public Shared<T?> Variable<T>(string name)
    {
        if (!variables.TryGetValue(name, out var variable))
            variables[name] = variable = new Shared<T?>(default);
        return (Shared<T?>)variable;
    }

    /// <summary>Sends an event to the tasks that are waiting for it.</summary>
    public void SendEvent(string name) => SendEvent<object?, object?>(name, null, null);

    public void SendEvent<T>(string name, T argument) => SendEvent<T, object?>(name, argument, null);

    public void SendEvent<T1, T2>(string name, T1 first, T2 second)
    {
        for (var i = 0; i < Listeners.Count; i++)
            if (Listeners[i].Name == name)
                Listeners[i].Receive(first, second);
    }
}
