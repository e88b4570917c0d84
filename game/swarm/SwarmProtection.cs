using RequestType = Skirmora.NetworkSwarmGroup.RequestType;
using SubSwarmState = Skirmora.SwarmLogic.SwarmController.SubSwarmState;

namespace Skirmora.SwarmLogic;

/// <summary>What keeps blows from a swarm: shields, each for one blow, and states that last for some seconds.</summary>
public sealed class SwarmProtection(SwarmController swarm)
{
    /// <summary>Seconds.</summary>
    float invincibleTimeLeft, powerStarTimeLeft;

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
    public bool StrikesBack { get; private set; }

    public void Reset()
    {
        (invincibleTimeLeft, powerStarTimeLeft, StrikesBack) = (0, 0, false);
        State = SubSwarmState.Normal;
    }

    public void RemoveShield()
    {
        ShieldCount--;
        swarm.ParentGroup?.UpdateGroup(RequestType.Update, true);
    }

    public void MakeInvincible(float seconds, bool strikesBack = false)
    {
        if (seconds <= 0)
            return;
        State = SubSwarmState.Invincible;
        invincibleTimeLeft = seconds;
        StrikesBack |= strikesBack;
    }

    /// <summary>The swarm shines: it wins every fight, and nothing else can harm it either.</summary>
    public void ShineFor(float seconds)
    {
        powerStarTimeLeft = seconds;
        if (seconds <= 0)
            return;
        (invincibleTimeLeft, StrikesBack) = (0, false);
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
        if (isSafeNoMore)
            StrikesBack = false;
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
