namespace Skirmora.FX;

/// <summary>Builds the effects of fights and deaths that come from the pool.</summary>
public static class FightEffects
{
    public static SceneObject BuildTransfer()
    {
        var ring = new Ring { Width = 0.6f };
        return new("fight transfer") { Components = { ring, new FightTransferFx(ring) } };
    }

    public static SceneObject BuildDeathRing()
    {
        var ring = new Ring { Width = 0.6f };
        return new("death ring") { Components = { ring, new DeathCycleFx(ring) } };
    }

    /// <summary>Glitter over a swarm of that radius.</summary>
    public static SceneObject BuildPowerStar(float radius) => new("power star")
    {
        Components =
        {
            new PowerStarFx(),
            new Particles(new("effect/spark")
            {
                Rate = radius * 6, Duration = 1, Loops = true, Life = new(0.4f, 0.9f), Radius = radius, Height = new(0, 4), Rise = new(2, 6),
                Size = new(0.8f, 1.6f), EndSize = 0.3f, Color = Color.Of(0xFFE36B), Glows = true,
            }),
        },
    };
}
