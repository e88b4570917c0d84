namespace Skirmora.SwarmLogic;

/// <summary>What keeps blows from a swarm: shields, each for one blow, and states that last for some seconds.</summary>
public sealed class SwarmProtection(SwarmController swarm)
{
    /// <summary>Seconds.</summary>
    float invincibleTimeLeft, shieldTimeLeft, powerStarTimeLeft;

    /// <summary>Charges of the shield skill: each takes one whole blow.</summary>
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

    /// <summary>The swarm is invincible by its hero's protective shield.</summary>
    public bool StrikesBack => shieldTimeLeft > 0;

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

    /// <summary>Nothing can harm the swarm for longer than that.</summary>
    bool IsSafeFor(float seconds) => State == SubSwarmState.Invincible && invincibleTimeLeft > seconds;

    /// <summary>Never takes a longer protection away.</summary>
    public void MakeInvincible(float seconds)
    {
        if (seconds <= 0 || IsSafeFor(seconds))
            return;
        State = SubSwarmState.Invincible;
        invincibleTimeLeft = seconds;
    }

    /// <summary>A hero's shield. A swarm that shines goes on shining, which is better.</summary>
    public void Shield(float seconds)
    {
        if (State == SubSwarmState.PowerStar)
            invincibleTimeLeft = seconds;
        else
            MakeInvincible(seconds);
        shieldTimeLeft = seconds;
    }

    /// <summary>A half that splits off is as safe by the hero's shield as the other one.</summary>
    public void ShareShieldOf(SwarmProtection parent)
    {
        if (parent.StrikesBack)
            Shield(parent.shieldTimeLeft);
    }

    /// <summary>The swarm shines: it wins every fight, and nothing else can harm it either.</summary>
    public void ShineFor(float seconds)
    {
        powerStarTimeLeft = seconds;
        if (seconds <= 0)
            return;
        (invincibleTimeLeft, shieldTimeLeft) = (0, 0);
        State = SubSwarmState.PowerStar;
    }

    /// <summary>The master has told the state, but not how long it lasts: that this peer may have to know one day.</summary>
    public void LetEnd()
    {
        if (State == SubSwarmState.Invincible && invincibleTimeLeft <= 0)
            MakeInvincible(swarm.ParentGroup!.GetInvincibleTimeForRespawn());
        if (State == SubSwarmState.PowerStar && powerStarTimeLeft <= 0)
            ShineFor(Balancing.Instance.PowerUpStarDuration);
    }

    /// <summary>Lets a physics step pass.</summary>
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

    /// <summary>One state has ended, the other may last on.</summary>
    void ReturnToNormal()
    {
        if (swarm.CurrentSwarmState == SwarmController.SwarmState.GoldenGoat)
            return;
        State = invincibleTimeLeft > 0 ? SubSwarmState.Invincible : powerStarTimeLeft > 0 ? SubSwarmState.PowerStar : SubSwarmState.Normal;
        swarm.ParentGroup?.UpdateGroup(RequestType.Update, true);
    }
}
