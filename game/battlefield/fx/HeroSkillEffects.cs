namespace Skirmora.FX;

/// <summary>Builds the effects of heroes' skills. Effects that surround a swarm or fill an area are made for a radius of 1.</summary>
public static class HeroSkillEffects
{
    static readonly Color Storm = Color.Of(0x9FD8FF), Gold = Color.Of(0xFFE08A), Magic = Color.Of(0xB98CFF), Ember = Color.Of(0xFFB43C);

    /// <summary>Shows a hero's face, drawn in front of all upright objects.</summary>
    public static SceneObject BuildCall()
    {
        var (disc, face) = (new Sprite("hero/disc") { Order = 4 }, new Sprite { Order = 5 });
        return new("hero") { Components = { disc, face, new HeroCallFx(disc, face) } };
    }

    /// <summary>The wind and dust behind a charging army, or fire behind a strong one. It faces the direction of the charge.</summary>
    public static SceneObject BuildCharge(bool isStrong)
    {
        var wind = new Sprite("ground/haste") { Lies = true, Order = -1, Color = isStrong ? Ember : Gold };
        wind.Stretch = new Vector2(1.9f, 2.6f) / wind.Picture!.Size.X;
        var trail = new SceneObject("trail")
        {
            LocalPosition = -0.7f * Vector3.UnitZ,
            LocalAngle = 180,
            Components =
            {
                new Particles(new("effect/dust")
                {
                    Rate = 50, Duration = 1, Loops = true, Life = new(0.3f, 0.7f), Radius = 0.7f, Width = 30, Speed = new(0.3f, 1), Rise = new(0.05f, 0.4f),
                    Size = new(0.12f, 0.3f), EndSize = 1.8f,
                }),
            },
        };
        if (isStrong)
            trail.Components.Add(new Particles(new("effect/fire")
            {
                Rate = 50,
                Duration = 1,
                Loops = true,
                Life = new(0.2f, 0.5f),
                Radius = 0.6f,
                Width = 20,
                Speed = new(0.6f, 2),
                Size = new(0.08f, 0.16f),
                EndSize = 0.3f,
                EndColor = Ember.WithAlpha(0),
            })
            { Order = 1 });
        return new("charge")
        {
            Components = { new HeroAuraFx(), new Ring { Width = 0.05f, Color = Ember, Fill = Ember.WithAlpha(0.22f), Order = -1 } },
            Children = { new("wind") { LocalPosition = -0.9f * Vector3.UnitZ, Components = { wind } }, trail },
        };
    }

    /// <summary>A dome of light over an army that nobody can harm.</summary>
    public static SceneObject BuildShield(bool isStrong)
    {
        var color = isStrong ? Ember : Gold;
        var dome = new Sprite($"hero-skill/dome/{(isStrong ? 1 : 0)}") { Order = 2 };
        dome.Stretch = new(2.3f / dome.Picture!.Size.X);
        return new("shield")
        {
            Components =
            {
                new HeroAuraFx(),
                dome,
                new Ring { Radius = 1.15f, Width = isStrong ? 0.14f : 0.08f, Color = color, Fill = color.WithAlpha(0.25f), Order = -1 },
                new Particles(new("effect/spark")
                {
                    Rate = isStrong ? 50 : 30, Duration = 1, Loops = true, Life = new(0.5f, 1), Radius = 1.1f, Rise = new(0.3f, 0.8f),
                    Size = new(0.1f, 0.25f), EndSize = 0.3f, Color = color, Glows = true,
                }) { Order = 2 },
            },
        };
    }

    /// <summary>The sparks around a hero who calls down lightning.</summary>
    public static SceneObject BuildLightningCall() => new("call")
    {
        Components =
        {
            new Particles(new("effect/spark")
            {
                Count = 16, Rate = 50, Duration = 0.5f, Life = new(0.3f, 0.6f), Radius = 3, Height = new(1, 4), Speed = new(0, 4), Rise = new(12, 26),
                Size = new(0.8f, 1.6f), EndSize = 0.3f, Color = Storm, Glows = true,
            }) { Order = 2 },
        },
    };

