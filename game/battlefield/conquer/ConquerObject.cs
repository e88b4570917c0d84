namespace Skirmora.ConquerObjects;

/// <summary>Something on the map that an army wins by standing there long enough.</summary>
/// <remarks>
/// Every peer knows which swarms are there. Only the master decides who conquers, when that is done and when it starts over; on its word each
/// peer gives the conqueror the prize, once.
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

    /// <summary>How far from here another peer may see a conquering swarm.</summary>
    const float Nearby = 30;

    /// <summary>Raised on every peer when an army arrives at something to win, with the army's id, the kind of prize, and its place.</summary>
    public static Signal<int, Type, Vector3> OnConquerAreaEntered { get; } = new();

    /// <summary>Raised on every peer with the conqueror's id, what was conquered, its place and its number in the room.</summary>
    public static Signal<int, Type, Vector3, int> OnObjectSuccessfulConquered { get; } = new();

    /// <summary>In <see cref="Time.Real"/>. Until then nobody can have conquered it again.</summary>
    double nextConquest;

    /// <summary>Whether the conquest had begun when this peer joined, or was cut off: it may not know yet where that army is.</summary>
    bool hasMissedBeginning;

    /// <summary>
    /// Whether the conqueror was seen here during the conquest. By the end the army may have leapt away, or its owner may have been silent.
    /// </summary>
    bool wasNear;

    /// <summary>The stamp at which this peer joined a round that had already begun; null if it has seen all of it.</summary>
    int? cameAt;

    public abstract Type ObjectType { get; }

    /// <summary>How long a conquest takes, in seconds.</summary>
    public abstract float TimeToConquer { get; }

    /// <inheritdoc cref="TimeToConquer"/>
    public abstract float TimeCoolDown { get; }

    public ConquerState ConquerState { get; private set; }

    public virtual int Worth => 0;

    /// <summary>The stamp at which the state began.</summary>
    protected int LastTime { get; private set; }

    /// <summary>The army that is conquering it, or was the last to; 0 for none.</summary>
    public int CurrentOwner { get; private set; }

    /// <summary>The swarms that are here, in order of arrival.</summary>
    public List<SwarmController> CurrentSwarms { get; } = [];

    /// <summary>Swarms that are here in vain: those that stay after a conquest, or came as the golden goat, have to leave and return.</summary>
    readonly List<SwarmController> idle = [];

    protected SharedObject Shared { get; private set; } = null!;

    MastersWord word = null!;

    /// <summary>Its number in the room.</summary>
    public int NetworkId => Shared.Id;

    protected static bool IsMaster => Multiplayer.Client.Room.IsMaster;

    /// <summary>Whether the local player's own army has conquered it.</summary>
    protected bool IsOwnersPeer => CurrentOwner == Multiplayer.Client.LocalPlayer.Actor;

    bool IsClosedToGoat => Conquest.Of(ObjectType).IsClosedToGoat;

    /// <summary>Seconds since the state began.</summary>
    public float SecondsInState => Stamps.Between(LastTime, Multiplayer.Client.Stamp) / 1000f;

    /// <summary>How much of the conquest is done, from 0 to 1.</summary>
    public float Progress => ConquerState == ConquerState.Conquering && !IsHeldBack() ? Math.Clamp(SecondsInState / TimeToConquer, 0, 1) : 0;

    float IMarked.TimeLeft => GetTimeLeftInCooldown();

    public int GetCurrentOwnerId() => CurrentOwner;

    public float GetTimeLeftInCooldown() => ConquerState == ConquerState.Open ? 0 : TimeCoolDown - SecondsInState;

    /// <summary>The swarm with the most soldiers; of equal ones, the first to arrive.</summary>
    public SwarmController? GetBiggestSwarmInCaptureArea()
    {
        SwarmController? biggest = null;
        foreach (var swarm in CurrentSwarms)
            if (biggest == null || swarm.BoidCount > biggest.BoidCount)
                biggest = swarm;
        return biggest;
    }

    /// <summary>The swarm with the highest level; null if all are at the lowest.</summary>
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
        Hear(Multiplayer.OnMasterChanged, _ => CheckConquer());
        Hear(Multiplayer.OnCaughtUp, HandleOnCaughtUp);
    }

    protected override void Activated() => BattlefieldInfo.Instance?.Prizes.Add(this);

    protected override void Deactivated() => BattlefieldInfo.Instance?.Prizes.Remove(this);

    /// <summary>Forgets everything that this peer saw on its own while it was cut off, because it never happened.</summary>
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
    /// On the master: makes the army of the largest swarm the conqueror, or nobody when all are gone. A player who is cut off may no longer be
    /// master.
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
        // Somebody else may be the master by now, and give it to a different army.
        if (ConquerState == ConquerState.Open || !IsMaster || Multiplayer.Client.Room.IsBehind || (LastTime == 0 && WaitsForCall))
            return;
        if (LastTime == 0)
            SetState(ConquerState, CurrentOwner);
        if (ConquerState == ConquerState.Conquering && SecondsInState >= TimeToConquer && !IsHeldBack())
            SetState(ConquerState.CoolDown, CurrentOwner);
        else if (ConquerState == ConquerState.CoolDown && SecondsInState >= TimeCoolDown)
            EndCoolDown();
    }

    /// <summary>Whether the conqueror has become the golden goat: then the conquest waits until it isn't any more.</summary>
    bool IsHeldBack() => IsClosedToGoat && SwarmsController.Instance?.GetSwarmGroupByID(CurrentOwner) is { IsGoldenGoat: true };

    /// <summary>Master only.</summary>
    protected virtual void EndCoolDown()
    {
        SetState(ConquerState.Open, 0);
        CheckConquer();
    }

    /// <summary>Master only: begins a state on every peer.</summary>
    protected void SetState(ConquerState state, int owner) => SendStateUpdate(state, Multiplayer.Client.Stamp, owner);

    /// <summary>Sends how things are. Nothing changes for peers that already know.</summary>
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
        // The master may have been silent ever since this peer joined.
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

    /// <summary>A peer that joined in the middle of a conquest may only hear of its end, if the master fell silent at that moment.</summary>
    bool MayHaveBegunBefore(int end) =>
        LastTime == 0 && cameAt is { } beginning && Stamps.Between(beginning, end) / 1000f is > 0 and var seconds && seconds < TimeToConquer + Multiplayer.Tolerance;

    /// <summary>Limits the time, so that no state can last for ever because somebody claims that it began in the future.</summary>
    int CutTime(int time, ConquerState state)
    {
        var now = Multiplayer.Client.Stamp;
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
    /// Whether the army can have earned it: a master can't claim a prize for an army that was never here. A peer that was cut off can't know where
    /// the army was.
    /// </summary>
    bool IsEarned(int owner, int end)
    {
        if (Multiplayer.SaidAt < nextConquest - Multiplayer.Tolerance || SwarmsController.Instance?.GetSwarmGroupByID(owner) == null)
            return false;
        if (Multiplayer.IsCatchingUp || hasMissedBeginning || LastTime == 0)
            return true;
        if (Stamps.Between(LastTime, end) / 1000f < TimeToConquer - Multiplayer.Tolerance)
            return false;
        return wasNear || IsNear(owner);
    }

    bool IsNear(int armyId)
    {
        if (SwarmsController.Instance?.GetSwarmGroupByID(armyId) is not { } army)
            return false;
        foreach (var swarm in army.GetSwarms())
            if (Vector3.Distance(swarm.GetSwarmPosition(), Object.Position) < Nearby + swarm.GetRadius())
                return true;
        return false;
    }

    /// <summary>Called on every peer when the cool-down ends sooner this time.</summary>
    protected void ForgetConquest() => nextConquest = 0;

    /// <summary>Whether it doesn't appear by itself.</summary>
    protected virtual bool WaitsForCall => false;

    /// <summary>For things that can't be conquered yet when the battle begins. The master says when the cool-down started.</summary>
    protected void BeginInCoolDown() => ConquerState = ConquerState.CoolDown;

    /// <summary>The conqueror's first swarm here. If this peer has already seen it leave, the nearest one.</summary>
    protected SwarmController? FindSwarmOfOwner()
    {
        foreach (var swarm in CurrentSwarms)
            if (swarm.GetGroupId() == CurrentOwner)
                return swarm;
        var (nearest, distance) = (default(SwarmController), float.PositiveInfinity);
        foreach (var swarm in SwarmsController.Instance?.GetSwarmGroupByID(CurrentOwner)?.GetSwarms() ?? [])
            if (Vector3.DistanceSquared(swarm.GetSwarmPosition(), Object.Position) is var way && way < distance)
                (nearest, distance) = (swarm, way);
        return nearest;
    }

    /// <summary>Called on every peer, once for each conquest.</summary>
    void FinishConquer()
    {
        nextConquest = Multiplayer.SaidAt + TimeCoolDown + TimeToConquer;
        OnObjectSuccessfulConquered.Raise(CurrentOwner, ObjectType, Object.Position, NetworkId);
        UseObjectEffect();
    }

    /// <summary>Gives the conqueror the prize, if there is one. Called on every peer, once for each conquest.</summary>
    protected virtual void UseObjectEffect()
    {
    }

    /// <summary>Adapts everything that can be seen or touched to the state.</summary>
    protected abstract void ShowState();
}
