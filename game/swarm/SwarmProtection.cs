namespace Skirmora.SwarmLogic;

/// <summary>Protects a swarm, with shields that absorb one hit each, and with states that last some seconds.</summary>
public sealed class SwarmProtection(SwarmController swarm)
{
    /// <summary>How long each protection still lasts, in seconds.</summary>
    float invincibleTimeLeft, shieldTimeLeft, powerStarTimeLeft;

    /// <summary>The number of shields from the shield skill. Each absorbs one whole hit.</summary>
    public int ShieldCount
    {
        get;
        set
        {
            field = value;
            SwarmController.OnSwarmShieldCountChanged.Raise(swarm.GetGroupId(), value);
        }
    }

    public SubSwarmState State
    {
        get;
        set
        {
            var old = field;
            if (value == old)
                return;
            field = value;
            if (old == SubSwarmState.Invincible || value == SubSwarmState.Invincible)
                SwarmController.OnInvincibleSwarm.Raise(swarm, value == SubSwarmState.Invincible);
            if (old == SubSwarmState.PowerStar || value == SubSwarmState.PowerStar)
                SwarmController.OnPowerStarSwarm.Raise(swarm, value == SubSwarmState.PowerStar);
            swarm.Display.ShowState(value);
        }
    }

    /// <summary>Whether the hero's shield protects the swarm. With two stars or more, the shield also strikes back.</summary>
    public bool IsShielded => shieldTimeLeft > 0;

    public float ShieldTimeLeft => shieldTimeLeft;
    public float StarTimeLeft => powerStarTimeLeft;

    public void Reset()
    {
        (invincibleTimeLeft, shieldTimeLeft, powerStarTimeLeft) = (0, 0, 0);
        State = SubSwarmState.Normal;
    }

    public void RemoveShield()
    {
        ShieldCount--;
        swarm.ParentGroup?.UpdateGroup(RequestType.Update, true);
    }

    /// <summary>Whether the swarm is invincible for longer than this.</summary>
    bool IsSafeFor(float seconds) => State == SubSwarmState.Invincible && invincibleTimeLeft > seconds;

    /// <summary>Makes the swarm invincible for this many seconds, unless it already is for longer.</summary>
    public void MakeInvincible(float seconds)
    {
        if (seconds <= 0 || IsSafeFor(seconds))
            return;
        State = SubSwarmState.Invincible;
        invincibleTimeLeft = seconds;
    }

    /// <summary>Gives the swarm its hero's shield. An active power star is better, and stays active.</summary>
    public void Shield(float seconds)
    {
        if (State == SubSwarmState.PowerStar)
            invincibleTimeLeft = seconds;
        else
            MakeInvincible(seconds);
        shieldTimeLeft = seconds;
    }

    /// <summary>After a split, gives the new swarm the hero's shield too, if the old one has it.</summary>
    public void ShareShieldOf(SwarmProtection parent)
    {
        if (parent.IsShielded)
            Shield(parent.shieldTimeLeft);
    }

    /// <summary>Gives the swarm a power star: it wins every fight, and no attack can harm it.</summary>
    public void ShineFor(float seconds)
    {
        powerStarTimeLeft = seconds;
        if (seconds <= 0)
            return;
        (invincibleTimeLeft, shieldTimeLeft) = (0, 0);
        State = SubSwarmState.PowerStar;
    }

    /// <summary>
    /// Starts the countdown of a state that the master has sent without its duration, because this peer must end the state if it becomes master.
    /// </summary>
    public void LetEnd()
    {
        if (State == SubSwarmState.Invincible && invincibleTimeLeft <= 0)
            MakeInvincible(swarm.ParentGroup!.GetInvincibleTimeForRespawn());
        if (State == SubSwarmState.PowerStar && powerStarTimeLeft <= 0)
            ShineFor(Balancing.Instance.PowerUpStarDuration);
    }

    /// <summary>Counts down all protections by one physics step.</summary>
    public void Step()
    {
        var (isSafeNoMore, shinesNoMore) = (HasJustEnded(ref invincibleTimeLeft), HasJustEnded(ref powerStarTimeLeft));
        HasJustEnded(ref shieldTimeLeft);
        if (isSafeNoMore || shinesNoMore)
            ReturnToNormal();
    }

    static bool HasJustEnded(ref float timeLeft)
    {
        if (timeLeft <= 0)
            return false;
        timeLeft -= Time.Step;
        return timeLeft <= 0;
    }

    /// <summary>Returns the swarm to its normal state, unless another protection is still active.</summary>
    void ReturnToNormal()
    {
        if (swarm.CurrentSwarmState == SwarmController.SwarmState.GoldenGoat)
            return;
        State = invincibleTimeLeft > 0 ? SubSwarmState.Invincible : powerStarTimeLeft > 0 ? SubSwarmState.PowerStar : SubSwarmState.Normal;
        swarm.ParentGroup?.UpdateGroup(RequestType.Update, true);
    }
}
