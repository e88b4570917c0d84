using static Skirmora.AiTasks;

namespace Skirmora;

/// <summary>How bots play. Strong bots react faster, and choose the best action more often.</summary>
public static class BotTrees
{
    public static AiTask BuildBot(BehaviorTree tree) => PrioritySelector("Bot",
        ShowWay(tree),
        Shoot(tree),
        // Always fails, so that the tree continues with its next task in the same tick.
        Sequence("Drop a bomb", IsBombWorthIt(), Not(ActionDropBomb())),
        Not(ActionSetOffGoat()),
        UseHero(tree),
        UsePowerUp(tree),
        HuntWithStar(tree),
        Dodge(tree),
        Flee(tree),
        Selector("Roam",
            Conquer(tree),
            // The first prize comes before fights and contests. Otherwise, they might keep a bot so busy that it never wins a prize.
            Sequence("Begin with a prize", Not(HasConquered()), Selector("When", IsAmbitious(), HasPlayedFor(120)), SeekPrize(tree)),
            Sequence("Strive", IsAmbitious(), Selector("For what",
                Compete(tree),
                Sequence("Leave the others alone", WillDoAction(0.15f), SeekPrize(tree)),
                ChallengeLeader(tree),
                Hunt(tree))),
            // Large armies rest now and then. Otherwise, the first army to grow large would roam the island and swallow all others.
            Sequence("Be content", Not(IsAmbitious()), IsArmyStrengthAboveValue(3), TurnTo(tree, AiStates.Idle), ActionStroll(), RandomWait(8, 15)),
            Search(tree)));

    /// <summary>An opponent for new players, which never runs away.</summary>
    public static AiTask BuildTutorialBot(BehaviorTree tree) => PrioritySelector("Tutorial bot",
        ShowWay(tree),
        Selector("Roam",
            Hunt(tree),
            Search(tree)));

    /// <summary>
    /// Shoots at an enemy in sight: usually the most dangerous one, otherwise the one that the bot is hunting. Always fails, so that the tree
    /// continues with its next task in the same tick.
    /// </summary>
    static AiTask Shoot(BehaviorTree tree)
    {
        var (prey, target, point) =
            (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<SwarmController>("RangeAttackTarget"), tree.Variable<Vector3>("RangeAttackTargetPoint"));
        return Sequence("Shoot",
            Selector("When", IsAiActionCooldownOver(AiVision.AiAction.RangeAttack), IsContest(static contest => contest.LendsArrows || contest.MustWaitAfterDeath)),
            CanFireRangeAttack(),
            Selector("At whom",
                Sequence("Whoever falls", IsContest(static contest => contest.LendsArrows), ActionAimAtSmallest(target, point)),
                EnemyInFireRange(target, point),
                Sequence("Prey", IsTargetVisible(prey), ActionCalcRangeAttackPoint(prey, point))),
            Not(WillMyRangeAttackHitMe(point)),
            ActionUpdateAiActionCooldown(AiVision.AiAction.RangeAttack),
            // Weak bots often miss the right moment.
            WillDoTheRight(),
            Not(ActionRangeAttack(point)));
    }

