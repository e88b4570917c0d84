namespace Skirmora;

/// <summary>Lets some seconds pass, between the least and the most.</summary>
sealed class RandomWaitTask(Shared<float> least, Shared<float> most) : AiTask("Wait")
{
    double end;

    protected override void Begin() => end = Time.Now + Dice.Rules.Float(least.Value, most.Value);

    protected override Outcome Run() => Time.Now < end ? Outcome.Running : Outcome.Success;
}
