namespace Skirmora.SwarmLogic;

/// <summary>
/// A blob of soldiers that walks, splits, merges and fights as one body. Its soldier count says how strong it is, and with that how wide,
/// how fast and how many soldiers are drawn. Every peer holds a copy and moves it by the same rules.
/// </summary>
/// <remarks>An army has four of them and lets those rest that it doesn't need.</remarks>
public sealed partial class SwarmController(SwarmBody body) : Component, IStep
{
    SharedObject shared = null!;
    int swarmID;
    int groupID;
    bool isControlSwarm;
    SubSwarmState currentSubSwarmState;

    /// <summary>The army; none until it has taken the swarm in.</summary>
    public SwarmGroupController? ParentGroup { get; private set; }

    /// <summary>The army's hero walks in this swarm.</summary>
    public bool HasHero
    {
        get;
        set
        {
            field = value;
            ShowHero();
        }
    }

    /// <summary>The middle of the circle under the swarm, as it is drawn.</summary>
    public Vector3 MarkerPosition => body.Bottom.Object.Position;

    /// <summary>The number of the swarm's shared object.</summary>
    public int GetSwarmId() => swarmID;

    /// <summary>The id of the army.</summary>
    public int GetGroupId() => groupID;

    public Vector3 GetSwarmPosition() => currentPosition;
    public Vector3 GetSwarmDirection() => SwarmDirection;

    /// <summary>The radius that belongs to the swarm's strength.</summary>
    public float GetRadius() => Balancing.Instance.SwarmRadius[strength];

    /// <summary>A player leads the army, not a bot.</summary>
    public bool IsPlayerSwarm() => isControlSwarm;

    /// <summary>This peer runs the swarm.</summary>
    public bool IsMine() => shared.IsMine;

    /// <summary>The player at this machine leads the army.</summary>
    public bool IsOwnPlayerSwarm => isControlSwarm && shared.IsMine;

    /// <summary>On the battlefield.</summary>
    public bool IsAlive() => ParentGroup?.IsAlive() == true && Object.IsActive;

    public bool IsGoldenGoat => ParentGroup?.IsGoldenGoat == true;

    public SwarmState CurrentSwarmState { get; set; }

    public SubSwarmState CurrentSubSwarmState
    {
        get => currentSubSwarmState;
        set
        {
            var old = currentSubSwarmState;
            if (value == old)
                return;
            currentSubSwarmState = value;
            if (old == SubSwarmState.Invincible || value == SubSwarmState.Invincible)
                OnInvincibleSwarm.Raise(this, value == SubSwarmState.Invincible);
            if (old == SubSwarmState.PowerStar || value == SubSwarmState.PowerStar)
                OnPowerStarSwarm.Raise(this, value == SubSwarmState.PowerStar);
            body.Bottom.SetSubSwarmState(value);
        }
    }

    /// <summary>The round is over: the swarm stands, without its labels.</summary>
    public void SetSwarmToRoundFinished()
    {
        HideSwarmUI(true);
        CanMoveSwarm = false;
    }

    /// <summary>Asks the army to take the swarm off the battlefield.</summary>
    public void StopAndDeactivateSwarm(bool isSwarmMerge, HitByType hitByType) =>
        ParentGroup?.DeactivateSwarm(this, isSwarmMerge, hitByType, false);
}
