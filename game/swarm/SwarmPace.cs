namespace Skirmora.SwarmLogic;

/// <summary>Calculates a swarm's speed, which depends on its strength, and on dashes, power stars, hits, trees and aiming.</summary>
public sealed class SwarmPace(SwarmController swarm, SwarmCover cover)
{
    /// <summary>Units per second for each point of speed in the tuning record.</summary>
    const float UnitsPerPoint = 0.25f;

    /// <summary>The base speed of a dash, in points.</summary>
    const float DashSpeed = 50;

    float dashFactor;

    /// <summary>The length of the dash and the time left, in seconds.</summary>
    float dashTime, dashTimeLeft;

    bool isSlowedDown;
    float slowDownFactor = 1;
    double slowDownEnd;

    public bool IsDashing { get; private set; }

    ArmyUpgradeEffect ArmyUpgrades => swarm.ParentGroup!.GetSwarmUpgrades();

    public void Reset() => (IsDashing, slowDownEnd) = (false, 0);

    /// <summary>The current speed, in units per second.</summary>
    public float GetSpeed()
    {
        var (tuning, strength) = (Balancing.Instance, swarm.GetSwarmStrength());
        float speed = IsDashing ? DashSpeed * GetDashFactor() : tuning.SwarmSpeedDependingOnSwarmStrength[strength];
        if (IsSlowedDown())
            speed /= slowDownFactor;
        if (swarm.CurrentSwarmState == SwarmState.RangeAttack)
            speed /= tuning.RangeAttackSlowDown * ArmyUpgrades.RangeAttackSpeed;
        if (cover.TreeCount > tuning.TreeCountForSpeedDecreaseSwarmStrength[strength])
            speed *= tuning.ForestSpeedDecrease[strength];
        if (swarm.CurrentSubSwarmState == SwarmController.SubSwarmState.PowerStar)
            speed *= tuning.PowerUpStarSpeedUpFactor;
        return speed * UnitsPerPoint * swarm.SwarmUpgrades.Speed / 100;
    }

    /// <summary>The current speed or the normal speed for the swarm's strength, whichever is higher, in units per second.</summary>
    public float GetFastest() =>
        Math.Max(GetSpeed(), Balancing.Instance.SwarmSpeedDependingOnSwarmStrength[swarm.GetSwarmStrength()] * UnitsPerPoint);

    /// <summary>How many seconds the swarm dashes after a split.</summary>
    public float GetDashTime() => Balancing.Instance.SplitTime[swarm.GetSwarmStrength()] * ArmyUpgrades.SplitTime;

    public void Dash(float seconds, float factor) => (IsDashing, dashTime, dashTimeLeft, dashFactor) = (true, seconds, seconds, factor);

    public void StopDash() => IsDashing = false;

    float GetDashFactor()
    {
        var tuning = Balancing.Instance;
        var passed = (dashTime - dashTimeLeft) / dashTime;
        return dashFactor * ArmyUpgrades.SplitSpeedUp * tuning.SplitSpeedUp[swarm.GetSwarmStrength()] * tuning.SplitSpeedUpBehaviour.At(passed);
    }

    /// <summary>Counts down the dash by one physics step. Returns whether it has just ended.</summary>
    public bool HasDashJustEnded()
    {
        if (!IsDashing)
            return false;
        dashTimeLeft -= Time.Step;
        return dashTimeLeft < 0;
    }

    /// <summary>Slows the swarm down for a while.</summary>
    public void SlowDown(float factor, float seconds)
    {
        (isSlowedDown, slowDownFactor, slowDownEnd) = (true, factor, Time.Now + seconds);
        SwarmController.OnSlowDown.Raise(swarm, true);
    }

    bool IsSlowedDown()
    {
        if (Time.Now < slowDownEnd)
            return true;
        if (isSlowedDown)
        {
            isSlowedDown = false;
            SwarmController.OnSlowDown.Raise(swarm, false);
        }
        return false;
    }
}
