namespace Skirmora;

/// <summary>Asks or does something that is done at once.</summary>
sealed class BotTask(string name, Func<Bot, Outcome> run) : AiTask(name)
{
    protected override Outcome Run() => run(Tree.Bot);
}
