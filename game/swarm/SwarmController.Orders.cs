namespace Skirmora.SwarmLogic;

// Where the swarm is told to go, and what makes it faster or slower on the way.
public sealed partial class SwarmController
{
    readonly record struct Order(Vector3 Point, bool StopsThere);

    Order? pendingOrder;
    bool moveSwarmToCenter;
    Vector3 gatherPoint;

    bool speedUp;
    float speedUpFactor;
    float speedUpTime;
    float speedUpTimeMax;

    bool isSlowedDown;
    float slowDownFactor = 1;
    double slowDownEnd;

    /// <summary>The army's factors as they are now.</summary>
    ArmyUpgradeEffect ArmyUpgrades => ParentGroup!.GetSwarmUpgrades();

    /// <summary>Walks in the direction of a point, and on beyond it.</summary>
    public void MoveToPoint(Vector3 targetPosition) => Take(new(targetPosition, StopsThere: false));

    /// <summary>Walks to a point and stops there.</summary>
    public void MoveToGroupCenter(Vector3 tapPosition) => Take(new(tapPosition with { Y = 0 }, StopsThere: true));

    void Take(Order order)
    {
        if (!CanMoveSwarm || !Object.IsActive)
            return;
        pendingOrder = order;
        ObeyPendingOrder();
    }

    /// <summary>A swarm that dashes away obeys when it has its normal speed back.</summary>
    void ObeyPendingOrder()
    {
        if (speedUp || pendingOrder is not { } order)
            return;
        pendingOrder = null;
        StopSpeedUp();
        (moveSwarmToCenter, gatherPoint) = (order.StopsThere, order.Point);
        SwarmDirection = order.Point - currentPosition;
        SwarmAtTarget = false;
        body.Center.TurnTo(SwarmDirection, boidCount);
        SetAnimationToBoids(SwarmAnimation.Move, SwarmDirection);
    }

    void Arrive()
    {
        SwarmAtTarget = true;
        moveSwarmToCenter = false;
        StopSpeedUp();
        if (ParentGroup?.GetSwarmCount() == 1)
            OnWholeSwarmGroupStopped.Raise(groupID);
        SetAnimationToBoids(SwarmAnimation.Idle, SwarmDirection);
    }

    /// <summary>Vanishes, and comes out again somewhere else.</summary>
    /// <param name="animationSpeed">Seconds that the vanishing takes, and the coming out.</param>
    /// <param name="waitingTime">Seconds before it.</param>
    public void TeleportToPoint(Vector3 targetPosition, float animationSpeed, float waitingTime)
    {
        SwarmAtTarget = true;
        SetAnimationToBoids(SwarmAnimation.Idle, SwarmDirection);
        StopSpeedUp();
        Run(Teleport(targetPosition, animationSpeed, waitingTime));
    }

    IEnumerator<Wait> Teleport(Vector3 targetPosition, float animationSpeed, float waitingTime)
    {
        yield return Wait.Seconds(waitingTime);
        SetAnimationToBoids(SwarmAnimation.TeleportStart, SwarmDirection);
        yield return Wait.Seconds(animationSpeed);
        PlaceAt(targetPosition);
        CurrentSwarmState = SwarmState.Normal;
        SetAnimationToBoids(SwarmAnimation.TeleportEnd, SwarmDirection);
        yield return Wait.Seconds(animationSpeed);
        SetAnimationToBoids(SwarmAnimation.Idle, SwarmDirection);
    }

    /// <summary>Lets the swarm dash in its direction; orders wait until that is over.</summary>
    /// <param name="speedUpDuration">Seconds; 0 for as long as a swarm of this strength dashes after a split.</param>
    public void StartSpeedUp(float speedUpDuration, float speedUpFactor)
    {
        speedUpTime = speedUpTimeMax = speedUpDuration > 0 ? speedUpDuration : GetSpeedUpTime();
        if (speedUpTime <= 0)
        {
            StopSpeedUp();
            return;
        }
        speedUp = true;
        this.speedUpFactor = speedUpFactor;
        SwarmAtTarget = false;
        CurrentSwarmState = SwarmState.Split;
        SetAnimationToBoids(SwarmAnimation.Move, SwarmDirection);
    }

    public float GetSpeedUpTime() => Balancing.Instance.SplitTime[strength] * ArmyUpgrades.SplitTime;

    float SpeedUpFactorNow()
    {
        var tuning = Balancing.Instance;
        var passed = (speedUpTimeMax - speedUpTime) / speedUpTimeMax;
        return speedUpFactor * ArmyUpgrades.SplitSpeedUp * tuning.SplitSpeedUp[strength] * tuning.SplitSpeedUpBehaviour.At(passed);
    }

    void CountDownSpeedUp()
    {
        speedUpTime -= Time.Step;
        if (speedUpTime < 0)
            StopSpeedUp();
    }

    public void StopSpeedUp()
    {
        speedUp = false;
        if (CurrentSwarmState is not (SwarmState.TerrorGoat or SwarmState.GoldenGoat))
            CurrentSwarmState = SwarmState.Normal;
        ParentGroup?.IsSplitActive = false;
    }

    /// <summary>A blow makes the swarm slow for a while.</summary>
    public void SlowDown() => SlowDown(Balancing.Instance.SlowDownFactorOnAttack, Balancing.Instance.SlowDownTimeOnAttack);

    void SlowDown(float factor, float seconds)
    {
        (isSlowedDown, slowDownFactor, slowDownEnd) = (true, factor, Time.Now + seconds);
        OnSlowDown.Raise(this, true);
    }

    bool IsSlowedDown()
    {
        if (Time.Now < slowDownEnd)
            return true;
        if (isSlowedDown)
        {
            isSlowedDown = false;
            OnSlowDown.Raise(this, false);
        }
        return false;
    }
}
