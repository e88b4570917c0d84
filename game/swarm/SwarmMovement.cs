namespace Skirmora.SwarmLogic;

/// <summary>Moves a swarm. Every peer moves its own copy by the same rules.</summary>
/// <param name="center">Holds the swarm's volumes, which turn with it.</param>
public sealed class SwarmMovement(SwarmController swarm, SwarmPace pace, SwarmReach reach, SwarmCenter center, Glider glider)
{
    /// <summary>A swarm has arrived when it is this near to its goal.</summary>
    const float ArrivalDistance = 0.5f;

    /// <summary>How far the circles of two swarms may overlap after they have been pushed apart, so that they still touch.</summary>
    const float AllowedOverlap = 1;

    /// <summary>How deep inside an enemy that stands firm a swarm can seem to be, in units, because news of either is late.</summary>
    const float DeepestOverlap = 15;

    readonly record struct Order(Vector3 Point, bool StopsThere);

    readonly SwarmBounds bounds = new(swarm);
    readonly SwarmTrail trail = new();
    Order? pendingOrder;

    /// <summary>Where the swarm must stop; null if it walks on without a goal.</summary>
    Vector3? gatherPoint;

    /// <summary>The distance walked in the last step, in units.</summary>
    float stride;

    /// <summary>How the swarm really moved in the last step.</summary>
    Vector3 lastWay;

    /// <summary>How many seconds the last order has taken to arrive here; 0 if this peer gave it.</summary>
    double newsAge;

    public Vector3 Position { get; private set; }

    /// <summary>The direction of movement, with a length of 1; zero until the swarm first walks.</summary>
    public Vector3 Direction { get; set => field = value.Direction(); }

    public bool IsStanding { get; set; }

    /// <summary>False while the battle is frozen or over.</summary>
    public bool IsAllowed { get; set; }

    /// <summary>The current speed, in units per second.</summary>
    public float Speed => IsStanding ? 0 : stride / Time.Step;

    /// <summary>Cancels all orders and waits at a point.</summary>
    public void BeginAt(Vector3 point)
    {
        PlaceAt(point);
        (gatherPoint, pendingOrder) = (null, null);
        pace.Reset();
    }

    /// <summary>Moves the swarm to a point at once.</summary>
    public void PlaceAt(Vector3 point)
    {
        reach.BeginAt(point);
        swarm.Object.LocalPosition = Position = reach.ToldPlace;
        swarm.Display.Offset = Vector3.Zero;
        glider.Jump();
        trail.Begin(Position, center.Object.LocalAngle);
    }

    /// <summary>Adopts the position and direction that the owner has sent, and stops where the owner's swarm stands.</summary>
    public void Correct(Vector3 direction, bool isStanding)
    {
        // A difference of one step is only a matter of timing. Correcting it would make the swarm jitter.
        if (Vector3.Distance(Position, reach.ToldPlace) > stride * 1.5f && !IsInsideEnemy(reach.ToldPlace))
            Position = reach.ToldPlace;
        Direction = direction;
        center.TurnTo(Direction, swarm.BoidCount);
        // The owner's swarm may have arrived before it was pushed away, and this copy never. It would set out again after every correction.
        if (isStanding && !IsStanding && !pace.IsDashing)
            Arrive();
    }

    /// <summary>Walks towards a point, and either stops there or keeps going past it.</summary>
    public void GoTo(Vector3 point, bool stopsThere)
    {
        if (!IsAllowed || !swarm.Object.IsActive)
            return;
        (pendingOrder, newsAge) = (new(point, stopsThere), Multiplayer.Client.Room.NewsAge);
        ObeyPendingOrder();
    }

    /// <summary>Carries out the last order, unless the swarm is still dashing.</summary>
    void ObeyPendingOrder()
    {
        if (pace.IsDashing || pendingOrder is not { } order)
            return;
        pendingOrder = null;
        StopDash();
        Direction = order.Point - Position;
        // If the swarm is already at the point, there is no direction to continue in.
        gatherPoint = order.StopsThere || Direction == Vector3.Zero ? order.Point : null;
        IsStanding = false;
        center.TurnTo(Direction, swarm.BoidCount);
        swarm.SetAnimationToBoids(SwarmAnimation.Move, Direction);
    }

    void Arrive()
    {
        IsStanding = true;
        gatherPoint = null;
        StopDash();
        if (swarm.ParentGroup?.GetSwarmCount() == 1)
            SwarmController.OnWholeSwarmGroupStopped.Raise(swarm.GetGroupId());
        swarm.SetAnimationToBoids(SwarmAnimation.Idle, Direction);
    }

