namespace Skirmora.FX;

/// <summary>The glitter of a swarm that nothing can harm, for a while.</summary>
public sealed class PowerStarFx : Component
{
    public void StartEmission(float duration)
    {
        Cancel(StopEmission);
        if (duration <= 0)
        {
            StopEmission();
            return;
        }
        Object.IsActiveSelf = true;
        After(duration, StopEmission);
    }

    public void StopEmission()
    {
        if (Object.IsActiveSelf)
            FXPool.Instance?.FreePooledObject(Object);
    }

    /// <summary>The swarm went out of view, and with it the effect.</summary>
    protected override void Deactivated() => StopEmission();
}
