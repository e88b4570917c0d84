namespace Skirmora;

// How a bot uses its hero.
public static partial class AiTasks
{
    /// <summary>How far a charge reaches, and how far a goat runs before it turns, in units.</summary>
    const float ChargeReach = 45, GoatReach = 60;

    /// <summary>The largest angle, in degrees, between the army's course and an enemy that is worth a charge or a goat.</summary>
    const float ChargeAngle = 15, GoatAngle = 45;

    public static AiTask CanUserHeroSkill() => If(bot => bot.Army.CanUseHeroSkill());

    public static AiTask HasHeroSkill(ActiveSkillType heroSkillType) => If(bot => bot.Army.HeroSkill?.Type == heroSkillType);

    public static AiTask ActionUseHeroSkill() => If(bot => bot.Army.UseHeroSkill());

    public static AiTask ActionFireHeroRangeAttack(Shared<Vector3> rangeAttackTargetPoint) => If(bot => bot.Army.UseHeroSkill(rangeAttackTargetPoint.Value));

    public static AiTask ActionTeleportToPoint(Shared<Vector3> movementTargetPoint) => If(bot => bot.Army.UseHeroSkill(movementTargetPoint.Value));

    /// <summary>Whether the army is walking towards a weaker enemy within reach of its charge.</summary>
    public static AiTask EnemyAhead(Shared<SwarmController?> target) => EnemyWithin(ChargeReach, ChargeAngle, target);

    /// <summary>Whether the army is walking towards a weaker enemy within reach of its goat.</summary>
    public static AiTask EnemyBeforeGoat(Shared<SwarmController?> target) => EnemyWithin(GoatReach, GoatAngle, target);

    static AiTask EnemyWithin(float reach, float angle, Shared<SwarmController?> target) => If(bot =>
    {
        target.Value = bot.Vision.GetClosestWeakEnemyInSight()?.Swarm;
        if (target.Value is not { } enemy || enemy.IsInvincible() || enemy.GetSwarmStrength() > bot.Army.GetStrongestSwarmStrength())
            return false;
        var way = enemy.GetSwarmPosition() - bot.Army.GetGroupCenter();
        return way.Length() < reach && AiVision.AngleBetween(way, bot.Army.GetSwarmDirection()) < angle;
    });

    /// <summary>Makes the army's goat explode if the hero can do that and an enemy would be hurt.</summary>
    public static AiTask ActionSetOffGoat() => Do(bot =>
    {
        if (bot.Army is { HeroSkill: ActiveHeroSkillTerrorGoat { CanExplode: true }, GroupTerrorGoat: { IsAmongEnemies: true } goat })
            goat.InitExplosion();
    });

    /// <summary>
    /// Whether an enemy is in sight. Sets the variables to that enemy, and to where it will be when the hero strikes. Weak bots aim badly.
    /// </summary>
    public static AiTask EnemyForHero(Shared<SwarmController?> target, Shared<Vector3> point) => If(bot =>
    {
        target.Value = bot.Vision.GetClosestMostDangerousEnemyInSight(mustBeHuman: false)?.Swarm ?? bot.Vision.GetClosestWeakEnemyInSight()?.Swarm;
        if (target.Value is not { } enemy || enemy.IsInvincible())
            return false;
        var error = Helpers.Vector2ToVector3(Dice.Rules.InCircle(bot.Vision.BotDifficulty.SkillSet.RangeAttackSpread));
        point.Value = enemy.GetPredictedSwarmPosition(ActiveHeroSkillLightningStrike.Delay) + error;
        return true;
    });

    /// <summary>Whether one of the bot's own swarms will be where its lightning strikes.</summary>
    public static AiTask WillMyLightningHitMe(Shared<Vector3> point) => If(bot =>
        bot.Army.HeroSkill is ActiveHeroSkillLightningStrike lightning
        && WillBeIn(new(Helpers.Vector3ToVector2(point.Value), lightning.Radius), ActiveHeroSkillLightningStrike.Delay, bot));

    /// <summary>Finds a place far from an enemy.</summary>
    public static AiTask ActionCalcLeap(Shared<SwarmController?> enemy, Shared<Vector3> movementTargetPoint) => If(bot =>
    {
        if (!IsAlive(enemy) || EnvironmentController.Instance is not { } field)
            return false;
        // Near the corner of the field that is farthest from the enemy.
        var half = field.GetEnvironmentDimension() / 2 * 0.7f;
        var danger = enemy.Value!.GetSwarmPosition();
        movementTargetPoint.Value = new(danger.X > 0 ? -half.X : half.X, 0, danger.Z > 0 ? -half.Y : half.Y);
        return true;
    });

    /// <summary>Finds a random place within the army's range of sight.</summary>
    public static AiTask ActionCalcTeleportPoint(Shared<Vector3> teleportPoint) => Do(bot =>
    {
        var point = bot.Army.GetGroupCenter() + Helpers.Vector2ToVector3(Dice.Rules.InCircle(bot.Vision.GetVisibilityRange()));
        teleportPoint.Value = EnvironmentController.Instance?.KeepInField(point) ?? point;
    });
}