    /// <summary>Makes the swarm dash in its current direction. Orders wait until the dash is over.</summary>
    /// <param name="seconds">The length of the dash; 0 for the same as after a split.</param>
    public void Dash(float seconds, float factor)
    {
        if (seconds <= 0)
            seconds = pace.GetDashTime();
        if (seconds <= 0)
        {
            StopDash();
            return;
        }
        pace.Dash(seconds, factor);
        // A swarm that hasn't walked yet faces the centre of the field.
        if (Direction == Vector3.Zero)
        {
            Direction = Position == Vector3.Zero ? Vector3.UnitZ : -Position;
            center.TurnTo(Direction, swarm.BoidCount);
        }
        IsStanding = false;
        swarm.SetAnimationToBoids(SwarmAnimation.Move, Direction);
    }

    public void StopDash()
    {
        pace.StopDash();
        swarm.ParentGroup?.IsSplitActive = false;
    }

    /// <summary>Dashes away from the other half of a swarm that has split.</summary>
    public void DashApart()
    {
        gatherPoint = null;
        if (Direction != Vector3.Zero)
            Direction = bounds.TurnAlongBorder(Direction, Position);
        Dash(0, 1);
    }

    /// <summary>Makes the swarm vanish and reappear at a point.</summary>
    /// <param name="animationSpeed">Seconds that it takes to vanish, and again to reappear.</param>
    /// <param name="waitingTime">Seconds before the swarm starts to vanish.</param>
    public void Teleport(Vector3 point, float animationSpeed, float waitingTime)
    {
        IsStanding = true;
        (gatherPoint, pendingOrder) = (null, null);
        swarm.SetAnimationToBoids(SwarmAnimation.Idle, Direction);
        StopDash();
        swarm.Run(VanishAndAppear(point, animationSpeed, waitingTime));
    }

    IEnumerator<Wait> VanishAndAppear(Vector3 point, float animationSpeed, float waitingTime)
    {
        yield return Wait.Seconds(waitingTime);
        swarm.SetAnimationToBoids(SwarmAnimation.TeleportStart, Direction);
        yield return Wait.Seconds(animationSpeed);
        PlaceAt(point);
        swarm.SetAnimationToBoids(SwarmAnimation.TeleportEnd, Direction);
        yield return Wait.Seconds(animationSpeed);
        swarm.SetAnimationToBoids(SwarmAnimation.Idle, Direction);
    }

    /// <summary>Moves the swarm by one physics step.</summary>
    public void Step()
    {
        ObeyPendingOrder();
        var from = Position;
        Position = Advance(from);
        center.Turn();
        KeepApart();
        // If its owner has just put it inside an enemy or a rock, being moved out of there doesn't count as walking.
        reach.Step(from == swarm.Object.LocalPosition ? Vector3.Distance(from, Position) : 0);
        MovePicture();
        swarm.Object.LocalPosition = Position;
        trail.Add(Position, center.Object.LocalAngle);
    }

    /// <summary>
    /// Lets the picture follow the swarm, which already counts with its new place: after a sudden movement it catches up within half a second, and it
    /// goes around the enemies that are drawn here, even if the swarm's player saw them elsewhere.
    /// </summary>
    void MovePicture()
    {
        var behind = swarm.Display.Offset - GetShift();
        var ahead = Position + behind / 2;
        if (!swarm.IsMine())
            ahead = OutOfEnemies(ahead, areDrawn: true);
        swarm.Display.Offset = (behind + ahead - Position) / 2;
    }

    /// <summary>How far the swarm was suddenly moved in this step, because its owner has corrected it or others have pushed it.</summary>
    Vector3 GetShift()
    {
        var way = Position - swarm.Object.LocalPosition;
        // A swarm that is held back or pushed along moves in the same way for a while. Only the first step of that is sudden.
        var (besidesWalk, besidesLast) = (way - Direction * stride, way - lastWay);
        lastWay = way;
        return besidesWalk.LengthSquared() < besidesLast.LengthSquared() ? besidesWalk : besidesLast;
    }

    /// <summary>
    /// Where the swarm was when another player saw it and did something about it, and the angle that it was facing. To judge that deed, the master must
    /// know what the player saw.
    /// </summary>
    /// <param name="newsAge">How many seconds the news of the deed has taken to arrive here; 0 for this peer's own deeds.</param>
    public (Vector3 Place, float Facing) SeenBefore(double newsAge) =>
        // News of a swarm that this peer runs had taken as long in the other direction. All others are as late here as there.
        trail.At(swarm.IsMine() ? 2 * newsAge : newsAge);

