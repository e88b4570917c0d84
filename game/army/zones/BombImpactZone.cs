using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>A bomb on the ground, and the area of its explosion. It is set off by touch or by another attack.</summary>
/// <param name="bomb">The visible bomb, until it explodes.</param>
/// <param name="fuse">Burns as soon as the bomb is armed.</param>
/// <param name="countdown">Grows until it fills the mark; then the bomb is armed.</param>
public sealed class BombImpactZone(SceneObject bomb, SceneObject fuse, Ring mark, Ring rim, Ring countdown) : AttackZone
{
    public const string Name = "PowerUpBombImpactZone";

    const float GrowTime = 1.25f, SecondsOfExplosion = 2;

    /// <summary>The delay before this explosion sets off the bombs next to it. The points for those go to the armies that dropped them.</summary>
    const float SecondsToNextBomb = 1;

    /// <summary>Interval at which the bomb checks whether to warn the player.</summary>
    const float SecondsBetweenLooks = 0.2f;

    /// <summary>The greatest distance from its army at which a bomb can be dropped, in units.</summary>
    const float LongestDrop = 60;

    static readonly Action<BombImpactZone> Look = static bomb => bomb.WarnPlayer(), Burst = static bomb => bomb.ApplyDamage();

    double armedAt;
    bool isExploded, isRemoteTriggered;

    /// <summary>Raised when a bomb has exploded, with its army's id and the place.</summary>
    public static Signal<int, Vector3> OnBombExploded { get; } = new();

    /// <summary>The values that a bomb is created with.</summary>
    /// <param name="ArmedTime">Seconds until the bomb is armed.</param>
    /// <param name="Number">The number of the power-up that the army used; 0 for a bomb from a contest.</param>
    public readonly record struct Record(int Damage, float Radius, float ArmedTime, int ArmyId, int Number)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Damage, Radius, ArmedTime, ArmyId, Number);

        public static Record? Read(SharedObject made) =>
            made.Values is [var damage, var radius, var armed, var army, var powerUp]
            && damage.TryGet(out int soldiers) && radius.TryGet(out float units) && armed.TryGet(out float seconds) && army.TryGet(out int armyId)
            && powerUp.TryGet(out int number)
                ? new(soldiers, units, seconds, armyId, number)
                : null;
    }

    /// <summary>Whether a peer may create this bomb: only if its army has a bomb to drop, only near that army, and no stronger than usual.</summary>
    public static bool IsHonest(SharedObject made)
    {
        var tuning = Balancing.Instance;
        return Record.Read(made) is { } bomb && made.Attacker(bomb.ArmyId) is { } army
            && (Multiplayer.IsCatchingUp || army.CurrentPowerUpManager.HasBomb(bomb.Number)) && made.IsNear(army, LongestDrop)
            && bomb.Damage >= 0 && bomb.Damage <= tuning.PowerUpBombDamage
            && bomb.Radius > 0 && bomb.Radius <= tuning.PowerUpBombDamageImpactRadius
            && bomb.ArmedTime >= tuning.PowerUpBombTimeTillArmed && bomb.ArmedTime < 60;
    }

    protected override void Created()
    {
        base.Created();
        Shared.Receive("SendShowDestroyBombFx", From.Master, Explode);
    }

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } record)
            return;
        // On a peer that joins later, part of this time has already passed.
        var left = Math.Max(0, record.ArmedTime - Age);
        (Damage, ArmyId, armedAt) = (record.Damage, record.ArmyId, Time.Now + left);
        Army?.CurrentPowerUpManager.UseBomb(record.Number);
        Object.Get<Volume>()!.Radius = mark.Radius = record.Radius;
        rim.Radius = record.Radius + RangeAttackTargetZone.RimWidth;
        (mark.Color, mark.Fill) = (ArmyColor, ArmyColor.WithAlpha(0.12f));
        (countdown.Color, countdown.Fill) = (ArmyColor, ArmyColor.WithAlpha(0.3f));
        fuse.IsActiveSelf = false;
        CountDown(countdown, record.Radius, record.ArmedTime);
        Every(SecondsBetweenLooks, Look, SecondsBetweenLooks);
        After(left, static (BombImpactZone bomb) => bomb.Arm());
        bomb.LocalScale = Vector3.Zero;
        bomb.ScaleTo(1, GrowTime).Eased(Ease.OutBounce);
    }

    void Arm()
    {
        fuse.IsActiveSelf = true;
        countdown.IsEnabled = false;
        Cancel(Look);
    }

    /// <summary>Warns the local player if their soldiers would still be here when the bomb is armed.</summary>
    void WarnPlayer()
    {
        for (var i = 0; i < Targets.Count; i++)
            if (WillStay(Targets[i]))
            {
                Cancel(Look);
                GUIController.Instance?.ShowPlayerFeedbackText(Texts.Get("FeedbackFight.Bomb.Run"));
                return;
            }
    }

    bool WillStay(SwarmController swarm) =>
        swarm.IsOwnPlayerSwarm
        && Vector3.Distance(swarm.GetPredictedSwarmPosition((float)(armedAt - Time.Now)), Object.Position) < mark.Radius + swarm.GetRadius();

    /// <summary>Sets off the bomb after a delay, but not before it is armed.</summary>
    public void TriggerBomb(float delay)
    {
        var due = Math.Max(delay, (float)(armedAt - Time.Now));
        Cancel(Burst);
        if (due > 0)
            After(due, Burst);
        else
            ApplyDamage();
    }

    /// <summary>Called when another attack sets off the bomb. The attacker gets the points.</summary>
    public void TriggerBombByAttack(int attackerId)
    {
        (ArmyId, isRemoteTriggered) = (attackerId, true);
        TriggerBomb(0);
    }

    /// <summary>If everybody leaves in time, cancels an explosion that was set off by touch.</summary>
    protected override void Left(SwarmController swarm)
    {
        if (Targets.Count == 0 && !isRemoteTriggered)
            Cancel(Burst);
    }

    void ApplyDamage()
    {
        if (!IsMaster || isExploded)
            return;
        isExploded = true;
        Shared.Call("SendShowDestroyBombFx", To.All);
    }

    void Explode()
    {
        isExploded = true;
        HitTargets(isRemoteTriggered ? HitByType.BombByRangeAttack : HitByType.Bomb);
        for (var i = 0; i < Bombs.Count; i++)
            if (!Bombs[i].IsDestroyed)
                Bombs[i].TriggerBomb(SecondsToNextBomb);
        OnBombExploded.Raise(ArmyId, Object.Position);
        FXPool.Instance?.Play(PoolType.BombFx, Object.Position);
        bomb.IsActiveSelf = mark.IsEnabled = rim.IsEnabled = countdown.IsEnabled = false;
        After(SecondsOfExplosion, static (BombImpactZone bomb) => bomb.End());
    }
}
