namespace Skirmora.FX;

/// <summary>Rays and sparks around a swarm that is protected by a power star.</summary>
public sealed class PowerStarFx(Sprite rays) : SwarmEffect
{
    const float DegreesPerSecond = 40;

    /// <summary>The length of the rays, as a multiple of the swarm's radius.</summary>
    const float Reach = 1.75f;

    public override bool IsOver => !Swarm.IsShining;

    public static SceneObject Build()
    {
        var rays = new Sprite("ground/rays") { Lies = true, Order = -1, Color = Color.Of(0xFFE36B) };
        return new("power star")
        {
            Components = { new PowerStarFx(rays) },
            Children =
            {
                new("rays") { Components = { rays, new Lighting(rays) { Flashes = true, MinLight = 0.55f, MaxLight = 1, Change = 1.6f } } },
                new("sparks")
                {
                    Components =
                    {
                        new Particles(new("effect/spark")
                        {
                            Rate = 40, Duration = 1, Loops = true, Life = new(0.4f, 0.9f), Radius = 1, Height = new(0, 0.5f), Rise = new(0.4f, 1),
                            Size = new(0.8f, 1.6f), KeepsSize = true, EndSize = 0.3f, Color = Color.Of(0xFFE36B), Glows = true,
                        }) { Order = 2 },
                    },
                },
            },
        };
    }

    protected override void Live()
    {
        var radius = GetGrowth(Swarm.StarTimeLeft) * Swarm.GetRadius();
        var (light, sparks) = (rays.Object, Object.Children[1]);
        rays.Stretch = new(2 * Reach * radius / rays.Picture!.Size.X);
        light.LocalAngle = (float)(Time.Now * DegreesPerSecond % 360);
        sparks.LocalScale = new(radius);
    }
}