    Vector3 Advance(Vector3 from)
    {
        stride = 0;
        if (!IsAllowed || IsStanding)
            return from;
        var goal = pace.IsDashing ? null : gatherPoint;
        // Turns towards the goal again, because others may have pushed the swarm aside.
        if (goal is { } ahead)
            Direction = ahead - from;
        stride = pace.GetSpeed() * Time.Step;
        var to = from + Direction * stride;
        if (goal is { } point && NearestOnWay(from, to, point) is var near && Vector3.Distance(near, point) < ArrivalDistance)
        {
            Arrive();
            to = near;
        }
        if (pace.HasDashJustEnded())
            StopDash();
        return bounds.KeepNearArmy(bounds.KeepInField(to));
    }

    static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 point)
    {
        var way = to - from;
        var length = way.LengthSquared();
        return length == 0 ? from : from + way * Math.Clamp(Vector3.Dot(point - from, way) / length, 0, 1);
    }

    void KeepApart()
    {
        Position = OutOfEnemies(Position, areDrawn: false);
        var obstacles = EnvironmentController.Instance?.Obstacles ?? [];
        for (var i = 0; i < obstacles.Count; i++)
        {
            // There is no direction in which to push a swarm out of an obstacle's exact centre. Move it a little, or it would stay there, out of reach.
            if (Position == obstacles[i].GetPosition())
                Position += Vector3.UnitX;
            var free = OutOf(obstacles[i].GetPosition(), obstacles[i].GetRadius(), Position);
            if (free != Position)
            {
                Position = free;
                WalkAround(obstacles[i].GetPosition());
                swarm.ParentGroup!.ReportObstacleCollision(swarm, obstacles[i]);
            }
        }
    }

    /// <summary>Pushes a place out of the enemies that stand firm.</summary>
    /// <param name="areDrawn">Whether the enemies are where they are drawn here, or where the swarm's player saw them.</param>
    Vector3 OutOfEnemies(Vector3 place, bool areDrawn)
    {
        var enemies = swarm.StayAwayFromThisSwarms;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (!StandsFirm(enemy, against: swarm))
                continue;
            var free = OutOf(areDrawn ? enemy.GetSwarmPosition() + enemy.Display.Offset : GetPlaceSeen(enemy), enemy.GetRadius(), place);
            if (free != place)
                place = bounds.KeepInField(free);
        }
        return place;
    }

    /// <summary>
    /// Whether a place is deeper inside an enemy than the swarm can get. From there it would be moved out on whichever side its owner likes, and could
    /// always be behind the enemy.
    /// </summary>
    bool IsInsideEnemy(Vector3 place)
    {
        foreach (var enemy in swarm.StayAwayFromThisSwarms)
            if (StandsFirm(enemy, against: swarm)
                && Vector3.Distance(place, GetPlaceSeen(enemy)) < swarm.GetRadius() + enemy.GetRadius() - DeepestOverlap)
                return true;
        return false;
    }

    /// <summary>Where the swarm's player saw an enemy. A copy gives way there, or it would soon be elsewhere than the swarm itself.</summary>
    Vector3 GetPlaceSeen(SwarmController enemy) =>
        // Two that both give way would drive each other on if either did so late.
        swarm.IsMine() || StandsFirm(swarm, against: enemy) ? enemy.GetSwarmPosition() : enemy.SeenBefore(newsAge).Place;

    static bool StandsFirm(SwarmController one, SwarmController against) =>
        one.BoidCount >= against.BoidCount || one.CurrentSubSwarmState == SwarmController.SubSwarmState.PowerStar;

    /// <summary>
    /// Moves the swarm along an obstacle's edge, to make up for the distance lost there. Otherwise a large swarm could be stuck there for a minute.
    /// </summary>
    void WalkAround(Vector3 obstacle)
    {
        var toObstacle = (obstacle - Position).Direction();
        if (stride == 0 || Vector3.Dot(Direction, toObstacle) <= 0)
            return;
        var aside = Vector3.Cross(toObstacle, Vector3.UnitY);
        if (Vector3.Dot(Direction, aside) < 0)
            aside = -aside;
        var lost = stride * Math.Max(0, 1 - Vector3.Dot(Direction, aside));
        var toGoal = gatherPoint is { } goal ? Vector3.Dot(goal - Position, aside) : lost;
        Position += aside * Math.Clamp(toGoal, 0, lost);
    }

    /// <summary>Pushes a place straight out of a circle, until the swarm would hardly overlap it there.</summary>
    Vector3 OutOf(Vector3 circle, float radius, Vector3 place)
    {
        var toCircle = (circle - place) with { Y = 0 };
        var overlap = swarm.GetRadius() + radius - AllowedOverlap - toCircle.Length();
        return overlap > 0 ? place - toCircle.Direction() * overlap : place;
    }
}
