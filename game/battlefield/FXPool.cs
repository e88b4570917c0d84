namespace Skirmora.FX;

/// <summary>Keeps effects ready, so that none has to be created in the middle of a battle.</summary>
public sealed partial class FXPool(params FXPool.PooledFX[] fxs) : Component
{
    /// <summary>How the pool keeps effects of one kind.</summary>
    /// <param name="FxPrefab">Builds the effect.</param>
    /// <param name="PoolCount">How many are created at the start, at the highest quality.</param>
    /// <param name="AutoDeactivate">Whether an effect returns to the pool by itself when it is over.</param>
    /// <param name="WillGrow">Whether more are created if all are in use.</param>
    public readonly record struct PooledFX(PoolType PoolType, Func<SceneObject> FxPrefab, int PoolCount, bool AutoDeactivate = true, bool WillGrow = true);

    /// <summary>All effects of one kind.</summary>
    sealed class Kept
    {
        public List<SceneObject> Effects { get; } = [];

        /// <summary>
        /// The index of the effect that was taken last. The search for a free one starts here, because the effects after it have been free the
        /// longest.
        /// </summary>
        public int Last { get; set; }
    }

    readonly Dictionary<PoolType, Kept> pool = [];

    public static FXPool? Instance { get => field.OrNone(); private set; }

    protected override void Created()
    {
        Instance = this;
        foreach (var fx in fxs)
        {
            pool.Add(fx.PoolType, new());
            for (var left = MathF.Ceiling(fx.PoolCount * OptionController.DrawnShare); left > 0; left--)
                Make(fx);
        }
    }

    SceneObject Make(PooledFX fx)
    {
        var effect = fx.FxPrefab();
        effect.IsActiveSelf = false;
        if (fx.AutoDeactivate)
            effect.Add(new AutoDestructPooledShuriken());
        Object.Children.Add(effect);
        pool[fx.PoolType].Effects.Add(effect);
        return effect;
    }

    /// <summary>Takes a free effect, still switched off; null if there is no such kind, or all are in use.</summary>
    public SceneObject? GetPooledObject(PoolType poolType)
    {
        if (!pool.TryGetValue(poolType, out var kept))
        {
            Log.Warning($"No Pool for Type: '{poolType}'!");
            return null;
        }
        for (var left = kept.Effects.Count; left > 0; left--, kept.Last++)
        {
            kept.Last %= kept.Effects.Count;
            if (kept.Effects[kept.Last] is { IsActiveSelf: false, IsDestroyed: false } free)
                return free;
        }
        // Some may have been destroyed with the object that they were attached to.
        kept.Effects.RemoveAll(static effect => effect.IsDestroyed);
        return MakeAnother(poolType);
    }

    SceneObject? MakeAnother(PoolType poolType) =>
        Array.Find(fxs, fx => fx.PoolType == poolType) is { WillGrow: true } fx ? Make(fx) : null;

    /// <summary>Returns an effect to the pool.</summary>
    public void FreePooledObject(SceneObject effect)
    {
        effect.SetParent(Object);
        effect.IsActiveSelf = false;
    }

    /// <summary>Plays an effect at a place.</summary>
    /// <param name="scale">How much to enlarge the effect. If it is made for a radius of 1, this is its radius.</param>
    public SceneObject? Play(PoolType poolType, Vector3 place, float scale = 1)
    {
        var effect = GetPooledObject(poolType);
        effect?.Position = place;
        effect?.LocalScale = new(scale);
        effect?.IsActiveSelf = true;
        return effect;
    }
}
