namespace Skirmora;

/// <summary>Succeeds if the tree has received an event since its last tick.</summary>
/// <param name="first">The variable that receives the event's first value; null to ignore that value.</param>
sealed class EventReceivedTask(string eventName, object? first, object? second) : AiTask(eventName)
{
    int receivedAfter = -1;

    public override void SetUp(BehaviorTree tree)
    {
        base.SetUp(tree);
        tree.Listeners.Add(this);
    }

    public void Receive<T1, T2>(T1 firstArgument, T2 secondArgument)
    {
        receivedAfter = Tree.TickCount;
        if (first is Shared<T1> one)
            one.Value = firstArgument;
        if (second is Shared<T2> other)
            other.Value = secondArgument;
    }

    protected override Outcome Run() => receivedAfter == Tree.TickCount - 1 ? Outcome.Success : Outcome.Failure;
}