    /// <summary>Uses the hero's skill where it helps. Always fails, so that the tree continues with its next task in the same tick.</summary>
    static AiTask UseHero(BehaviorTree tree)
    {
        var (enemy, point) = (tree.Variable<SwarmController>("HeroTarget"), tree.Variable<Vector3>("HeroTargetPoint"));
        return Sequence("Use the hero",
            CanUserHeroSkill(),
            // In contests that lend everybody arrows, players can't use their heroes either.
            Not(IsContest(static contest => contest.LendsArrows)),
            IsAiActionCooldownOver(AiVision.AiAction.HeroSkill),
            Selector("Which skill",
                Sequence("Charge at the weaker", HasHeroSkill(ActiveSkillType.WildStrike), AtBestWhen(EnemyAhead(enemy)), ActionUseHeroSkill()),
                Sequence("Be safe", HasHeroSkill(ActiveSkillType.ProtectiveShield), IsCriticallyEndangered(enemy), SeizeMoment(), ActionUseHeroSkill()),
                Sequence("Poison the pursuer", HasHeroSkill(ActiveSkillType.PoisonCloud), IsCriticallyEndangered(enemy), SeizeMoment(), ActionUseHeroSkill()),
                // Best while no dangerous enemy is in sight, because the army has to stand still while its goat is running.
                Sequence("Let the goat loose", HasHeroSkill(ActiveSkillType.TerrorGoat),
                    AtBestWhen(Not(ActionSetMostDangerousEnemy(enemy)), EnemyBeforeGoat(enemy)), ActionUseHeroSkill()),
                Sequence("Strike", HasHeroSkill(ActiveSkillType.LightningStrike), EnemyForHero(enemy, point), Not(WillMyLightningHitMe(point)),
                    SeizeMoment(), ActionFireHeroRangeAttack(point),
                    // Delays the bot's next arrows, because lightning and arrows together would be too strong.
                    ActionUpdateAiActionCooldown(AiVision.AiAction.RangeAttack)),
                Sequence("Leap away", HasHeroSkill(ActiveSkillType.Teleporter), IsCriticallyEndangered(enemy), SeizeMoment(),
                    Selector("Where to", Sequence("Far away", WillDoTheRight(), ActionCalcLeap(enemy, point)), ActionCalcTeleportPoint(point)),
                    ActionTeleportToPoint(point))),
            Not(ActionUpdateAiActionCooldown(AiVision.AiAction.HeroSkill)));
    }

    /// <summary>Uses a power-up where it helps. Always fails, so that the tree continues with its next task in the same tick.</summary>
    static AiTask UsePowerUp(BehaviorTree tree)
    {
        var enemy = tree.Variable<SwarmController>("PowerUpTarget");
        return Sequence("Use a power-up",
            HasPowerUp(),
            ArePowerUpsAllowed(),
            IsAiActionCooldownOver(AiVision.AiAction.PowerUp),
            Selector("When",
                Sequence("Bomb the pursuer", HasSpecificPowerUp(PowerUp.PowerUpType.Bomb),
                    IsCriticallyEndangered(enemy), IsDistanceBelow(enemy, 25), Not(IsFacingEnemy(enemy, fieldOfViewAngle: 100))),
                Sequence("Shine before an enemy", HasSpecificPowerUp(PowerUp.PowerUpType.PowerStar),
                    Selector("Whom", IsCriticallyEndangered(enemy), ActionSetWeakestEnemyAsTarget(enemy)), IsInDangerDistance(enemy)),
                HasSpecificPowerUp(PowerUp.PowerUpType.BoidMagnet),
                // Uses up an old power-up to make room for another one.
                HasPowerUpLongerThen(45)),
            Not(ActionUsePowerUp()));
    }

    /// <summary>Attacks anyone within reach while a power star protects the army.</summary>
    static AiTask HuntWithStar(BehaviorTree tree)
    {
        var (target, point) = (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Hunt with the star",
            IsAmbitious(),
            IsPowerUpActive(),
            ActionSetWeakestEnemyAsTarget(target),
            TurnTo(tree, AiStates.Attack),
            For(1, 3, "Chase", IsPowerUpActive(), IsTargetVisible(target), Not(IsSwarmInvincible(target)),
                Go(tree, ActionCalcInterceptionCourse(target, point))));
    }

    /// <summary>
    /// Succeeds if the conditions are met and the bot decides to act. Once the skill has been ready for a minute, any enemy in sight is enough.
    /// </summary>
    static AiTask AtBestWhen(params AiTask[] conditions) => Selector("When",
        Sequence("The best moment", [.. conditions, SeizeMoment()]),
        Sequence("At last", SkillLongerReadyThan(AiVision.AiAction.HeroSkill, minSecondsPassed: 60), IsEnemyInSight()));

