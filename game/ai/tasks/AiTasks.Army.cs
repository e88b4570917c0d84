namespace Skirmora;

// Conditions that depend on the bot's own army, or on chance.
public static partial class AiTasks
{
    const int WeakGroupStrength = 1;

    /// <summary>Succeeds at random, more often for smarter bots.</summary>
    public static AiTask WillDoTheRight() => If(bot => Dice.Rules.Chance(bot.Vision.BotDifficulty.SkillSet.Smartness));

    /// <inheritdoc cref="AiVision.IsAmbitious"/>
    public static AiTask IsAmbitious() => If(bot => bot.Vision.IsAmbitious);

    /// <summary>Succeeds at random, with this probability.</summary>
    public static AiTask WillDoAction(Shared<float> probability) => If(_ => Dice.Rules.Chance(probability.Value));

    /// <summary>Gives the sequence that contains it a priority, for priority selectors. Always succeeds.</summary>
    [Unused]
    public static AiTask GetAiTaskPriority(int aiTaskPriority = 0) =>
        new BotTask(nameof(GetAiTaskPriority), _ => Outcome.Success) { Priority = aiTaskPriority };

    // Actions cost no energy, so there is always enough.

    [Unused] public static AiTask IsEnergyAboveValue() => If(_ => true);

    [Unused] public static AiTask HasEnoughEnergyAfterAction() => If(_ => true);

    [Unused] public static AiTask IsLowEnergy() => If(_ => false);

    public static AiTask IsWeak() => If(bot => bot.Army.GetGroupStrength() <= WeakGroupStrength);

    public static AiTask IsArmyStrengthAboveValue(int value = 2) => If(bot => bot.Army.GetGroupStrength() > value);

    public static AiTask IsAnySwarmBiggerThan(float value) => If(bot => bot.Army.GetStrongestSwarmStrength() > value);

    /// <summary>Whether the army has been on the battlefield for this many seconds.</summary>
    public static AiTask HasLivedFor(float seconds) => If(bot => Time.Now - bot.Vision.MainAiBehaviorTree?.StartTime > seconds);

    /// <summary>Whether the bot has led its army for this many seconds in this battle.</summary>
    public static AiTask HasPlayedFor(float seconds) => If(bot => bot.Vision.MainAiBehaviorTree?.TickCount * BehaviorTree.TickInterval > seconds);

    [Unused] public static AiTask IsArmyInvincible() => If(bot => bot.Army.GetSwarms().Exists(static swarm => swarm.IsInvincible()));

    public static AiTask IsHiddenInTrees() => If(bot => bot.Army.IsWholeArmyHiddenInTrees());

    /// <summary>Whether all swarms have merged into one.</summary>
    [Unused] public static AiTask IsGroupGathered() => If(bot => bot.Army.GetSwarmCount() == 1);

    public static AiTask IsSwarmMoving() => If(bot => bot.Army.GetAverangeSwarmSpeed() > 0);

    [Unused] public static AiTask IsDoingEvasiveMovement() => If(bot => bot.Vision.IsDoingEvasiveMovement);

    /// <summary>Whether the middle of the army is near the point. Larger armies may be farther away.</summary>
    [Unused]
    public static AiTask IsAtTargetPosition(Shared<Vector3> movementTargetPoint, float factor = 1) => If(bot =>
        Vector3.Distance(bot.Army.GetGroupCenter(), movementTargetPoint.Value) < bot.Vision.GetGroupRadius() / 4 * factor);

    /// <summary>Whether the army's course deviates from the direction to the point by less than this many degrees.</summary>
    [Unused]
    public static AiTask IsOnCourseToTarget(Shared<Vector3> movementTargetPoint, float anglePrecission = 10) => If(bot =>
        AiVision.AngleBetween(movementTargetPoint.Value - bot.Army.GetGroupCenter(), bot.Army.GetSwarmDirection()) < anglePrecission);

    /// <summary>Whether a point is set, and the army can see it.</summary>
    [Unused]
    public static AiTask IsPointInVisualRange(Shared<Vector3> targetPoint) => If(bot =>
        targetPoint.Value != Vector3.Zero
        && Vector3.Distance(bot.Army.GetGroupCenter(), targetPoint.Value) <= bot.Vision.GetVisibilityRange());

    [Unused] public static AiTask IsGameRunning() => If(_ => TimeController.Instance is { IsGameRunning: true });

    public static AiTask IsAiActionCooldownOver(AiVision.AiAction action) => If(bot => bot.Vision.IsAiActionCooldownOver(action));

    /// <summary>Whether the cool-down of the action ended at least this many seconds ago.</summary>
    public static AiTask SkillLongerReadyThan(AiVision.AiAction action, float minSecondsPassed = 0) =>
        If(bot => Time.Now >= bot.Vision.GetReadyTimeOfAiSkill(action) + minSecondsPassed);

    /// <summary>
    /// Whether the army should split: it is big, and either a dangerous enemy is coming, or all known enemies are weaker than its weakest swarm.
    /// </summary>
    public static AiTask IsWillingToSplitArmy() => If(bot =>
    {
        var skills = bot.Vision.BotDifficulty.SkillSet;
        if (!bot.Vision.IsAiActionCooldownOver(AiVision.AiAction.Split) || bot.Army.GetStrongestSwarmStrength() <= skills.SplitSwarmStrengthThreshold)
            return false;
        var enemies = bot.Vision.LendDangerousEnemiesWithinRange(AiVisualDistance.Alert);
        for (var i = 0; i < enemies.Count; i++)
            if (AiVision.IsEnemyFacingMe(bot.Army, enemies[i].Swarm))
                return true;
        return !skills.OnlySplitIfBiggestAround
            || bot.Vision.GetBiggestKnownEnemySwarm() is not { } biggest
            || biggest.Swarm.GetSwarmStrength() < bot.Army.GetWeakestSwarmStrength();
    });

    [Unused] public static AiTask IsSwarmSplitPossible() => If(bot => bot.Army.CanUseSkill(ActiveSkillType.Split));

    /// <summary>Splits every big swarm in two. Fails if the army can't split.</summary>
    public static AiTask ActionSplit() => If(bot => bot.Army.UseActiveSkill(ActiveSkillType.Split));
}
