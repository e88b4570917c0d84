namespace Skirmora.Bench;

/// <summary>How well a group of people plays: how quickly they react, when they run away, and how likely they are to take good opportunities.</summary>
/// <param name="Looks">The shortest and the longest time between two decisions, in seconds.</param>
/// <param name="Fear">How near a stronger army has to come before they run, measured from edge to edge.</param>
/// <param name="Zeal">The probability that they compete in a contest, or chase a weaker army.</param>
/// <param name="Camps">The probability that they go for a camp in sight.</param>
/// <param name="Rest">Seconds between using two cards.</param>
/// <param name="Start">Seconds that they need to read the screen each time they enter the battle.</param>
/// <param name="Absent">The probability that they do nothing when it is time to decide, because they are reading or wondering.</param>
/// <param name="Error">The largest error in the direction they choose, in degrees.</param>
sealed record Habits(Vector2 Looks, float Fear, float Zeal, float Camps, float Rest, float Start, float Absent, float Error)
{
    public static readonly Habits Slow = new(new(4, 6), Fear: 8, Zeal: 0.5f, Camps: 0.05f, Rest: 60, Start: 12, Absent: 0.3f, Error: 25);
    public static readonly Habits Beginner = new(new(2, 3), Fear: 12, Zeal: 0.5f, Camps: 0.1f, Rest: 30, Start: 6, Absent: 0.2f, Error: 20);
    public static readonly Habits Middling = new(new(0.8f, 1.5f), Fear: 22, Zeal: 0.8f, Camps: 0.6f, Rest: 12, Start: 2, Absent: 0.05f, Error: 8);
    public static readonly Habits Good = new(new(0.3f, 0.6f), Fear: 25, Zeal: 0.95f, Camps: 0.8f, Rest: 5, Start: 1, Absent: 0, Error: 3);
}

/// <summary>Leads the player's army like a person who sees what the screen shows, and clicks.</summary>
sealed class Person(Habits habits)
{
    /// <summary>Seconds after a death until the button can be pressed and the player has read the reason.</summary>
    const float Reading = 8;

    static readonly uint FreeSoldiers = Layers.Mask(BattleLayers.Items);

    readonly List<Volume> found = [];
    double nextLook, nextCard, deadSince;
    bool wasAlive, plays;
    LiveMissionType contest;

    static SwarmGroupController Army => SwarmGroupController.Instance!;
    static Vector3 Place => Army.GetGroupCenter();
    static float Sight => Army.AiVision.GetVisibilityRange();

    /// <summary>Called in every step.</summary>
    public void Step()
    {
        if (!Army.IsAlive())
        {
            deadSince = wasAlive ? Time.Now : deadSince;
            wasAlive = false;
            if (Time.Now > deadSince + Reading && GUIController.Instance is { IsKillScreenActive: true } screen)
                screen.StartRespawn();
            return;
        }
        if (!wasAlive)
            nextLook = Time.Now + habits.Start;
        wasAlive = true;
        if (Time.Now < nextLook)
            return;
        nextLook = Time.Now + Dice.Effects.Float(habits.Looks.X, habits.Looks.Y);
        if (LiveMissionController.Instance!.GetCurrentLiveMissionType() is var now && now != contest)
            (contest, plays) = (now, Wants(habits.Zeal));
        if (!Wants(habits.Absent))
            Decide();
    }

    static bool Wants(float chance) => Dice.Effects.Chance(chance);

