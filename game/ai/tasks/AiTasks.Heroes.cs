namespace Skirmora;

// How a bot uses its hero.
public static partial class AiTasks
{
    /// <summary>From so many units a charge reaches an enemy.</summary>
    const float ChargeReach = 45;

    /// <summary>Degrees to both sides of the way, at most.</summary>
    const float ChargeAngle = 15;

    public static AiTask CanUserHeroSkill() => If(bot => bot.Army.CanUseHeroSkill());

    public static AiTask HasHeroSkill(ActiveSkillType heroSkillType) => If(bot => bot.Army.HeroSkill?.Type == heroSkillType);

    public static AiTask ActionUseHeroSkill() => If(bot => bot.Army.UseHeroSkill());

    public static AiTask ActionFireHeroRangeAttack(Shared<Vector3> rangeAttackTargetPoint) => If(bot => bot.Army.UseHeroSkill(rangeAttackTargetPoint.Value));

    public static AiTask ActionTeleportToPoint(Shared<Vector3> movementTargetPoint) => If(bot => bot.Army.UseHeroSkill(movementTargetPoint.Value));

    /// <summary>The army walks towards a weaker enemy nearby.</summary>
    public static AiTask EnemyAhead(Shared<SwarmController?> target) => If(bot =>
    {
        target.Value = bot.Vision.GetClosestWeakEnemyInSight()?.Swarm;
        if (target.Value is not { } enemy || enemy.IsInvincible() || enemy.GetSwarmStrength() > bot.Army.GetStrongestSwarmStrength())
            return false;
        var way = enemy.GetSwarmPosition() - bot.Army.GetGroupCenter();
        return way.Length() < ChargeReach && AiVision.AngleBetween(way, bot.Army.GetSwarmDirection()) < ChargeAngle;
    });

    /// <summary>An enemy is in sight. Both variables are set: who, and where he will be when the hero strikes. Weak bots aim badly.</summary>
    public static AiTask EnemyForHero(Shared<SwarmController?> target, Shared<Vector3> point) => If(bot =>
    {
        target.Value = bot.Vision.GetClosestMostDangerousEnemyInSight(mustBeHuman: false)?.Swarm ?? bot.Vision.GetClosestWeakEnemyInSight()?.Swarm;
        if (target.Value is not { } enemy || enemy.IsInvincible())
            return false;
        var error = Helpers.Vector2ToVector3(Dice.Rules.InCircle(bot.Vision.BotDifficulty.SkillSet.RangeAttackSpread / 2));
        point.Value = enemy.GetPredictedSwarmPosition(ActiveHeroSkillLightningStrike.Delay) + error;
        return true;
    });

    /// <summary>Finds a place far from an enemy.</summary>
    public static AiTask ActionCalcLeap(Shared<SwarmController?> enemy, Shared<Vector3> movementTargetPoint) => If(bot =>
    {
        if (!IsAlive(enemy) || EnvironmentController.Instance is not { } field)
            return false;
        // The corner of the field that is farthest from the enemy, but not its very end.
        var half = field.GetEnvironmentDimension() / 2 * 0.7f;
        var danger = enemy.Value!.GetSwarmPosition();
        movementTargetPoint.Value = new(danger.X > 0 ? -half.X : half.X, 0, danger.Z > 0 ? -half.Y : half.Y);
        return true;
    });
}
