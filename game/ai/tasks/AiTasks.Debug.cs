namespace Skirmora;

// What developers see of a bot: a word above its swarms, and lines on the ground.
public static partial class AiTasks
{
    /// <summary>Sets the activity that developers see above the bot's swarms.</summary>
    public static AiTask ActionSetSharedAiState(Shared<AiStates> aiStateToSet) => Do(bot => bot.Vision.AiState = aiStateToSet.Value);

    [Unused] public static AiTask ActionSetDebugAiState(AiStates aiStateToSet = AiStates.Search) => ActionSetSharedAiState(aiStateToSet);

    public static AiTask ActionSetDebugColor(Shared<Color> debugColor, Color colorToSet) => Do(_ => debugColor.Value = colorToSet);

    /// <summary>Draws a line from the army to an enemy, if there is one.</summary>
    /// <param name="duration">How many seconds the line stays.</param>
    /// <param name="scale">The length of the line, as a fraction of the distance.</param>
    [Unused]
    public static AiTask ActionDrawDebugLineToEnemy(
        Shared<SwarmController?> targetSwarm, Shared<Color> debugColor, float duration = BehaviorTree.TickInterval, float scale = 1) => If(bot =>
        {
            if (targetSwarm.Value is not { } target)
                return false;
            DrawLine(bot, target.GetSwarmPosition(), debugColor.Value, duration, scale);
            return true;
        });

    /// <summary>Draws a line from the army to a point.</summary>
    /// <inheritdoc cref="ActionDrawDebugLineToEnemy"/>
    public static AiTask ActionDrawDebugLineToPoint(
        Shared<Vector3> targetPoint, Shared<Color> debugColor, float duration = BehaviorTree.TickInterval, float scale = 1) =>
        Do(bot => DrawLine(bot, targetPoint.Value, debugColor.Value, duration, scale));

    static void DrawLine(Bot bot, Vector3 to, Color color, float duration, float scale)
    {
        var center = bot.Army.GetGroupCenter();
        DebugController.DrawLine(center, Vector3.Lerp(center, to, scale), color, duration);
    }
}
