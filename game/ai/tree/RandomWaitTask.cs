namespace Skirmora;

/// <summary>Waits for a random number of seconds in a range.</summary>
sealed class RandomWaitTask(Shared<float> least, Shared<float> most) : AiTask("Wait")
{
    double end;

    protected override void Begin() => end = Time.Now + Dice.Rules.Float(least.Value, most.Value);

    protected override Outcome Run() => Time.Now < end ? Outcome.Running : Outcome.Success;
}
