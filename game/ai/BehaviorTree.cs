namespace Skirmora;

/// <summary>Decides several times a second what a bot does. While the component is off, the bot does nothing new.</summary>
/// <param name="build">Creates the tree's tasks.</param>
public sealed class BehaviorTree(Bot bot, Func<BehaviorTree, AiTask> build) : Component
{
    /// <summary>Seconds between two ticks.</summary>
    public const float TickInterval = 0.2f;

    readonly Dictionary<string, object> variables = [];

    /// <summary>The tasks; null before the first start.</summary>
    public AiTask? Root { get; private set; }

    /// <summary>The bot that the tree controls.</summary>
    public Bot Bot => bot;

    public int TickCount { get; private set; }

    /// <summary>When the bot last began to play: with the battle, or when its army came back.</summary>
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
        // So that not all bots think at the same moment.
        Every(TickInterval, Tick, firstAfter: Dice.Rules.Float(0, TickInterval));
    }

    protected override void Deactivated()
    {
        CancelAll();
        Root!.Stop();
    }

    /// <summary>Makes the bot decide what to do now.</summary>
    public void Tick()
    {
        TickCount++;
        Root!.Tick();
    }

    /// <summary>The tree's variable of that name.</summary>
    public Shared<T?> Variable<T>(string name)
    {
        if (!variables.TryGetValue(name, out var variable))
            variables[name] = variable = new Shared<T?>(default);
        return (Shared<T?>)variable;
    }

    /// <summary>Tells the tasks about something that has happened to the bot.</summary>
    public void SendEvent(string name) => SendEvent<object?, object?>(name, null, null);

    public void SendEvent<T>(string name, T argument) => SendEvent<T, object?>(name, argument, null);

    public void SendEvent<T1, T2>(string name, T1 first, T2 second)
    {
        for (var i = 0; i < Listeners.Count; i++)
            if (Listeners[i].Name == name)
                Listeners[i].Receive(first, second);
    }
}
