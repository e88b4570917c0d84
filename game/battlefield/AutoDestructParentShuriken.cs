namespace Skirmora.FX;

/// <summary>Ends the object above when the particles of this one are gone.</summary>
/// <param name="onlyDeactivate">Switches it off instead, so that it can be used again.</param>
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
