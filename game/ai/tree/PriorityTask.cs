namespace Skirmora;

/// <summary>Says how important the sequence is that begins with it.</summary>
sealed class PriorityTask(float priority) : AiTask($"Priority {priority}")
{
    public override float Priority => priority;

    protected override Outcome Run() => Outcome.Success;
}
