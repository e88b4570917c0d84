namespace Skirmora.ConquerObjects;

/// <summary>Something on the map that an army wins when it stands there long enough.</summary>
/// <remarks>
/// Every peer knows who stands there. The master alone decides who conquers, when that is done and when it begins anew; on its word each
/// peer gives the conqueror, once, what there was to win.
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

    /// <summary>How far from here another peer may see a swarm that conquers.</summary>
    const float Nearby = 30;

    /// <summary>Raised on every peer with the id of an army that comes to where there is something to win, what that is, and its place.</summary>
    public static Signal<int, Type, Vector3> OnConquerAreaEntered { get; } = new();

    /// <summary>Raised on every peer with the conqueror's id, what was conquered, its place and its number in the room.</summary>
    public static Signal<int, Type, Vector3, int> OnObjectSuccessfulConquered { get; } = new();

    /// <summary>By <see cref="Time.Real"/>. Until then nobody can have conquered it once more.</summary>
    double nextConquest;

    /// <summary>The conqueror had begun when this peer came, or was cut off: it may not know yet where that army stands.</summary>
    bool hasMissedBeginning;

    /// <summary>The conqueror has been seen beside it since it began. At the end that army may have leapt away, or its owner have been silent.</summary>
    bool wasNear;

    /// <summary>The stamp at which this peer has come into a round that had begun; none if it has seen all of it.</summary>
    int? cameAt;

    public abstract Type ObjectType { get; }

    /// <summary>Seconds.</summary>
    public abstract float TimeToConquer { get; }

    /// <inheritdoc cref="TimeToConquer"/>
    public abstract float TimeCoolDown { get; }

    public ConquerState ConquerState { get; private set; }

    public virtual int Worth => 0;

    /// <summary>The stamp at which the state began.</summary>
    protected int LastTime { get; private set; }

    /// <summary>The army that conquers, or was the last to; 0 for none.</summary>
    public int CurrentOwner { get; private set; }

    /// <summary>Who stands there, in the order in which they came.</summary>
    public List<SwarmController> CurrentSwarms { get; } = [];

    /// <summary>Who stands there for nothing: whoever stays after a conquest, or came as the golden goat, has to come anew.</summary>
    readonly List<SwarmController> idle = [];

    protected SharedObject Shared { get; private set; } = null!;

    MastersWord word = null!;

    /// <summary>Its number in the room.</summary>
    public int NetworkId => Shared.Id;

    protected static bool IsMaster => Multiplayer.Client.Room.IsMaster;

    /// <summary>The local player's own army has conquered it.</summary>
    protected bool IsOwnersPeer => CurrentOwner == Multiplayer.Client.LocalPlayer.Actor;

    bool IsClosedToGoat => Conquest.Of(ObjectType).IsClosedToGoat;

    /// <summary>Seconds since the state began.</summary>
    public float SecondsInState => Stamps.Between(LastTime, Multiplayer.Client.Stamp) / 1000f;

    /// <summary>How much of the conquest is done, from 0 to 1.</summary>
    public float Progress => ConquerState == ConquerState.Conquering && !IsHeldBack() ? Math.Clamp(SecondsInState / TimeToConquer, 0, 1) : 0;

    float IMarked.TimeLeft => GetTimeLeftInCooldown();

    public int GetCurrentOwnerId() => CurrentOwner;

    public float GetTimeLeftInCooldown() => ConquerState == ConquerState.Open ? 0 : TimeCoolDown - SecondsInState;

    /// <summary>The swarm with most soldiers; of equal ones the first that came.</summary>
    public SwarmController? GetBiggestSwarmInCaptureArea()
    {
        SwarmController? biggest = null;
        foreach (var swarm in CurrentSwarms)
            if (biggest == null || swarm.BoidCount > biggest.BoidCount)
                biggest = swarm;
        return biggest;
    }

    /// <summary>The swarm with the highest level; none if all are on the lowest.</summary>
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

    /// <summary>What this peer has seen alone, as it was cut off, never was.</summary>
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

    /// <summary>A swarm of the army stands there, and will win nothing by that.</summary>
    public bool IsTouchedInVainBy(SwarmGroupController army)
    {
        foreach (var swarm in idle)
            if (swarm.ParentGroup == army)
                return true;
        return false;
    }

    /// <summary>On the master: lets the army of the largest swarm conquer, or nobody when all are gone. Who is cut off may be master no more.</summary>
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
        // Somebody else may be the master by now, and give it to another army.
        if (ConquerState == ConquerState.Open || !IsMaster || Multiplayer.Client.Room.IsBehind || (LastTime == 0 && WaitsForCall))
            return;
        if (LastTime == 0)
            SetState(ConquerState, CurrentOwner);
        if (ConquerState == ConquerState.Conquering && SecondsInState >= TimeToConquer && !IsHeldBack())
            SetState(ConquerState.CoolDown, CurrentOwner);
        else if (ConquerState == ConquerState.CoolDown && SecondsInState >= TimeCoolDown)
            EndCoolDown();
    }

    /// <summary>The conqueror has taken the golden goat meanwhile: the conquest waits until it is rid of it.</summary>
    bool IsHeldBack() => IsClosedToGoat && SwarmsController.Instance?.GetSwarmGroupByID(CurrentOwner) is { IsGoldenGoat: true };

    /// <summary>Master only.</summary>
    protected virtual void EndCoolDown()
    {
        SetState(ConquerState.Open, 0);
        CheckConquer();
    }

    /// <summary>Master only: begins a state on every peer.</summary>
    protected void SetState(ConquerState state, int owner) => SendStateUpdate(state, Multiplayer.Client.Stamp, owner);

    /// <summary>Tells how things are; for those who know it already nothing changes.</summary>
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
        // The master may have been silent ever since this peer came.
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

    /// <summary>Whoever has come in the middle of a conquest may hear only of its end, when the master fell silent in that moment.</summary>
    bool MayHaveBegunBefore(int end) =>
        LastTime == 0 && cameAt is { } beginning && Stamps.Between(beginning, end) / 1000f is > 0 and var seconds && seconds < TimeToConquer + Multiplayer.Tolerance;

    /// <summary>No state lasts for ever because somebody said that it began in the future.</summary>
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

    /// <summary>A master that says so can't win what its army has never stood at. Who was cut off can't know where that was.</summary>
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

    /// <summary>On every peer: the cool-down ends sooner this time.</summary>
    protected void ForgetConquest() => nextConquest = 0;

    /// <summary>It doesn't come by itself.</summary>
    protected virtual bool WaitsForCall => false;

    /// <summary>For what can't be conquered yet when the battle begins. From when on that counts the master says.</summary>
    protected void BeginInCoolDown() => ConquerState = ConquerState.CoolDown;

    /// <summary>The conqueror's swarm that came first. Where it has just left by this peer's view, the nearest one.</summary>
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

    /// <summary>On every peer, once for each conquest.</summary>
    void FinishConquer()
    {
        nextConquest = Multiplayer.SaidAt + TimeCoolDown + TimeToConquer;
        OnObjectSuccessfulConquered.Raise(CurrentOwner, ObjectType, Object.Position, NetworkId);
        UseObjectEffect();
    }

    /// <summary>Gives the conqueror what there is to win, if there is anything: on every peer, once for each conquest.</summary>
    protected virtual void UseObjectEffect()
    {
    }

    /// <summary>Fits what is seen, and what can be touched, to the state.</summary>
    protected abstract void ShowState();
}
