namespace Skirmora.ConquerObjects;

/// <summary>Something on the map that an army wins by standing there long enough.</summary>
/// <remarks>
/// Every peer tracks which swarms are here. Only the master decides who is conquering, and when a conquest or a cool-down ends. After a conquest,
/// each peer gives the conqueror the prize once.
/// </remarks>
public abstract class ConquerObject : Component, IMarked, IStep, IContactBegin, IContactEnd
{
    public enum Type
    {
        Unknown,
        MercenaryCamp,
        RuneStone,
        Treasure,
        PowerUp,
        TreasureSkill,
    }

    /// <summary>
    /// A swarm within this distance may be conquering the object. The limit is generous, because each peer sees swarms in slightly different places.
    /// </summary>
    const float Nearby = 30;

    /// <summary>Raised on every peer when an army arrives at something to win, with the army's id, the kind of prize, and its place.</summary>
    public static Signal<int, Type, Vector3> OnConquerAreaEntered { get; } = new();

    /// <summary>Raised on every peer after a conquest, with the conqueror's id, and the kind, place and id of what was conquered.</summary>
    public static Signal<int, Type, Vector3, int> OnObjectSuccessfulConquered { get; } = new();

    /// <summary>
    /// The shared-clock timestamp of the last conquest that counted here; null if another one is possible at once. The time when this peer heard of it
    /// doesn't matter, because that may have been long afterwards.
    /// </summary>
    int? wonAt;

    /// <summary>Whether this peer joined or was cut off during the conquest, and therefore may not know where the conqueror is.</summary>
    bool hasMissedBeginning;

    /// <summary>
    /// Whether the conqueror was seen here during the conquest. That is enough, because by the end, the army may have leapt away, or its owner may
    /// have lost the connection.
    /// </summary>
    bool wasNear;

    /// <summary>The shared-clock timestamp at which this peer joined a round that had already begun; null if it was there from the start.</summary>
    int? cameAt;

    public abstract Type ObjectType { get; }

    /// <summary>How long a conquest takes, in seconds.</summary>
    public abstract float TimeToConquer { get; }

    /// <summary>How many seconds after a conquest it can be conquered again.</summary>
    public abstract float TimeCoolDown { get; }

    public ConquerState ConquerState { get; private set; }

    public virtual int Worth => 0;

    /// <summary>The shared-clock timestamp at which the current state began.</summary>
    protected int LastTime { get; private set; }

    /// <summary>The army that is conquering it or, during the cool-down, the one that has conquered it; 0 for none.</summary>
    public int CurrentOwner { get; private set; }

    /// <summary>The swarms that are here, in order of arrival.</summary>
    public List<SwarmController> CurrentSwarms { get; } = [];

    /// <summary>Swarms that can't win anything until they leave and return, because they stayed after a conquest or came as the golden goat.</summary>
    readonly List<SwarmController> idle = [];

    protected SharedObject Shared { get; private set; } = null!;

    MastersWord word = null!;

    /// <summary>Its id, which is the same on every peer.</summary>
    public int NetworkId => Shared.Id;

    protected static bool IsMaster => Multiplayer.Client.Room.IsMaster;

    /// <summary>Whether the local player's own army has conquered it.</summary>
    protected bool IsOwnersPeer => CurrentOwner == Multiplayer.Client.LocalPlayer.Actor;

    bool IsClosedToGoat => Conquest.Of(ObjectType).IsClosedToGoat;

    /// <summary>Seconds since the current state began.</summary>
    public float SecondsInState => Stamps.Between(LastTime, Multiplayer.Client.Stamp) / 1000f;

    /// <summary>How much of the conquest is done, from 0 to 1.</summary>
    public float Progress => ConquerState == ConquerState.Conquering && !IsHeldBack() ? Math.Clamp(SecondsInState / TimeToConquer, 0, 1) : 0;

    float IMarked.TimeLeft => GetTimeLeftInCooldown();

    public int GetCurrentOwnerId() => CurrentOwner;

    public float GetTimeLeftInCooldown() => ConquerState == ConquerState.Open ? 0 : TimeCoolDown - SecondsInState;

    /// <summary>The swarm with the most soldiers; among equals, the first to arrive.</summary>
    public SwarmController? GetBiggestSwarmInCaptureArea()
    {
        SwarmController? biggest = null;
        foreach (var swarm in CurrentSwarms)
            if (biggest == null || swarm.BoidCount > biggest.BoidCount)
                biggest = swarm;
        return biggest;
    }

    /// <summary>The swarm with the highest level; null if all are at level 0.</summary>
    public SwarmController? GetBiggestSwarmInZone()
    {
        SwarmController? strongest = null;
        foreach (var swarm in CurrentSwarms)
            if (swarm.GetSwarmStrength() > (strongest?.GetSwarmStrength() ?? 0))
                strongest = swarm;
        return strongest;
    }

