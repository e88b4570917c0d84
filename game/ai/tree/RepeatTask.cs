namespace Skirmora;

/// <summary>Runs its task once every tick until it fails.</summary>
sealed class RepeatTask(AiTask task) : AiTask("Repeat", task)
{
    protected override Outcome Run() => Children[0].Tick() == Outcome.Failure ? Outcome.Failure : Outcome.Running;
}
