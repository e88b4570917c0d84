namespace Skirmora.SwarmLogic;

/// <summary>Protects a swarm from blows: with shields, each for one blow, and with states that last some seconds.</summary>
public sealed class SwarmProtection(SwarmController swarm)
{
    /// <summary>In seconds.</summary>
    float invincibleTimeLeft, shieldTimeLeft, powerStarTimeLeft;

    /// <summary>The number of shields from the shield skill. Each absorbs one whole blow.</summary>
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

    /// <summary>Whether its hero's protective shield makes the swarm invincible.</summary>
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

    /// <summary>Whether nothing can harm the swarm for longer than this.</summary>
    bool IsSafeFor(float seconds) => State == SubSwarmState.Invincible && invincibleTimeLeft > seconds;

    /// <summary>Never shortens a longer protection.</summary>
    public void MakeInvincible(float seconds)
    {
        if (seconds <= 0 || IsSafeFor(seconds))
            return;
        State = SubSwarmState.Invincible;
        invincibleTimeLeft = seconds;
    }

    /// <summary>Gives the swarm a hero's shield. If it is already shining, it keeps shining, which is better.</summary>
    public void Shield(float seconds)
    {
        if (State == SubSwarmState.PowerStar)
            invincibleTimeLeft = seconds;
        else
            MakeInvincible(seconds);
        shieldTimeLeft = seconds;
    }

    /// <summary>The hero's shield protects a half that splits off as well as the other half.</summary>
    public void ShareShieldOf(SwarmProtection parent)
    {
        if (parent.StrikesBack)
            Shield(parent.shieldTimeLeft);
    }

    /// <summary>Makes the swarm shine: it wins every fight, and nothing else can harm it either.</summary>
    public void ShineFor(float seconds)
    {
        powerStarTimeLeft = seconds;
        if (seconds <= 0)
            return;
        (invincibleTimeLeft, shieldTimeLeft) = (0, 0);
        State = SubSwarmState.PowerStar;
    }

    /// <summary>The master has sent the state, but not how long it lasts, which this peer needs to know if it becomes master.</summary>
    public void LetEnd()
    {
        if (State == SubSwarmState.Invincible && invincibleTimeLeft <= 0)
            MakeInvincible(swarm.ParentGroup!.GetInvincibleTimeForRespawn());
        if (State == SubSwarmState.PowerStar && powerStarTimeLeft <= 0)
            ShineFor(Balancing.Instance.PowerUpStarDuration);
    }

    /// <summary>Counts everything down by one physics step.</summary>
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

    /// <summary>One state has ended, but the other may continue.</summary>
    void ReturnToNormal()
    {
        if (swarm.CurrentSwarmState == SwarmController.SwarmState.GoldenGoat)
            return;
        State = invincibleTimeLeft > 0 ? SubSwarmState.Invincible : powerStarTimeLeft > 0 ? SubSwarmState.PowerStar : SubSwarmState.Normal;
        swarm.ParentGroup?.UpdateGroup(RequestType.Update, true);
    }
}
