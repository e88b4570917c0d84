namespace Skirmora.SwarmLogic;

// One physics step of a swarm, the same on every peer.
public sealed partial class SwarmController
{
    /// <summary>Units a second for one point of the tuning record's speeds.</summary>
    const float UnitsPerPoint = 0.25f;

    /// <summary>The speed of a swarm that dashes, in points, whatever its strength.</summary>
    const float DashSpeed = 50;

    /// <summary>How near to its goal a swarm counts as arrived.</summary>
    const float ArrivalDistance = 0.5f;

    /// <summary>Circles that keep apart still overlap by so much, so that they go on touching.</summary>
    const float AllowedOverlap = 1;

    Vector3 currentPosition;
    float newSwarmSpeed;

    /// <summary>On the ground, of length 1; zero until the swarm has first walked.</summary>
    public Vector3 SwarmDirection { get; private set => field = value.Direction(); }

    /// <summary>The swarm stands.</summary>
    public bool SwarmAtTarget { get; private set; }

    /// <summary>Off while the battle is frozen or over.</summary>
    public bool CanMoveSwarm { get; set; }

    /// <summary>Enemies in contact: the swarm gives way to those that aren't smaller.</summary>
    public List<SwarmController> StayAwayFromThisSwarms { get; } = [];

    public float SwarmSpeedPerSecond => SwarmAtTarget ? 0 : newSwarmSpeed / Time.Step;

    /// <summary>Where the swarm will be in so many seconds if nothing turns it.</summary>
    public Vector3 GetPredictedSwarmPosition(float seconds) => currentPosition + SwarmDirection * (SwarmSpeedPerSecond * seconds);

    void IStep.Step()
    {
        ObeyPendingOrder();
        currentPosition = Advance(currentPosition);
        LookForCamera();
        MeasureSoldiers();
        body.Center.Turn();
        KeepApart();
        LookForShore();
        CountDownStates();
        LookForCover();
        Object.LocalPosition = currentPosition;
    }

    Vector3 Advance(Vector3 from)
    {
        newSwarmSpeed = 0;
        if (!CanMoveSwarm || SwarmAtTarget)
            return from;
        // Others may have pushed the swarm off its way.
        if (moveSwarmToCenter && !speedUp)
            SwarmDirection = gatherPoint - from;
        newSwarmSpeed = SpeedNow() * Time.Step;
        var to = from + SwarmDirection * newSwarmSpeed;
        if (moveSwarmToCenter && !speedUp && NearestOnWay(from, to, gatherPoint) is var near && Vector3.Distance(near, gatherPoint) < ArrivalDistance)
        {
            Arrive();
            to = near;
        }
        if (speedUp)
            CountDownSpeedUp();
        return KeepNearArmy(KeepInField(to));
    }

    /// <summary>Units a second.</summary>
    float SpeedNow()
    {
        var tuning = Balancing.Instance;
        float speed = speedUp ? DashSpeed * SpeedUpFactorNow() : tuning.SwarmSpeedDependingOnSwarmStrength[strength];
        if (IsSlowedDown())
            speed /= slowDownFactor;
        if (CurrentSwarmState == SwarmState.RangeAttack)
            speed /= tuning.RangeAttackSlowDown * ArmyUpgrades.RangeAttackSpeed;
        if (hideInThisTrees.Count > tuning.TreeCountForSpeedDecreaseSwarmStrength[strength])
            speed *= tuning.ForestSpeedDecrease[strength];
        if (currentSubSwarmState == SubSwarmState.PowerStar)
            speed *= tuning.PowerUpStarSpeedUpFactor;
        return speed * UnitsPerPoint * SwarmUpgrades.Speed / 100;
    }

    static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 point)
    {
        var way = to - from;
        var length = way.LengthSquared();
        return length == 0 ? from : from + way * Math.Clamp(Vector3.Dot(point - from, way) / length, 0, 1);
    }

    Vector3 KeepInField(Vector3 point)
    {
        if (EnvironmentController.Instance is not { } field)
            return point;
        var normal = field.GetEnvironemtBorderCollisionNormal(point);
        if (normal == Vector3.Zero)
            return point;
        ParentGroup?.HandleBorderCollision(normal);
        return Clamp(point, Vector3.Zero, field.GetEnvironmentDimension() / 2);
    }

    /// <summary>The player's own swarms never lose sight of each other.</summary>
    Vector3 KeepNearArmy(Vector3 point) => ParentGroup != null && IsOwnPlayerSwarm
        ? Clamp(point, ParentGroup.GetGroupCenter(), new(Balancing.Instance.MaxDistanceFromCenter[ParentGroup.GetGroupStrength()]))
        : point;

    static Vector3 Clamp(Vector3 point, Vector3 center, Vector2 reach) => new(
        Math.Clamp(point.X, center.X - reach.X, center.X + reach.X), 0, Math.Clamp(point.Z, center.Z - reach.Y, center.Z + reach.Y));

    void KeepApart()
    {
        if (ParentGroup == null)
            return;
        for (var i = 0; i < StayAwayFromThisSwarms.Count; i++)
        {
            var other = StayAwayFromThisSwarms[i];
            var standsFirm = other.boidCount >= boidCount || other.currentSubSwarmState == SubSwarmState.PowerStar;
            if (standsFirm && GiveWay(other.currentPosition, other.GetRadius()))
                currentPosition = KeepInField(currentPosition);
        }
        var obstacles = EnvironmentController.Instance?.Obstacles ?? [];
        for (var i = 0; i < obstacles.Count; i++)
            if (GiveWay(obstacles[i].GetPosition(), obstacles[i].GetRadius()))
            {
                WalkAround(obstacles[i].GetPosition());
                ParentGroup.ReportObstacleCollision(this, obstacles[i]);
            }
    }

    /// <summary>Makes up along an obstacle's edge for the way that was lost at it, or a large swarm would hang there for a minute.</summary>
    void WalkAround(Vector3 center)
    {
        var toCenter = (center - currentPosition).Direction();
        if (newSwarmSpeed == 0 || Vector3.Dot(SwarmDirection, toCenter) <= 0)
            return;
        var aside = Vector3.Cross(toCenter, Vector3.UnitY);
        if (Vector3.Dot(SwarmDirection, aside) < 0)
            aside = -aside;
        var lost = newSwarmSpeed * Math.Max(0, 1 - Vector3.Dot(SwarmDirection, aside));
        var toGoal = moveSwarmToCenter ? Vector3.Dot(gatherPoint - currentPosition, aside) : lost;
        currentPosition += aside * Math.Clamp(toGoal, 0, lost);
    }

    /// <summary>Moves the swarm straight out of a circle. False when it was clear of it.</summary>
    bool GiveWay(Vector3 center, float radius)
    {
        var limit = GetRadius() + radius - AllowedOverlap;
        var toCenter = (center - currentPosition) with { Y = 0 };
        if (toCenter.LengthSquared() >= limit * limit)
            return false;
        currentPosition -= toCenter.Direction() * (limit - toCenter.Length());
        return true;
    }

    /// <summary>Sets the swarm down somewhere else at once.</summary>
    void PlaceAt(Vector3 point)
    {
        Object.LocalPosition = currentPosition = correctPlayerPos = point;
        body.Glider.Jump();
    }
}
