namespace Skirmora.SwarmLogic;

/// <summary>How fast a swarm walks: its strength says it, and dashes, power stars, blows, trees and aiming change it.</summary>
public sealed class SwarmPace(SwarmController swarm, SwarmCover cover)
{
    /// <summary>Units a second for one point of the tuning record's speeds.</summary>
    const float UnitsPerPoint = 0.25f;

    /// <summary>The speed of a swarm that dashes, in points, whatever its strength.</summary>
    const float DashSpeed = 50;

    float dashFactor;

    /// <summary>Seconds.</summary>
    float dashTime, dashTimeLeft;

    bool isSlowedDown;
    float slowDownFactor = 1;
    double slowDownEnd;

    public bool IsDashing { get; private set; }

    /// <summary>The army's factors as they are now.</summary>
    ArmyUpgradeEffect ArmyUpgrades => swarm.ParentGroup!.GetSwarmUpgrades();

    public void Reset() => (IsDashing, slowDownEnd) = (false, 0);

    /// <summary>Units a second.</summary>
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

    /// <summary>Units a second that a swarm of this strength makes at most, unless it dashes faster now.</summary>
    public float GetFastest() =>
        Math.Max(GetSpeed(), Balancing.Instance.SwarmSpeedDependingOnSwarmStrength[swarm.GetSwarmStrength()] * UnitsPerPoint);

    /// <summary>Seconds for which a swarm of this strength dashes after a split.</summary>
    public float GetDashTime() => Balancing.Instance.SplitTime[swarm.GetSwarmStrength()] * ArmyUpgrades.SplitTime;

    public void Dash(float seconds, float factor) => (IsDashing, dashTime, dashTimeLeft, dashFactor) = (true, seconds, seconds, factor);

    public void StopDash() => IsDashing = false;

    float GetDashFactor()
    {
        var tuning = Balancing.Instance;
        var passed = (dashTime - dashTimeLeft) / dashTime;
        return dashFactor * ArmyUpgrades.SplitSpeedUp * tuning.SplitSpeedUp[swarm.GetSwarmStrength()] * tuning.SplitSpeedUpBehaviour.At(passed);
    }

    /// <summary>Lets a step of a dash pass.</summary>
    public bool HasDashJustEnded()
    {
        if (!IsDashing)
            return false;
        dashTimeLeft -= Time.Step;
        return dashTimeLeft < 0;
    }

    /// <summary>Makes the swarm slow for a while.</summary>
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
