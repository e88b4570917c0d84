namespace Skirmora;

/// <summary>Shakes the camera when the player's army is hit or hits an enemy, and when a bomb explodes in view.</summary>
public sealed class CameraShake : Component
{
    /// <summary>How much damage it takes to shake the camera by one unit.</summary>
    const float DamagePerUnit = 10;

    const int TremorDamage = 5, BombDamage = 200;
    const float TremorTime = 0.2f;
    const float TremorLimit = 25;

    Tween? shake;
    Vector3 away;

    Action<Vector3> Move => field ??= SetShake;

    public static CameraShake? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether the view shakes at all.</summary>
    public bool UseCameraShake { get; set; } = true;

    /// <summary>A factor for the strength of all shakes.</summary>
    public float ShakeAmount { get; init; } = 1;

    /// <summary>The most that a hit without an explosion shakes the camera, in units.</summary>
    public float MaxCollisionShakeAmount { get; init; } = 3;

    /// <summary>The most that an explosion shakes the camera, in units.</summary>
    public float MaxBombShakeAmount { get; init; } = 50;

    /// <summary>How many seconds a shake lasts.</summary>
    public float ShakeTime { get; init; } = 1;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnSwarmReceiveDamage, HandleOnSwarmReceiveDamage);
        Hear(SwarmGroupController.OnSwarmDealDamage, HandleOnSwarmDealDamage);
        Hear(SwarmController.OnPlayerSwarmHitFromAfar, HandleOnPlayerSwarmHitFromAfar);
        Hear(BombImpactZone.OnBombExploded, HandleOnBombExploded);
        Hear(TerrorGoat.OnTerrorGoatBombExplosionStarted, HandleOnBombExploded);
    }

    void HandleOnSwarmReceiveDamage(SwarmController swarm, SwarmController otherSwarm, int dmg) =>
        ImpactShake(dmg, ShakeTime, MaxCollisionShakeAmount);

    void HandleOnSwarmDealDamage(SwarmController swarm, SwarmController otherSwarm, int dmg) =>
        ImpactShake(Balancing.Instance.PowerUpBombDamage, ShakeTime, MaxCollisionShakeAmount);

    void HandleOnPlayerSwarmHitFromAfar(int damage) => ImpactShake(damage, ShakeTime, MaxCollisionShakeAmount);

    void HandleOnBombExploded(int ownerId, Vector3 origin)
    {
        if (Helpers.EventOnScreen(origin))
            ImpactShake(BombDamage, ShakeTime, MaxBombShakeAmount);
    }

    /// <summary>Shakes the view slightly.</summary>
    public void ImpactShake() => ImpactShake(TremorDamage, TremorTime, TremorLimit);

    /// <summary>Shakes the view, unless it is already shaking.</summary>
    /// <param name="maxAmount">The most that the view moves, in units.</param>
    public void ImpactShake(int damage, float time, float maxAmount)
    {
        if (!UseCameraShake || shake is { IsOver: false })
            return;
        var strength = Math.Min(ShakeAmount * damage / DamagePerUnit, maxAmount);
        shake = Object.Shake(new Vector3(strength, strength, 0), time, Move);
    }

    void SetShake(Vector3 amount)
    {
        Object.Position += amount - away;
        away = amount;
    }
}
