namespace Skirmora.FX;

/// <summary>Builds the pooled effects of fights and deaths.</summary>
public static class FightEffects
{
    /// <summary>Helmets or axes that whirl through the air and lie on the ground for a moment.</summary>
    /// <param name="rate">How many pieces fly off per second.</param>
    public static Burst Gear(string picture, float rate, float seconds) => new(picture)
    {
        Rate = rate,
        Duration = seconds,
        Life = new(0.7f, 1.1f),
        Radius = 1.5f,
        Height = 2,
        Speed = new(2, 7),
        Rise = new(17, 25),
        Gravity = 60,
        Size = new(0.7f, 0.9f),
        EndSize = 0.7f,
        EndColor = Color.White,
        Roll = new(0, 360),
        Spin = new(-900, 900),
    };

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

    /// <summary>The effect when a swarm is wiped out: dust where its last soldiers stood, and a blast from the last blow.</summary>
    public static SceneObject BuildDeathCloud()
    {
        Particles dust = new(new("effect/dust")
        {
            Rate = 16,
            Duration = 1,
            Life = new(0.4f, 0.7f),
            Radius = 3.5f,
            Speed = new(0, 2),
            Rise = new(0.5f, 2),
            Size = new(0.6f, 1),
        });
        Particles blows = new(new("effect/hit")
        {
            Rate = 25,
            Duration = Troop.LastBlow,
            Life = 0.25f,
            Radius = 3.5f,
            Height = new(1, 3),
            Size = new(0.6f, 1.1f),
            Roll = new(0, 360),
        })
        { Order = 1 };
        Particles blast = new(new("effect/dust")
        {
            Rate = 500,
            Duration = 0.05f,
            Life = new(0.4f, 0.7f),
            Radius = 1.5f,
            Speed = new(14, 22),
            Rise = new(1, 4),
            Drag = 3,
            Size = new(1, 1.6f),
            EndSize = 1.3f,
        });
        Particles helmets = new(Gear("gear/helmet", 7, Troop.LastBlow)), axes = new(Gear("gear/axe", 7, Troop.LastBlow));
        var wave = new Ring { Width = 1.2f };
        return new("death cloud") { Components = { dust, blows, helmets, axes, blast, wave, new DeathCloudFx(blast, wave) } };
    }
}
