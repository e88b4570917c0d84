/*
 * Composes each effect from several particle bursts on one new object, so nothing is shared
 * between two effects but the colour of embers. Arrows and fireballs come in two halves, one that
 * rises from the shooter and one for the place that is hit, and the caller has to show them one
 * after the other. Bursts with a Count appear at once, while those with a Rate keep coming for
 * their Duration. None of them loops, so each effect ends by itself. Order layers the parts:
 * arrows, balls and flashes have 2, fire has 1, and smoke and dust have none set.
 */
namespace Skirmora.FX;

/// <summary>Builds the pooled effects of ranged attacks. Effects that fill an area are made for a radius of 1.</summary>
public static class AttackEffects
{
    /// <summary>
    /// Tints burning arrows as they rise. With an alpha of 0, it is also the end colour of each
    /// fire burst, so that flames fade out instead of vanishing suddenly.
    /// </summary>
    static readonly Color Ember = Color.Of(0xFFB43C);

    /// <summary>Arrows that rain down for a second and stick in the ground for a moment.</summary>
    public static SceneObject BuildArrowHit(bool burns)
    {
        // Height, Rise and Life belong together: an arrow falls 4.8 * 0.5 = 2.4 units, so one that
        // starts between 2.2 and 2.6 ends within 0.2 of the ground. With a shorter life, it would
        // vanish in the air.
        Particles arrows = new(new("arrow/flying")
        {
            Rate = 90,
            Duration = 0.6f,
            Life = 0.5f,
            Radius = 1,
            Height = new(2.2f, 2.6f),
            Rise = -4.8f,
            Speed = new(-0.3f, 0.3f),
            Size = 0.9f,
            KeepsSize = true,
            Roll = 78,
            EndColor = Color.White,
        })
        { Order = 2 };
        // Lasts as long as arrows keep landing: the last one starts after 0.6 seconds and falls
        // for 0.5, which makes 1.1. Change this Duration along with those of the falling arrows.
        Particles stuck = new(new("arrow/stuck")
        {
            Rate = 70,
            Duration = 1.1f,
            Life = new(0.8f, 1.6f),
            Radius = 1,
            Size = 0.9f,
            KeepsSize = true,
        });
        // Stops together with the stuck arrows' burst, but each puff lives 0.5 seconds at most, so
        // the dust has settled by 1.6 seconds.
        Particles dust = new(new("effect/dust")
        {
            Rate = 30,
            Duration = 1.1f,
            Life = new(0.3f, 0.5f),
            Radius = 1,
            Rise = new(0.05f, 0.2f),
            Size = new(0.7f, 1.2f),
            KeepsSize = true,
        });
        // Both kinds of arrows share these three parts. Burning ones get fire as a fourth, drawn
        // above the stuck arrows and the dust but below the falling arrows.
        var hit = new SceneObject("arrows") { Components = { arrows, stuck, dust } };
        if (burns)
            hit.Components.Add(new Particles(new("effect/fire")
            {
                Rate = 24,
                Duration = 1.1f,
                Life = new(0.5f, 1),
                Radius = 1,
                Size = new(0.5f, 0.9f),
                KeepsSize = true,
                EndSize = 0.5f,
                EndColor = Ember.WithAlpha(0),
            })
            { Order = 1 });
        // The slowest part decides how long the effect needs: an arrow that sticks at 1.1 seconds
        // can stay for 1.6 more, until 2.7, while the fire is out by 2.1.
        return hit;
    }

    /// <summary>The effect when an army shoots: arrows that rise from among its soldiers.</summary>
    public static SceneObject BuildArrowFire(bool burns) => new("arrow fire")
    {
        Components =
        {
            new Particles(new("arrow/flying")
            {
                Rate = 60, Duration = 0.35f, Life = new(0.45f, 0.6f), Radius = 3, Height = new(1, 2), Rise = new(40, 55), Speed = new(0, 5),
                Size = 1, EndSize = 0.8f, Roll = -80, Color = burns ? Ember : Color.White,
            }) { Order = 2 },
        },
    };

    /// <summary>A ball of fire that rises from a catapult, with a tail of sparks.</summary>
    public static SceneObject BuildFireballUp() => new("thrown fireball")
    {
        Components =
        {
            new Particles(new("attack/fireball") { Count = 1, Life = 0.8f, Rise = 50, Gravity = 20, Roll = -90, EndSize = 0.7f, EndColor = Color.White }) { Order = 2 },
            new Particles(new("effect/fire")
            {
                Count = 16, Life = new(0.3f, 0.6f), Radius = 0.5f, Rise = new(14, 44), Gravity = 20, Size = new(0.5f, 1.1f), EndSize = 0.3f,
                EndColor = Ember.WithAlpha(0),
            }) { Order = 1 },
            new Particles(new("effect/smoke") { Count = 6, Life = new(0.5f, 0.9f), Radius = 0.8f, Rise = new(4, 16), Size = new(0.6f, 1), EndSize = 1.5f }),
        },
    };

    /// <summary>A ball of fire that bursts on the ground.</summary>
    public static SceneObject BuildFireballDown() => new("fireball")
    {
        Components =
        {
            new Particles(new("effect/hit") { Count = 1, Life = 0.25f, Size = 2.4f, Height = 1 }) { Order = 2 },
            new Particles(new("effect/fire")
            {
                Count = 14, Life = new(0.4f, 0.8f), Radius = 1.6f, Speed = new(2, 9), Rise = new(2, 9), Gravity = 18, Drag = 1,
                Size = new(0.6f, 1.1f), EndSize = 0.3f, EndColor = Ember.WithAlpha(0),
            }) { Order = 1 },
            new Particles(new("effect/smoke") { Count = 8, Life = new(0.7f, 1.1f), Radius = 1.5f, Rise = new(3, 7), Size = new(0.8f, 1.4f), EndSize = 1.6f }),
        },
    };

    /// <summary>The explosion of a bomb.</summary>
    public static SceneObject BuildBomb() => new("explosion")
    {
        Components =
        {
            new Particles(new("effect/hit") { Count = 1, Life = 0.35f, Size = 6, Height = 1 }) { Order = 2 },
            new Particles(new("effect/fire")
            {
                Count = 40, Life = new(0.4f, 0.9f), Radius = 3, Speed = new(6, 26), Rise = new(4, 18), Gravity = 30, Drag = 1.5f,
                Size = new(0.8f, 1.8f), EndSize = 0.3f, EndColor = Ember.WithAlpha(0),
            }) { Order = 1 },
            new Particles(new("effect/smoke")
            {
                Count = 26, Life = new(0.9f, 1.6f), Radius = 4, Speed = new(2, 10), Rise = new(3, 9), Drag = 1, Size = new(1.2f, 2.4f), EndSize = 1.8f,
            }),
        },
    };
}