    void Decide()
    {
        var enemies = SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army != Army).SelectMany(army => army.GetSwarms())
            .Where(swarm => !swarm.IsHiddenInTrees && !swarm.IsInvincible()).OrderBy(Distance).ToList();
        var level = Army.GetGroupStrength();
        var danger = enemies.Find(enemy => !enemy.IsGoldenGoat && (Army.IsGoldenGoat || enemy.GetSwarmStrength() > level) && Gap(enemy) < habits.Fear);
        var prey = enemies.Find(enemy => enemy.IsGoldenGoat || enemy.GetSwarmStrength() < level);
        var isPreyInSight = prey != null && Distance(prey) < Sight;
        UseCard(enemies.Find(enemy => Distance(enemy) < Sight));
        if (danger != null)
            Flee(danger);
        else if (plays && Compete(prey, enemies))
            return;
        else if (isPreyInSight && Wants(habits.Zeal))
            Go(prey!.GetPredictedSwarmPosition(1));
        else if (NearestCamp() is { } camp && (Vector3.Distance(camp, Place) < 12 || Vector3.Distance(camp, Place) < Sight && Wants(habits.Camps)))
            Army.MoveToSwarmCenter(camp);
        else
            Gather();
    }

    static float Distance(SwarmController enemy) => Vector3.Distance(enemy.GetSwarmPosition(), Place);

    static float Gap(SwarmController enemy) => Distance(enemy) - Army.GetWholeSwarmGroupRadius() - enemy.GetRadius();

    static Vector3? Nearest(IEnumerable<Vector3> places) => places.OrderBy(place => Vector3.Distance(place, Place)).Select(place => (Vector3?)place).FirstOrDefault();

    static Vector3? NearestCamp() =>
        Nearest(BattlefieldInfo.Instance!.MercenaryCamps.Where(camp => camp.ConquerState != ConquerState.CoolDown).Select(camp => camp.Object.Position));

    void UseCard(SwarmController? enemy)
    {
        if (plays && enemy != null && Gap(enemy) < 20 && Army.CurrentPowerUpManager.HasFreeBomb)
            Army.DropBomb();
        if (ContestRules.Now.LendsArrows && plays && enemy != null)
            Army.UseActiveSkill(ActiveSkillType.RangeAttack, enemy.GetPredictedSwarmPosition(1));
        if (enemy == null || Gap(enemy) > 25 || Time.Now < nextCard)
            return;
        nextCard = Time.Now + habits.Rest;
        if (Army.CurrentPowerUpManager.HasPowerUp)
            Army.SendUsePowerUp();
        else if (Army.GetActiveSkills().Find(skill => skill.CanUseSkill()) is { } card)
            Army.UseActiveSkill(card.Type, enemy.GetPredictedSwarmPosition(1));
        else if (Army.CanUseHeroSkill())
            Army.UseHeroSkill(enemy.GetPredictedSwarmPosition(1));
    }

    void Go(Vector3 point)
    {
        var way = point - Place;
        var angle = float.RadiansToDegrees(MathF.Atan2(way.Z, way.X)) + Dice.Effects.Float(-habits.Error, habits.Error);
        Army.MoveToPoint(Place + Helpers.PolarToCartVec3(angle, way.Length()));
    }

    /// <summary>Runs directly away, or at an angle if the field ends too soon.</summary>
    void Flee(SwarmController danger)
    {
        var half = Helpers.Vector2ToVector3(EnvironmentController.Instance!.GetEnvironmentDimension()) / 2;
        var away = float.RadiansToDegrees(MathF.Atan2(Place.Z - danger.GetSwarmPosition().Z, Place.X - danger.GetSwarmPosition().X));
        Go(new[] { 0, 60, -60, 100, -100 }.Select(turn => Vector3.Clamp(Place + Helpers.PolarToCartVec3(away + turn, 40), -half, half))
            .OrderBy(goal => Vector3.Distance(goal, Place) < 30).First());
    }

    /// <summary>Goes where the contest's marker points.</summary>
    bool Compete(SwarmController? prey, List<SwarmController> enemies)
    {
        Vector3? goal = contest switch
        {
            LiveMissionType.CampRace => NearestCamp(),
            LiveMissionType.GoldRush => Nearest(BattlefieldInfo.Instance!.GoldHeaps.Where(heap => heap.IsThere).Select(heap => heap.Object.Position)),
            LiveMissionType.GoldenGoat when Army.IsGoldenGoat => null,
            LiveMissionType.GoldenGoat => enemies.Find(enemy => enemy.IsGoldenGoat)?.GetPredictedSwarmPosition(1),
            LiveMissionType.KillerKing or LiveMissionType.MineMarathon => prey?.GetPredictedSwarmPosition(1),
            LiveMissionType.ArrowFestival => enemies.FirstOrDefault()?.GetSwarmPosition(),
            _ => null,
        };
        if (goal is not { } point)
            return false;
        if (contest == LiveMissionType.CampRace)
            Army.MoveToSwarmCenter(point);
        else
            Go(point);
        return true;
    }

    /// <summary>Goes to the nearest free soldiers in sight, or otherwise inland.</summary>
    void Gather()
    {
        found.Clear();
        Volumes.CollectAround(Place, Sight, FreeSoldiers, found);
        var radius = Army.GetWholeSwarmGroupRadius();
        Go(Nearest(found.Select(group => group.Object.Position).Where(place => Vector3.Distance(place, Place) > radius + 2)) ?? Vector3.Zero);
    }
}
