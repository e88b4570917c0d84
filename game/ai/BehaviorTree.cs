namespace Skirmora;

/// <summary>What a bot does, step by step.</summary>
public sealed class BehaviorTree : Component
{
    public void SendEvent(string name, object? argument)
    {
    }
}
