namespace Skirmora;

// What there is to win on the map.
public static partial class AiTasks
{
    /// <summary>Chooses the nearest thing of those kinds that the army can take.</summary>
    public static AiTask ActionSetConquerObjectAsTarget(Shared<ConquerObject?> conquerObject, Shared<Vector3> movementTargetPoint, params ConquerType[] types) => If(bot =>
    {
        if (BattlefieldInfo.Instance?.GetClosest(bot.Army.GetGroupCenter(), bot.Army, types) is not { } closest)
            return false;
        (conquerObject.Value, movementTargetPoint.Value) = (closest, closest.Object.Position);
        return true;
    });

    /// <summary>The army has won something in this battle.</summary>
    public static AiTask HasConquered() => If(bot => BattlefieldInfo.Instance?.HasConquered(bot.Army.GetGroupID()) != false);

    /// <summary>The army is about to take it.</summary>
    public static AiTask IsConquering(Shared<ConquerObject?> conquerObject) => If(bot =>
        conquerObject.Value is { IsDestroyed: false, ConquerState: ConquerState.Conquering } prize && prize.GetCurrentOwnerId() == bot.Army.GetGroupID());

    /// <summary>The army has something better to do than to stand there: it is in danger, or has no use for what there is to win.</summary>
    /// <param name="weakGroupStrength">A stronger army needs no soldiers of camps.</param>
    public static AiTask HasToAbortConquer(Shared<ConquerObject?> conquerObject, int weakGroupStrength) => If(bot =>
        bot.Vision.GetClosestThreateningEnemy() != null || bot.Vision.IsDoingEvasiveMovement || conquerObject.Value switch
        {
            PowerUp => bot.Vision.IsAnWeakEnemyVisible(),
            MercenaryCamp => bot.Army.GetGroupStrength() > weakGroupStrength,
            _ => false,
        });
}
