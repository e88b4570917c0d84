namespace Skirmora.FX;

/// <summary>Arrows that run towards an army from the edge of its magnet's range.</summary>
public sealed class PowerUpMagnetFx(Sprite[] arrows) : SwarmEffect
{
    const int Count = 16;

    /// <summary>How many units an arrow moves per second.</summary>
    const float Speed = 22;

    /// <summary>How far each arrow is ahead of its neighbour, as a fraction of the path.</summary>
    const float Step = 0.382f;

    public override bool IsOver => !Swarm.IsMagnetic;

    public static SceneObject Build()
    {
        var arrows = new Sprite[Count];
        var effect = new SceneObject("magnet");
        for (var i = 0; i < Count; i++)
        {
            arrows[i] = new("ground/pull") { Lies = true, Order = -1 };
            effect.Children.Add(new SceneObject("arrow") { LocalAngle = 360f * i / Count + 180, Components = { arrows[i] } });
        }
        effect.Components.Add(new PowerUpMagnetFx(arrows));
        return effect;
    }

    protected override void Live()
    {
        var (radius, reach) = (Swarm.GetRadius(), Swarm.GetRadius() * Balancing.Instance.PowerUpBoidMagnetDistanceIncreaseFactor);
        for (var i = 0; i < Count; i++)
        {
            var share = (float)((Time.Now * Speed / (reach - radius) + i * Step) % 1);
            var arrow = arrows[i].Object;
            arrow.LocalPosition = arrow.Forward * -float.Lerp(reach, radius, share);
            arrows[i].Alpha = Alpha * MathF.Min(1, 4 * MathF.Min(share, 1 - share));
        }
    }
}
