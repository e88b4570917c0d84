namespace Skirmora;

/// <summary>Succeeds when its task fails, and the other way round.</summary>
sealed class InverterTask(AiTask task) : AiTask("Not", task)
{
    protected override Outcome Run() => Children[0].Tick() switch
    {
        Outcome.Success => Outcome.Failure,
        Outcome.Failure => Outcome.Success,
        var outcome => outcome,
    };
}
