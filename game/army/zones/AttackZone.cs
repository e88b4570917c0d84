using System.Buffers;

namespace Skirmora.SwarmLogic;

/// <summary>
/// An attack that strikes an area. Its army's peer makes it, and each peer holds a copy that knows who stands inside; the master alone says
/// whom it hits, and the victims' armies pass that on.
/// </summary>
public abstract class AttackZone : Component, IContactBegin, IContactEnd
{
    /// <summary>Seconds for which a zone that is over stays on its peer: a master whose clock is behind still has to judge it.</summary>
    const float Aftermath = 1;

    static readonly Value[] LastRow = new Value[8];

    readonly List<SwarmController> targets = new(8);
    readonly List<BombImpactZone> bombs = new(4);

    /// <summary>What a moving zone found last.</summary>
    readonly List<Volume> around = [];

    protected SharedObject Shared { get; private set; } = null!;

    /// <summary>The army that attacks.</summary>
    public int ArmyId { get; protected set; }

    /// <summary>How many soldiers each swarm loses.</summary>
    protected int Damage { get; set; }

    protected SwarmGroupController? Army => SwarmsController.Instance?.GetSwarmGroupByID(ArmyId);

    /// <summary>The colour of the circles under the army's swarms.</summary>
    protected Color ArmyColor => Army is { } army ? PlayerColors.BrightColors[army.UsedColorId] : Color.White;

    protected static bool IsMaster => Multiplayer.Client.Room.IsMaster;

    protected override void Created()
    {
        Shared = Object.Get<NetworkView>()!.Shared;
        Shared.Made += Begin;
    }

    /// <summary>The values that a zone is about to be made with. The next row takes their place.</summary>
    protected static ReadOnlySpan<Value> LendRow(params ReadOnlySpan<Value> values)
    {
        values.CopyTo(LastRow);
        return LastRow.AsSpan(0, values.Length);
    }

    /// <summary>Reads what the zone was made with.</summary>
    protected abstract void Begin();

    /// <summary>
    /// Calls a method this many seconds after the zone was made, at the same moment on every peer. Where the zone arrived too late for
    /// that, it first takes a physics step to learn who is inside.
    /// </summary>
    protected void AfterStart<T>(float seconds, Action<T> act) where T : AttackZone => After(Math.Max(Time.Step, seconds - Age), act);

    /// <summary>Grows a disc until the attack strikes, the same on every peer, however late the zone arrived there.</summary>
    protected void CountDown(Ring disc, float size, float delay)
    {
        var left = Math.Max(0, delay - Age);
        Object.Tween(disc, (1 - left / delay) * size, size, left, static (disc, radius) => disc.Radius = radius).Eased(Ease.Linear);
    }

    /// <summary>Seconds since the zone was made, on any peer.</summary>
    protected float Age => (float)Math.Max(0, Multiplayer.Client.Time - Shared.MadeAt);

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<BombTrigger>() is { } trigger)
            Touch(trigger.Bomb);
        else if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: { } swarm })
            Enter(swarm);
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: { } swarm } && targets.Remove(swarm))
            Left(swarm);
    }

    /// <summary>A bomb lies in the area.</summary>
    protected virtual void Touch(BombImpactZone bomb) => bombs.Add(bomb);

    /// <summary>A swarm comes into the area.</summary>
    protected virtual void Enter(SwarmController swarm)
    {
        if (targets.Contains(swarm))
            return;
        targets.Add(swarm);
        swarm.ParentGroup?.HandleRangeAttackZoneEntered(new(Helpers.Vector3ToVector2(Object.Position), Object.Get<Volume>()!.Radius * Object.LocalScale.X));
    }

    protected virtual void Left(SwarmController swarm)
    {
    }

    /// <summary>The swarms in the area.</summary>
    protected IReadOnlyList<SwarmController> Targets => targets;

    /// <summary>Somebody in the area can be harmed now.</summary>
    protected bool HasVictims => targets.Exists(IsValid);

    static bool IsValid(SwarmController swarm) =>
        !swarm.IsDestroyed && swarm.IsAlive() && swarm.IsVulnerable;

    /// <summary>Hits everybody in the area. Only the master's copy does.</summary>
    protected void HitTargets(HitByType hitByType)
    {
        if (!IsMaster || !HasVictims)
            return;
        // A swarm that falls leaves the list.
        var (count, all) = (targets.Count, ArrayPool<SwarmController>.Shared.Rent(targets.Count));
        targets.CopyTo(all);
        for (var i = 0; i < count; i++)
            Hit(all[i], Damage, hitByType);
        ArrayPool<SwarmController>.Shared.Return(all, clearArray: true);
    }

    /// <summary>Hits somebody. Only the master's copy does.</summary>
    protected void Hit(SwarmController swarm, int damage, HitByType hitByType)
    {
        if (IsMaster && IsValid(swarm))
            swarm.ParentGroup!.SendHitByAttack(swarm.GetSwarmId(), ArmyId, damage, hitByType);
    }

    /// <summary>Sets off all bombs in the area, in this army's name.</summary>
    protected void SetOffBombs()
    {
        for (var i = 0; i < bombs.Count; i++)
            if (!bombs[i].IsDestroyed)
                bombs[i].TriggerBombByAttack(ArmyId);
    }

    /// <summary>For a zone that moves: hits the enemies that are around it now. Only the master's copy does.</summary>
    protected void HitEnemiesAround(float radius, HitByType hitByType)
    {
        foreach (var volume in FindAround(radius, BattleLayers.WholeSwarm))
            if (volume.Object.Get<WholeSwarmCollider>()?.CurrentSwarmController is { } swarm && swarm.GetGroupId() != ArmyId)
                Hit(swarm, Damage, hitByType);
    }

    List<Volume> FindAround(float radius, int layer)
    {
        around.Clear();
        Volumes.CollectAround(Object.Position, radius, Layers.Mask(layer), around);
        return around;
    }

    /// <summary>For a zone that moves: sets off the bombs that lie around it now.</summary>
    protected void SetOffBombsAround(float radius)
    {
        foreach (var volume in FindAround(radius, BattleLayers.RangeAttackTarget))
            volume.Object.Get<BombTrigger>()?.Bomb.TriggerBombByAttack(ArmyId);
    }

    /// <summary>The bombs that lay in the area, including those that are gone.</summary>
    protected IReadOnlyList<BombImpactZone> Bombs => bombs;

    /// <summary>The zone is over: nobody sees it any more, and its owner ends it for all.</summary>
    protected void End()
    {
        if (Shared.IsMine)
            Object.Destroy(Aftermath);
        Object.IsActiveSelf = false;
    }
}
