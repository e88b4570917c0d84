using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>A bomb on the ground, and the area that it tears up once somebody touches it or another attack sets it off.</summary>
/// <param name="bomb">What is seen until it explodes.</param>
/// <param name="fuse">Burns once the bomb can explode.</param>
/// <param name="countdown">Grows until it fills the mark: from then on the bomb can explode.</param>
public sealed class BombImpactZone(SceneObject bomb, SceneObject fuse, Ring mark, Ring rim, Ring countdown) : AttackZone
{
    public const string Name = "PowerUpBombImpactZone";

    const float GrowTime = 1.25f, SecondsOfExplosion = 2;

    /// <summary>A bomb beside this one explodes this much later. It remains its own army's, and hits like one that was touched.</summary>
    const float SecondsToNextBomb = 1;

    /// <summary>How often the bomb checks whether the player is about to stay beside it.</summary>
    const float SecondsBetweenLooks = 0.2f;

    /// <summary>How far behind its army it can be dropped, in units.</summary>
    const float LongestDrop = 60;

    static readonly Action<BombImpactZone> Look = static bomb => bomb.WarnPlayer(), Burst = static bomb => bomb.ApplyDamage();

    double armedAt;
    bool isExploded, isRemoteTriggered;

    /// <summary>Whose bomb has exploded, and where.</summary>
    public static Signal<int, Vector3> OnBombExploded { get; } = new();

    /// <summary>The values that a bomb is created with.</summary>
    /// <param name="ArmedTime">Seconds until it can explode.</param>
    /// <param name="Number">The number of the power-up that the army uses; 0 for a bomb that a contest gives.</param>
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

    /// <summary>Only from an army of its maker that has one, near it, and no stronger than bombs are.</summary>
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
        // For a peer that comes later, it has already been lying there for a while.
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

    /// <summary>Tells the player at this machine to run if their soldiers would still be here when the bomb can explode.</summary>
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

    /// <summary>Asks for the explosion. A bomb that isn't armed yet explodes as soon as it is.</summary>
    public void TriggerBomb(float delay)
    {
        var due = Math.Max(delay, (float)(armedAt - Time.Now));
        Cancel(Burst);
        if (due > 0)
            After(due, Burst);
        else
            ApplyDamage();
    }

    /// <summary>Another attack sets the bomb off: its army gets the points.</summary>
    public void TriggerBombByAttack(int attackerId)
    {
        (ArmyId, isRemoteTriggered) = (attackerId, true);
        TriggerBomb(0);
    }

    /// <summary>If everybody gets away in time, touching it has no effect.</summary>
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
