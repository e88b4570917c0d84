namespace Skirmora.FX;

/// <summary>Returns an effect to the pool once all its particles are gone. An endless effect returns after its first cycle.</summary>
public sealed class AutoDestructPooledShuriken : Component
{
    const float CheckInterval = 0.5f;

    readonly List<Particles> particles = [];
    readonly Action checkAlive, repool;
    float playingTime;

    public AutoDestructPooledShuriken() => (checkAlive, repool) = (CheckAlive, Repool);

    /// <summary>How many times the effect has been taken from the pool. If this has changed, the effect has been reused elsewhere.</summary>
    public int Uses { get; private set; }

    protected override void Created()
    {
        Object.CollectInChildren(particles, includeInactive: true);
        if (particles.Count == 0)
            Log.Warning($"'{Object.Name}' has no particle effect, neither itself nor below.");
        else
            playingTime = particles.Max(part => part.Burst.Duration + part.Burst.Life.To);
    }

    protected override void Activated()
    {
        Uses++;
        if (particles.Count == 0)
            return;
        Every(CheckInterval, checkAlive, firstAfter: CheckInterval);
        After(playingTime + 0.1f, repool);
    }

    // Otherwise, a pending check could end the effect after it has been taken from the pool again.
    protected override void Deactivated() => CancelAll();

    void CheckAlive()
    {
        if (!particles.Exists(static part => part.IsAlive))
            Repool();
    }

    public void Repool()
    {
        if (FXPool.Instance is { } pool)
            pool.FreePooledObject(Object);
        else
            Object.IsActiveSelf = false;
    }
}
