namespace Skirmora;

// How a bot wins the prizes on the map.
public static partial class AiTasks
{
    /// <summary>Chooses the nearest prize of these kinds that the army can take.</summary>
    public static AiTask ActionSetConquerObjectAsTarget(Shared<ConquerObject?> conquerObject, Shared<Vector3> movementTargetPoint, params ConquerType[] types) => If(bot =>
    {
        if (BattlefieldInfo.Instance?.GetClosest(bot.Army.GetGroupCenter(), bot.Army, types) is not { } closest)
            return false;
        (conquerObject.Value, movementTargetPoint.Value) = (closest, closest.Object.Position);
        return true;
    });

    /// <summary>Whether the army has won a prize in this battle.</summary>
    public static AiTask HasConquered() => If(bot => BattlefieldInfo.Instance?.HasConquered(bot.Army.GetGroupID()) != false);

    /// <summary>Whether the army is conquering this prize.</summary>
    public static AiTask IsConquering(Shared<ConquerObject?> conquerObject) => If(bot =>
        conquerObject.Value is { IsDestroyed: false, ConquerState: ConquerState.Conquering } prize && prize.GetCurrentOwnerId() == bot.Army.GetGroupID());

    /// <summary>Whether the army should give up the prize, because of danger or because there is something better to do.</summary>
    /// <param name="weakGroupStrength">An army stronger than this doesn't need soldiers from camps.</param>
    public static AiTask HasToAbortConquer(Shared<ConquerObject?> conquerObject, int weakGroupStrength) => If(bot =>
        bot.Vision.GetClosestThreateningEnemy() != null || bot.Vision.IsDoingEvasiveMovement || conquerObject.Value switch
        {
            PowerUp => bot.Vision.IsAnWeakEnemyVisible(),
            MercenaryCamp => bot.Army.GetGroupStrength() > weakGroupStrength,
            _ => false,
        });
}
