namespace Skirmora.FX;

/// <summary>Destroys the parent object when this object's particles are gone.</summary>
/// <param name="onlyDeactivate">Whether to switch it off instead, so that it can be reused.</param>
[Unused]
public sealed class AutoDestructParentShuriken(bool onlyDeactivate) : Component
{
    const float CheckInterval = 0.5f;

    protected override void Activated() => Every(CheckInterval, CheckAlive, firstAfter: CheckInterval);
    protected override void Deactivated() => CancelAll();

    void CheckAlive()
    {
        if (Object.GetInChildren<Particles>() is { IsAlive: true })
            return;
        if (onlyDeactivate)
            Object.Parent?.IsActiveSelf = false;
        else
            Object.Parent?.Destroy();
    }
}