    protected override void Created()
    {
        Shared = Object.Get<NetworkView>()!.Shared;
        cameAt = TimeController.HasRoundBegun ? Multiplayer.Client.Stamp : null;
        Shared.Receive<byte, int, int>("ReceiveStateUpdate", From.Master, ReceiveStateUpdate);
        word = new(this, Shared, "Conquest", SendStateUpdate);
        Hear(Multiplayer.OnMasterChanged, CheckConquer);
        Hear(Multiplayer.OnCaughtUp, HandleOnCaughtUp);
    }

    protected override void Activated() => BattlefieldInfo.Instance?.Prizes.Add(this);

    protected override void Deactivated() => BattlefieldInfo.Instance?.Prizes.Remove(this);

    /// <summary>
    /// Allows another conquest at once. This peer may have seen the last one while it was losing its connection, and the others may not have counted it.
    /// </summary>
    void HandleOnCaughtUp()
    {
        ForgetConquest();
        CheckConquer();
    }

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is not { CurrentSwarmController: var swarm })
            return;
        if (swarm.IsGoldenGoat && IsClosedToGoat)
        {
            idle.Add(swarm);
            return;
        }
        if (!CurrentSwarms.Contains(swarm))
            CurrentSwarms.Add(swarm);
        if (ConquerState != ConquerState.CoolDown)
            OnConquerAreaEntered.Raise(swarm.GetGroupId(), ObjectType, Object.Position);
        if (ConquerState == ConquerState.Open || swarm.GetGroupId() != CurrentOwner)
            CheckConquer();
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is not { CurrentSwarmController: var swarm } || idle.Remove(swarm))
            return;
        if (CurrentSwarms.Remove(swarm) && swarm.GetGroupId() == CurrentOwner)
            CheckConquer();
    }

    /// <summary>Whether a swarm of the army is here, but can't win anything.</summary>
    public bool IsTouchedInVainBy(SwarmGroupController army)
    {
        foreach (var swarm in idle)
            if (swarm.ParentGroup == army)
                return true;
        return false;
    }

    /// <summary>
    /// On the master: makes the army with the largest swarm the conqueror, or nobody if all have left. Does nothing while this peer is cut off,
    /// because another peer may have become master.
    /// </summary>
    void CheckConquer()
    {
        if (!IsMaster || ConquerState == ConquerState.CoolDown || Multiplayer.Client.Room.IsBehind)
            return;
        var army = GetBiggestSwarmInCaptureArea()?.GetGroupId() ?? 0;
        if (army == 0 && ConquerState == ConquerState.Conquering)
            SetState(ConquerState.Open, 0);
        else if (army != 0 && (ConquerState == ConquerState.Open || army != CurrentOwner))
            SetState(ConquerState.Conquering, army);
    }

    void IStep.Step()
    {
        // The master does nothing while it is cut off, because another peer may have become master and decide differently.
        if (ConquerState == ConquerState.Open || !IsMaster || Multiplayer.Client.Room.IsBehind || (LastTime == 0 && WaitsForCall))
            return;
        if (LastTime == 0)
            SetState(ConquerState, CurrentOwner);
        if (ConquerState == ConquerState.Conquering && SecondsInState >= TimeToConquer && !IsHeldBack())
        {
            if (FindConqueror() != null)
                SetState(ConquerState.CoolDown, CurrentOwner);
            // The conqueror left while this peer was cut off and couldn't decide anything.
            else
                CheckConquer();
        }
        else if (ConquerState == ConquerState.CoolDown && SecondsInState >= TimeCoolDown)
            EndCoolDown();
    }

    /// <summary>Whether the conquest is paused, because the conqueror has become the golden goat.</summary>
    bool IsHeldBack() => IsClosedToGoat && SwarmsController.Instance?.GetSwarmGroupByID(CurrentOwner) is { IsGoldenGoat: true };

    /// <summary>Makes the prize available again. Master only.</summary>
    protected virtual void EndCoolDown()
    {
        SetState(ConquerState.Open, 0);
        CheckConquer();
    }

    /// <summary>Starts a new state on every peer. Master only.</summary>
    protected void SetState(ConquerState state, int owner) => SendStateUpdate(state, Multiplayer.Client.Stamp, owner);

    /// <summary>Sends the current state. Nothing changes for peers that already know it.</summary>
    void SendStateUpdate() => SendStateUpdate(ConquerState, LastTime, CurrentOwner);

    protected virtual void SendStateUpdate(ConquerState state, int time, int owner) =>
        Shared.Call("ReceiveStateUpdate", To.All, (byte)state, time, owner);

    protected void ReceiveStateUpdate(byte state, int time, int owner)
    {
        if (state > (byte)ConquerState.CoolDown)
            return;
        var (last, next, start) = (ConquerState, (ConquerState)state, CutTime(time, (ConquerState)state));
        var wasGoingOn = last == ConquerState.Conquering && owner == CurrentOwner || last == ConquerState.Open && MayHaveBegunBefore(start);
        var isWon = wasGoingOn && next == ConquerState.CoolDown && IsEarned(owner, start);
        // Whether this is the first update from the master since this peer joined or was cut off.
        var wasUntold = word.Take();
        hasMissedBeginning = next == ConquerState.Conquering
            && (wasUntold || Multiplayer.IsCatchingUp || cameAt is { } beginning && Stamps.Between(beginning, start) < 0 || hasMissedBeginning && owner == CurrentOwner);
        wasNear = next == ConquerState.Conquering && (IsNear(owner) || wasNear && owner == CurrentOwner);
        (ConquerState, LastTime, CurrentOwner) = (next, start, owner);
        if (isWon)
            FinishConquer();
        if (next == ConquerState.CoolDown && last != next)
        {
            idle.AddRange(CurrentSwarms);
            CurrentSwarms.Clear();
        }
        ShowState();
    }

    /// <summary>
    /// Whether the conquest that ended at this time may have begun before this peer joined. If so, the peer was never told that it began.
    /// </summary>
    bool MayHaveBegunBefore(int end) =>
        LastTime == 0 && cameAt is { } beginning && Stamps.Between(beginning, end) / 1000f is > 0 and var seconds && seconds < TimeToConquer + Multiplayer.Tolerance;

    /// <summary>Limits the time, so that nobody can make a state last for ever by claiming that it began in the future.</summary>
    int CutTime(int time, ConquerState state)
    {
        var now = Stamps.At(Multiplayer.Client.Room.ToldAt);
        var longest = state switch
        {
            ConquerState.Open => float.PositiveInfinity,
            ConquerState.Conquering => TimeToConquer,
            _ => TimeCoolDown,
        };
        var age = Stamps.Between(time, now) / 1000f;
        return age < -Multiplayer.Tolerance ? now : age > longest + Multiplayer.Tolerance ? now - (int)(longest * 1000) : time;
    }

    /// <summary>
    /// Whether the army can really have won the prize. This stops a cheating master from giving it to an army that was never here. A peer that was
    /// cut off can't check this, and trusts the master.
    /// </summary>
    bool IsEarned(int owner, int end)
    {
        if (wonAt is { } last && Stamps.Between(last, end) / 1000f < TimeCoolDown + TimeToConquer - Multiplayer.Tolerance)
            return false;
        if (SwarmsController.Instance?.GetSwarmGroupByID(owner) == null)
            return false;
        if (Multiplayer.IsCatchingUp || hasMissedBeginning || LastTime == 0)
            return true;
        if (Stamps.Between(LastTime, end) / 1000f < TimeToConquer - Multiplayer.Tolerance)
            return false;
        return wasNear || IsNear(owner);
    }

    /// <summary>Whether one of the army's swarms is near, or may be.</summary>
    bool IsNear(int armyId)
    {
        if (SwarmsController.Instance?.GetSwarmGroupByID(armyId) is not { } army)
            return false;
        foreach (var swarm in army.GetSwarms())
            if (swarm.IsLost || Vector3.Distance(swarm.GetSwarmPosition(), Object.Position) < Nearby + swarm.GetRadius())
                return true;
        return false;
    }

    /// <summary>Allows another conquest at once. Called on every peer when a cool-down is cut short.</summary>
    protected void ForgetConquest() => wonAt = null;

    /// <summary>Whether it stays hidden until <see cref="VanishingObject.Appear"/> is called, instead of appearing after a first cool-down.</summary>
    protected virtual bool WaitsForCall => false;

    /// <summary>
    /// Puts this object in cool-down at the start of the battle, so that it can't be conquered yet. The master decides when that cool-down began.
    /// </summary>
    protected void BeginInCoolDown() => ConquerState = ConquerState.CoolDown;

    /// <summary>The conqueror's first swarm here.</summary>
    SwarmController? FindConqueror()
    {
        foreach (var swarm in CurrentSwarms)
            if (swarm.GetGroupId() == CurrentOwner)
                return swarm;
        return null;
    }

    /// <summary>The conqueror's first swarm here or, if this peer has already seen it leave, the conqueror's nearest swarm.</summary>
    protected SwarmController? FindSwarmOfOwner()
    {
        if (FindConqueror() is { } here)
            return here;
        var (nearest, distance) = (default(SwarmController), float.PositiveInfinity);
        foreach (var swarm in SwarmsController.Instance?.GetSwarmGroupByID(CurrentOwner)?.GetSwarms() ?? [])
            if (Vector3.DistanceSquared(swarm.GetSwarmPosition(), Object.Position) is var way && way < distance)
                (nearest, distance) = (swarm, way);
        return nearest;
    }

    /// <summary>Called on every peer, once for each conquest.</summary>
    void FinishConquer()
    {
        wonAt = LastTime;
        OnObjectSuccessfulConquered.Raise(CurrentOwner, ObjectType, Object.Position, NetworkId);
        UseObjectEffect();
    }

    /// <summary>Gives the conqueror the prize, if there is one. Called on every peer, once for each conquest.</summary>
    protected virtual void UseObjectEffect()
    {
    }

    /// <summary>Updates the object's look and its collision area to match the state.</summary>
    protected abstract void ShowState();
}
