using System.Buffers;

namespace Skirmora.SwarmLogic;

/// <summary>
/// An attack on an area. The peer that runs the attacking army creates it, and every peer has a copy that tracks who is inside. Only the master
/// decides who is hit.
/// </summary>
public abstract class AttackZone : Component, IContactBegin, IContactEnd
{
    /// <summary>Seconds for which a finished zone still exists, so that a master whose clock is slow can decide who is hit.</summary>
    const float Aftermath = 1;

    [ThreadStatic]
    static Value[]? lastRow;

    readonly List<SwarmController> targets = new(8);
    readonly List<BombImpactZone> bombs = new(4);

    // The results of the last search around a moving zone.
    readonly List<SwarmController> enemiesAround = [];
    readonly List<Volume> bombsAround = [];

    protected SharedObject Shared { get; private set; } = null!;

    /// <summary>The id of the attacking army.</summary>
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

    /// <summary>Copies the values for a new zone into a buffer, which the thread's next call overwrites.</summary>
    protected static ReadOnlySpan<Value> LendRow(params ReadOnlySpan<Value> values)
    {
        var row = lastRow ??= new Value[8];
        values.CopyTo(row);
        return row.AsSpan(0, values.Length);
    }

    /// <summary>Starts the attack with the values that the zone was created with.</summary>
    protected abstract void Begin();

    /// <summary>
    /// Calls a method this many seconds after the zone was created, at the same moment on every peer. If the zone arrives too late for that, the call
    /// comes after one physics step, when the swarms inside have been detected.
    /// </summary>
    protected void AfterStart<T>(float seconds, Action<T> act) where T : AttackZone => After(Math.Max(Time.Step, seconds - Age), act);

    /// <summary>Makes a disc grow until the attack hits. It has the same size on every peer, even if the zone arrives late.</summary>
    protected void CountDown(Ring disc, float size, float delay)
    {
        var left = Math.Max(0, delay - Age);
        Object.Tween(disc, (1 - left / delay) * size, size, left, static (disc, radius) => disc.Radius = radius).Eased(Ease.Linear);
    }

    /// <summary>Seconds since the zone was created on its owner's peer.</summary>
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

    /// <summary>Called when the area touches a bomb.</summary>
    protected virtual void Touch(BombImpactZone bomb) => bombs.Add(bomb);

    /// <summary>Called when a swarm enters the area.</summary>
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

    /// <summary>Whether there is anybody in the area who can be harmed now.</summary>
    protected bool HasVictims => targets.Exists(IsValid);

    static bool IsValid(SwarmController swarm) =>
        !swarm.IsDestroyed && swarm.IsAlive() && swarm.IsVulnerable;

    /// <summary>Hits all swarms in the area, if this peer is the master.</summary>
    protected void HitTargets(HitByType hitByType)
    {
        if (!IsMaster || !HasVictims)
            return;
        // Copied first, because swarms that die are removed from the list.
        var (count, all) = (targets.Count, ArrayPool<SwarmController>.Shared.Rent(targets.Count));
        targets.CopyTo(all);
        for (var i = 0; i < count; i++)
            Hit(all[i], Damage, hitByType);
        ArrayPool<SwarmController>.Shared.Return(all, clearArray: true);
    }

    /// <summary>Hits a swarm, if this peer is the master.</summary>
    protected void Hit(SwarmController swarm, int damage, HitByType hitByType)
    {
        if (IsMaster && IsValid(swarm))
            swarm.ParentGroup!.SendHitByAttack(swarm.GetSwarmId(), ArmyId, damage, hitByType);
    }

    /// <summary>Sets off all bombs in the area. The attacking army gets the points.</summary>
    protected void SetOffBombs()
    {
        for (var i = 0; i < bombs.Count; i++)
            if (!bombs[i].IsDestroyed)
                bombs[i].TriggerBombByAttack(ArmyId);
    }

    /// <summary>The enemies around a moving zone, where the army's player saw them. The next search overwrites the list.</summary>
    /// <param name="newsAge">How many seconds the news of the attack has taken to arrive here.</param>
    protected List<SwarmController> FindEnemiesAround(float radius, double newsAge)
    {
        enemiesAround.Clear();
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            if (army.GetGroupID() != ArmyId)
                foreach (var swarm in army.GetSwarms())
                    if (Helpers.In2dCircle(swarm.SeenBefore(newsAge).Place, Object.Position, radius + swarm.GetRadius()))
                        enemiesAround.Add(swarm);
        return enemiesAround;
    }

    /// <summary>Sets off all bombs around a moving zone.</summary>
    protected void SetOffBombsAround(float radius)
    {
        bombsAround.Clear();
        Volumes.CollectAround(Object.Position, radius, Layers.Mask(BattleLayers.RangeAttackTarget), bombsAround);
        foreach (var volume in bombsAround)
            volume.Object.Get<BombTrigger>()?.Bomb.TriggerBombByAttack(ArmyId);
    }

    /// <summary>All bombs that the area has touched, including those that no longer exist.</summary>
    protected IReadOnlyList<BombImpactZone> Bombs => bombs;

    /// <summary>Hides the finished zone. Its owner then destroys it on all peers.</summary>
    protected void End()
    {
        if (Shared.IsMine)
            Object.Destroy(Aftermath);
        Object.IsActiveSelf = false;
    }
}