    /// <summary>Decides at random whether the bot uses its hero's skill now. Weak bots often don't, and then can't try again for a while.</summary>
    static AiTask SeizeMoment() =>
        Selector("Seize the moment", WillDoTheRight(), WillDoAction(0.5f), Not(ActionUpdateAiActionCooldown(AiVision.AiAction.HeroSkill)));

    /// <summary>Leaves an area before an attack hits it.</summary>
    static AiTask Dodge(BehaviorTree tree)
    {
        var (zone, point) = (tree.Variable<Circle>("RangeAttackZone"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Dodge",
            EventReceived("OnEnteredRangeAttackZone", zone),
            React(tree),
            WillBeHitAt(zone),
            TurnTo(tree, AiStates.Flee),
            ActionCalcWayOutOfZone(zone, point),
            ActionMoveToPointOrder(point),
            RandomWait(0.8f, 1.6f));
    }

    static AiTask Flee(BehaviorTree tree)
    {
        var (attacker, point) = (tree.Variable<SwarmController>("AttackerSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Flee",
            IsCriticallyEndangered(attacker),
            React(tree),
            Selector("How",
                Sequence("Stand and fight",
                    IsAnySwarmBiggerThan(4),
                    // Bots that have survived for a long time get careless, so that none lives for ever.
                    Selector("Feel bold", HasLivedFor(180), Not(WillDoTheRight())),
                    TurnTo(tree, AiStates.Attack),
                    For(2, 5, "Charge", Go(tree, ActionCalcInterceptionCourse(attacker, point)))),
                Sequence("Strike from behind",
                    Not(IsWeak()),
                    Not(IsSwarmFacingMe(attacker, fieldOfViewAngle: 100)),
                    WillDoAction(0.9f),
                    TurnTo(tree, AiStates.Attack),
                    For(4, 9, "While it looks away",
                        Not(IsSwarmFacingMe(attacker, fieldOfViewAngle: 90)),
                        Go(tree, ActionCalcInterceptionCourse(attacker, point)))),
                Sequence("Leave half behind",
                    Not(IsFacingEnemy(attacker, fieldOfViewAngle: 60)),
                    IsWillingToSplitArmy(),
                    WillDoAction(0.5f),
                    ActionSplit()),
                Sequence("Lie low",
                    IsHiddenInTrees(),
                    IsSwarmMoving(),
                    Not(IsSwarmFacingMe(attacker)),
                    WillDoAction(0.5f),
                    TurnTo(tree, AiStates.Idle),
                    ActionStop(),
                    For(1, 4, "Until it comes", IsHiddenInTrees(), Not(IsSwarmFacingMe(attacker)))),
                Sequence("Slip away",
                    WillDoTheRight(),
                    TurnTo(tree, AiStates.Flee),
                    For(2, 4, "Steer", Go(tree, ActionCalcBestCourse(point, seeksCover: true)))),
                Sequence("Run",
                    TurnTo(tree, AiStates.Flee),
                    For(2, 4, "Steer", Go(tree, ActionCalcEscapeCourse(attacker, point))))));
    }

    /// <summary>Stays at a prize until the army has won it. <see cref="SeekPrize"/> makes the army go there first.</summary>
    static AiTask Conquer(BehaviorTree tree)
    {
        var prize = tree.Variable<ConquerObject>("ConquerObject");
        return Sequence("Conquer",
            IsConquering(prize),
            Not(HasToAbortConquer(prize, weakGroupStrength: 7)),
            TurnTo(tree, AiStates.Recruit),
            For(10, 12, "Hold the place", IsConquering(prize), Not(HasToAbortConquer(prize, weakGroupStrength: 7))));
    }

    /// <summary>The prizes that bots go for, besides shrines and camps.</summary>
    static readonly ConquerType[] Others =
        [.. Conquest.All.Where(static kind => !kind.PaysPlayersOnly).Select(static kind => kind.Type).Except([ConquerType.PowerUp, ConquerType.MercenaryCamp])];

    /// <summary>Goes for prizes on the map.</summary>
    static AiTask SeekPrize(BehaviorTree tree)
    {
        var (point, prize) = (tree.Variable<Vector3>("MovementTargetPoint"), tree.Variable<ConquerObject>("ConquerObject"));
        return Sequence("To win something",
            Selector("What",
                Sequence("A shrine", Not(HasPowerUp()), ActionSetConquerObjectAsTarget(prize, point, ConquerType.PowerUp), Not(HasToAbortConquer(prize, weakGroupStrength: 7))),
                Sequence("A camp", ActionSetConquerObjectAsTarget(prize, point, ConquerType.MercenaryCamp), Not(HasToAbortConquer(prize, weakGroupStrength: 7))),
                Sequence("Nothing else calls", Selector("Why", Not(HasConquered()), WillDoAction(0.2f)), ActionSetConquerObjectAsTarget(prize, point, Others))),
            ActionMoveToPointAndStopOrder(point),
            RandomWait(1, 2.5f));
    }

    /// <summary>Tries to win the current contest.</summary>
    static AiTask Compete(BehaviorTree tree)
    {
        var (target, point) = (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Selector("Compete",
            Sequence("Be the goat",
                IsGoldenGoat(),
                TurnTo(tree, AiStates.Flee),
                For(1, 2, "Run", Go(tree, ActionCalcBestCourse(point, seeksCover: true)))),
            Sequence("Catch the goat",
                IsContest(static contest => contest.HasGoldenGoat),
                ActionSetGoatAsTarget(target),
                TurnTo(tree, AiStates.Attack),
                For(3, 6, "Chase", IsTargetAlive(target), Go(tree, ActionCalcInterceptionCourse(target, point)))),
            Sequence("Take a camp",
                IsContest(static contest => contest.OpensCamps),
                ActionSetConquerObjectAsTarget(tree.Variable<ConquerObject>("ConquerObject"), point, ConquerType.MercenaryCamp),
                TurnTo(tree, AiStates.Recruit),
                ActionMoveToPointAndStopOrder(point),
                RandomWait(1, 2)),
            Sequence("Gather gold",
                IsContest(static contest => contest.CountsGold),
                ActionFindGold(point),
                TurnTo(tree, AiStates.Search),
                ActionMoveToPointOrder(point),
                RandomWait(0.4f, 1)),
            Sequence("Beat somebody",
                IsContest(static contest => contest.DoBotsHunt),
                ActionSetPreyAsTarget(target),
                TurnTo(tree, AiStates.Attack),
                For(4, 9, "Chase", IsStongerThen(target), Not(IsSwarmInvincible(target)), Go(tree, ActionCalcInterceptionCourse(target, point)))));
    }

    /// <summary>Attacks the leader if the army is strong enough, so that nobody stays on top for long.</summary>
    static AiTask ChallengeLeader(BehaviorTree tree)
    {
        var (target, point) = (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Challenge the leader",
            IsArmyStrengthAboveValue(2),
            ActionSetLeaderAsTarget(target),
            // Checked before the chase, too, because the chase itself never fails. If this check fails, the bot can hunt somebody else.
            IsStongerThen(target),
            TurnTo(tree, AiStates.Attack),
            For(8, 15, "Chase", IsStongerThen(target), Go(tree, ActionCalcInterceptionCourse(target, point))));
    }

    /// <summary>Chases weaker enemies. Fails after each chase, so that the bot then looks for free soldiers.</summary>
    static AiTask Hunt(BehaviorTree tree)
    {
        var (target, point) = (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Hunt",
            ActionSetWeakestEnemyAsTarget(target),
            Selector("Is it worth it", IsInDangerDistance(target), Not(WillDoTheRight())),
            TurnTo(tree, AiStates.Attack),
            Not(For(4, 9, "Chase until it gets boring",
                IsTargetVisible(target),
                IsStongerThen(target),
                Not(IsSwarmInvincible(target)),
                Go(tree, ActionCalcInterceptionCourse(target, point)),
                Not(Sequence("Let one half dash ahead",
                    IsDistanceBelow(target, 25),
                    IsFacingEnemy(target, fieldOfViewAngle: 20),
                    IsWillingToSplitArmy(),
                    ActionSplit())))));
    }

    static AiTask Search(BehaviorTree tree)
    {
        var (point, previousPoint) = (tree.Variable<Vector3>("MovementTargetPoint"), tree.Variable<Vector3>("PreviousMovementTargetPoint"));
        var (attacker, border) = (tree.Variable<SwarmController>("AttackerSwarm"), tree.Variable<Vector3>("CollisionBorderNormal"));
        var (swarm, obstacle) = (tree.Variable<SwarmController>("CollisionSwarm"), tree.Variable<Obstacle>("Obstacle"));
        return PrioritySelector("Search",
            Sequence("Turn at the border",
                EventReceived("OnBorderCollision", border),
                ActionBounceOfBorder(point, border, attacker),
                ActionMoveToPointOrder(point),
                RandomWait(1, 2)),
            Sequence("Walk around",
                EventReceived("OnObstacleCollision", swarm, obstacle),
                ActionCalcObjectEvasionCourse(obstacle, swarm, point, previousPoint),
                TurnTo(tree, AiStates.Evasion),
                ActionMoveToPointOrder(point),
                RandomWait(0.4f, 1),
                ActionGoBackOnTargetCourse(point, previousPoint),
                ActionMoveToPointOrder(point)),
            Sequence("Gather",
                TurnTo(tree, AiStates.Search),
                Selector("Where to",
                    Sequence("What there is to win", IsAmbitious(), SeekPrize(tree)),
                    Sequence("Where most free soldiers are",
                        WillDoTheRight(),
                        ActionCalcBestCourse(point),
                        ActionMoveToPointOrder(point),
                        RandomWait(1, 2.5f)),
                    Sequence("Anywhere",
                        ActionSetRandomMovePoint(point),
                        ActionMoveToPointOrder(point),
                        RandomWait(2, 6)))));
    }

    /// <summary>Repeats the steps for some seconds, or until one of them fails. Succeeds in both cases.</summary>
    static AiTask For(float least, float most, string name, params AiTask[] steps) =>
        Not(Parallel(name, Not(RandomWait(least, most)), Repeat(Sequence("Step", steps))));

    /// <summary>Finds the next point to walk to, and walks towards it for a moment.</summary>
    static AiTask Go(BehaviorTree tree, AiTask findPoint) =>
        Sequence("Go", findPoint, ActionMoveToPointOrder(tree.Variable<Vector3>("MovementTargetPoint")), React(tree));

    /// <summary>Shows developers where the bot is going. Always fails, so that the tree continues with its next task in the same tick.</summary>
    static AiTask ShowWay(BehaviorTree tree) =>
        Not(ActionDrawDebugLineToPoint(tree.Variable<Vector3>("MovementTargetPoint"), tree.Variable<Color>("DebugColor")));

    /// <summary>Switches the bot to another activity, and shows developers which one.</summary>
    static AiTask TurnTo(BehaviorTree tree, AiStates state) => Sequence($"{state}",
        ActionSetSharedAiState(state),
        ActionSetEvasiveMode(state == AiStates.Evasion),
        ActionSetDebugColor(tree.Variable<Color>("DebugColor"), state switch
        {
            AiStates.Attack => Color.Of(0xFF4030),
            AiStates.Flee => Color.Of(0xFFE040),
            AiStates.Search => Color.Of(0x70F070),
            AiStates.Evasion => Color.Of(0x50A0FF),
            _ => Color.White,
        }));

    /// <summary>Waits for the bot's reaction time.</summary>
    static AiTask React(BehaviorTree tree) => RandomWait(tree.Variable<float>("ReactionTimeMin"), tree.Variable<float>("ReactionTimeMax"));
}
