namespace Skirmora.FX;

/// <summary>A ring that blinks where an attack has wiped out a swarm, and then shrinks away.</summary>
public sealed class DeathCycleFx(Ring ring) : Component
{
    const float BlinkTime = 0.1f, BlinkingSeconds = 3, ShrinkTime = 0.5f;

    public void Init(SwarmController swarm)
    {
        var color = swarm.ParentGroup!.GroupColor;
        Object.Position = swarm.Display.MarkerPosition;
        Object.LocalScale = Vector3.One;
        (ring.Radius, ring.Color) = (swarm.GetRadius(), color);
        Object.StopTweens();
        var blinking = ring.TintTo(color.WithAlpha(0), BlinkTime).ThereAndBack(Tween.Forever);
        Object.ScaleTo(0, ShrinkTime).After(BlinkingSeconds)
            .OnStart(() =>
            {
                blinking.Stop();
                ring.Color = color;
            })
            .OnEnd(() => FXPool.Instance?.FreePooledObject(Object));
    }
}
