namespace Skirmora;

// How a bot uses its skill cards, and how it escapes from areas that other armies attack.
public static partial class AiTasks
{
    public static AiTask CanFireRangeAttack() => If(bot => bot.Army.CanUseSkill(ActiveSkillType.RangeAttack));

    /// <summary>Whether a dangerous enemy is in sight. Sets the variables to that enemy, and to the point to shoot at.</summary>
    public static AiTask EnemyInFireRange(Shared<SwarmController?> rangeAttackTarget, Shared<Vector3> rangeAttackTargetPoint) => If(bot =>
    {
        if (bot.Vision.GetClosestMostDangerousEnemyInSight(mustBeHuman: false) is not { } enemy)
            return false;
        rangeAttackTarget.Value = enemy.Swarm;
        return AimAt(bot, enemy.Swarm, rangeAttackTargetPoint);
    });

    /// <summary>Finds the point to shoot at so that the arrows hit a moving swarm. Weak bots aim badly.</summary>
    public static AiTask ActionCalcRangeAttackPoint(Shared<SwarmController?> targetSwarm, Shared<Vector3> rangeAttackTargetPoint) =>
        If(bot => IsAlive(targetSwarm) && AimAt(bot, targetSwarm.Value!, rangeAttackTargetPoint));

    static bool AimAt(Bot bot, SwarmController target, Shared<Vector3> point)
    {
        if (ArrowsOf(bot) is not { } arrows)
            return false;
        var (skills, from) = (bot.Vision.BotDifficulty.SkillSet, bot.Army.GetGroupCenter());
        var way = target.GetPredictedSwarmPosition(arrows.GetRangeAttackInfo().TimeTillImpact) - from;
        var error = skills.RangeAttackDistErrorFactor / 2;
        point.Value = from + way * (1 + Dice.Rules.Float(-error, error)) + Helpers.Vector2ToVector3(Dice.Rules.InCircle(skills.RangeAttackSpread));
        return true;
    }

    static ActiveSkillRangeAttack? ArrowsOf(Bot bot) => bot.Army.GetActiveSkill(ActiveSkillType.RangeAttack) as ActiveSkillRangeAttack;

    /// <summary>Whether one of the bot's own swarms will be where its arrows land.</summary>
    public static AiTask WillMyRangeAttackHitMe(Shared<Vector3> rangeAttackTargetPoint) => If(bot =>
        ArrowsOf(bot)?.GetRangeAttackInfo() is { } attack
        && WillBeIn(new(Helpers.Vector3ToVector2(rangeAttackTargetPoint.Value), attack.ImpactRadius), attack.TimeTillImpact, bot));

    /// <summary>Whether one of the bot's swarms will be in the area after this many seconds.</summary>
    static bool WillBeIn(Circle area, float seconds, Bot bot)
    {
        var swarms = bot.Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            if (area.Intersects(new(Helpers.Vector3ToVector2(swarms[i].GetPredictedSwarmPosition(seconds)), swarms[i].GetRadius())))
                return true;
        return false;
    }

    public static AiTask ActionRangeAttack(Shared<Vector3> rangeAttackTargetPoint) =>
        If(bot => bot.Army.UseActiveSkill(ActiveSkillType.RangeAttack, rangeAttackTargetPoint.Value));

    /// <summary>Starts the action's cool-down.</summary>
    /// <param name="factor">How many times longer than usual the cool-down lasts.</param>
    public static AiTask ActionUpdateAiActionCooldown(AiVision.AiAction action, float factor = 1) =>
        Do(bot => bot.Vision.SetAiActionCooldown(action, factor));

    /// <summary>Whether one of the bot's swarms will be in the area when the attack hits it.</summary>
    public static AiTask WillBeHitAt(Shared<Circle> zone) => If(bot => WillBeIn(zone.Value, Balancing.Instance.RangeAttackDelay, bot));

    /// <summary>Finds the shortest way out of an area that is about to be attacked.</summary>
    public static AiTask ActionCalcWayOutOfZone(Shared<Circle> zone, Shared<Vector3> movementTargetPoint) => Do(bot =>
    {
        var place = bot.Army.GetGroupCenter();
        var way = (place - Helpers.Vector2ToVector3(zone.Value.Center)) with { Y = 0 };
        // In the middle of the area, all ways out are equally long, so the army keeps its direction.
        if (way.Length() < 1)
            way = bot.Army.GetSwarmDirection() is var heading && heading != Vector3.Zero ? heading : Vector3.UnitX;
        movementTargetPoint.Value = place + way.Direction() * bot.Vision.GetVisibilityRange();
    });
}