    /// <summary>Lightning that strikes an area, with more bolts for a storm.</summary>
    public static SceneObject BuildLightning(bool isStorm) => new("lightning")
    {
        Components =
        {
            // The bolts are spaced out, because overlapping ones would look like a white wall.
            new Particles(new("effect/lightning")
            {
                Count = isStorm ? 4 : 2, Rate = isStorm ? 16 : 6, Duration = 0.45f, Life = new(0.14f, 0.24f), Radius = 0.85f,
                Size = isStorm ? new(0.2f, 0.3f) : new(0.18f, 0.24f), EndSize = 1, EndColor = Color.White.WithAlpha(0.5f),
            }) { Order = 3 },
            new Particles(new("effect/hit") { Count = 1, Life = 0.3f, Size = 0.6f, Color = Storm }) { Order = 2 },
            new Particles(new("effect/spark")
            {
                Count = isStorm ? 40 : 24, Life = new(0.3f, 0.7f), Radius = 0.8f, Speed = new(0.2f, 1), Rise = new(0.3f, 1.4f), Gravity = 2.5f,
                Size = new(0.06f, 0.14f), EndSize = 0.3f, Color = Storm, Glows = true,
            }) { Order = 2 },
            new Particles(new("effect/smoke") { Count = 10, Life = new(0.7f, 1.2f), Radius = 0.8f, Rise = new(0.1f, 0.4f), Size = new(0.15f, 0.3f), EndSize = 1.7f }),
        },
    };

    /// <summary>The effect when a terror goat runs over soldiers.</summary>
    public static SceneObject BuildGoatHit() => new("run over")
    {
        Components =
        {
            new Particles(new("effect/hit") { Count = 1, Life = 0.3f, Size = 2.6f, Height = 2 }) { Order = 2 },
            new Particles(new("effect/dust")
            {
                Count = 18, Life = new(0.4f, 0.8f), Radius = 2, Speed = new(3, 12), Rise = new(3, 9), Drag = 2, Size = new(0.8f, 1.6f), EndSize = 1.5f,
            }) { Order = 1 },
        },
    };

    /// <summary>The explosion of a terror goat.</summary>
    public static SceneObject BuildGoatExplosion() => new("explosion")
    {
        Components =
        {
            new Particles(new("effect/hit") { Count = 1, Life = 0.35f, Size = 0.7f, Height = 0.1f }) { Order = 2 },
            new Particles(new("effect/fire")
            {
                Count = 70, Life = new(0.4f, 0.9f), Radius = 0.5f, Speed = new(0.4f, 2), Rise = new(0.4f, 1.6f), Gravity = 2.6f, Drag = 1.5f,
                Size = new(0.08f, 0.18f), EndSize = 0.3f, EndColor = Ember.WithAlpha(0),
            }) { Order = 1 },
            new Particles(new("effect/smoke")
            {
                Count = 36, Life = new(0.9f, 1.6f), Radius = 0.8f, Speed = new(0.1f, 0.6f), Rise = new(0.2f, 0.7f), Drag = 1, Size = new(0.12f, 0.22f), EndSize = 1.8f,
            }),
        },
    };

    /// <summary>The whirl of light in which a leaping army vanishes, or from which it emerges.</summary>
    public static SceneObject BuildLeap(bool isStart) => new("leap")
    {
        Components =
        {
            new Particles(new("effect/spark")
            {
                Count = 20, Rate = 80, Duration = 0.6f, Life = new(0.4f, 0.9f), Radius = 6, Height = isStart ? new(0, 1) : new(5, 12),
                Rise = isStart ? new(8, 18) : new(-14, -6), Size = new(0.9f, 2), EndSize = 0.3f, Color = Magic, Glows = true,
            }) { Order = 2 },
            new Particles(new("effect/steam")
            {
                Count = 14, Life = new(0.5f, 1), Radius = 5, Speed = new(1, 5), Rise = new(1, 4), Size = new(1.5f, 3), EndSize = 1.6f,
                Color = Magic.WithAlpha(0.7f), EndColor = Magic.WithAlpha(0),
            }) { Order = 1 },
        },
    };
}
