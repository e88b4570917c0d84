namespace Skirmora;

/// <summary>Succeeds if its task fails, and vice versa.</summary>
sealed class InverterTask(AiTask task) : AiTask("Not", task)
{
    protected override Outcome Run() => Children[0].Tick() switch
    {
        Outcome.Success => Outcome.Failure,
        Outcome.Failure => Outcome.Success,
        var outcome => outcome,
    };
}
