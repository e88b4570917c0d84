namespace Skirmora;

/// <summary>Checks or does something in a single tick.</summary>
sealed class BotTask(string name, Func<Bot, Outcome> run) : AiTask(name)
{
    protected override Outcome Run() => run(Tree.Bot);
}
