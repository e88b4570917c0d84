namespace Skirmora.FX;

/// <summary>Plays a pooled effect at its object's place for as long as the object is on.</summary>
public sealed class GetFxFromPoolOnEnable(FXPool.PoolType poolType) : Component
{
    SceneObject? gameObjectFX;

    protected override void Activated() => gameObjectFX = FXPool.Instance?.Play(poolType, Object.Position);

    protected override void Deactivated()
    {
        if (gameObjectFX is { IsDestroyed: false } effect)
            FXPool.Instance?.FreePooledObject(effect);
    }
}
