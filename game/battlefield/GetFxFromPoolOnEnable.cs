namespace Skirmora.FX;

/// <summary>Plays a pooled effect at its object's place for as long as the object is on.</summary>
[Unused]
public sealed class GetFxFromPoolOnEnable(FXPool.PoolType poolType) : Component
{
    SceneObject? gameObjectFX;
    int use;

    protected override void Activated()
    {
        gameObjectFX = FXPool.Instance?.Play(poolType, Object.Position);
        use = UseOf(gameObjectFX);
    }

    protected override void Deactivated()
    {
        // The effect may have ended and been reused elsewhere.
        if (gameObjectFX is { IsDestroyed: false } effect && UseOf(effect) == use)
            FXPool.Instance?.FreePooledObject(effect);
    }

    static int UseOf(SceneObject? effect) => effect?.Get<AutoDestructPooledShuriken>()?.Uses ?? 0;
}
