namespace Skirmora.SwarmLogic;

// Fights between units. They rush at the enemy and strike. A unit that is hit flashes, then dies or changes sides.
public sealed partial class Boid
{
    /// <summary>
    /// Seconds from the start of a fight until the first hits land. The attack animation skips its first frame, which makes it feel more powerful.
    /// </summary>
    public const float ImpactTime = 2 / Figure.FramesPerSecond;

    /// <summary>Seconds that it takes a unit to rush forward and return, or to be thrown back.</summary>
    const float PushTime = 0.4f;

    const float FlashTime = 0.06f, GlowTime = 0.16f;

    /// <summary>The flash of a unit that is hit. It is translucent, so that units side by side can still be told apart.</summary>
    static readonly Color Struck = Color.White.WithAlpha(0.6f);

    static readonly Color Gold = Color.Of(0xFFE36B).WithAlpha(0.65f);

    /// <summary>Soldiers celebrate a new level by leaping in a wave. This is the wave's speed, in units per second.</summary>
    const float WaveSpeed = 30;

    /// <summary>How far a soldier rushes forward, and how far he is thrown back when he dies, in units.</summary>
    const float Rush = 2.8f, Throw = 2.5f;

    /// <summary>How high a cheering soldier leaps, in units.</summary>
    const float Leap = 1.5f;

    /// <summary>Soldiers within this distance of the enemy's swarm rush at it. That is about two rows.</summary>
    const float Reach = 4;

    /// <summary>Delay of a soldier's strike, in seconds per unit of distance from the enemy.</summary>
    const float Lag = 0.02f;

    Vector3 toEnemy;

    /// <summary>The peak displacement of the unit's current rush, leap or throw, and its displacement now.</summary>
    Vector3 push, pushed;
    double pushedAt;
    Color flashColor;
    double flashesFrom, flashesUntil;

    /// <summary>The distance to the edge of the enemy's swarm when the last fight began.</summary>
    public float EnemyDistance { get; private set; }

    /// <summary>Turns towards an enemy swarm, and strikes if it is near enough.</summary>
    public void Meet(Vector3 center, float radius)
    {
        var way = (center - Object.Position) with { Y = 0 };
        (toEnemy, EnemyDistance) = (way.Direction(), way.Length() - radius);
        if (EnemyDistance > Reach || staysUntil > 0)
            return;
        var delay = Lag * Math.Max(0, EnemyDistance);
        Show(SwarmAnimation.Fight, Figure.FacingOf(toEnemy));
        book.SkipTo(1 - delay * Figure.FramesPerSecond);
        Push(toEnemy * Rush, delay);
    }

    /// <summary>Makes the soldier join the winners. He fights on for this many seconds, is hit, and then runs over to them.</summary>
    public void ChangeSides(Troop winner, Vector3 slot, float delay)
    {
        var (place, ownColor) = (Object.Position, figure);
        Follow(winner, slot);
        figure = ownColor;
        Show(SwarmAnimation.Fight, Figure.FacingOf(toEnemy));
        Stay(place, delay);
    }

    /// <summary>Celebrates a new level: the unit leaps and flashes when the wave from the swarm's centre reaches it.</summary>
    public void Swell()
    {
        var delay = CurrentLocalPosition.Length() / WaveSpeed;
        Push(Vector3.UnitY * Leap, delay);
        Flash(Gold, delay, GlowTime);
    }

    /// <summary>Makes the unit leap for joy. It also plays the cheering animation, unless it is busy.</summary>
    public void Cheer()
    {
        var delay = Reaction.Draw();
        Push(Vector3.UnitY * Leap, delay);
        if (isRunning || staysUntil > 0)
            return;
        Show(SwarmAnimation.Collect, Figure.AnyFrontFacing());
        book.SkipTo(-Figure.FramesPerSecond * delay);
    }

    void Push(Vector3 by, float delay) => (push, pushedAt) = (by, pool.Now + delay);

    void Flash(Color color, float delay = 0, float seconds = FlashTime) =>
        (flashColor, flashesFrom, flashesUntil) = (color, pool.Now + delay, pool.Now + delay + seconds);

    /// <summary>Applies the current displacement and flash.</summary>
    void Feel()
    {
        if (push != default)
        {
            var done = Math.Clamp((float)(pool.Now - pushedAt) / PushTime, 0, 1);
            var arc = MathF.Sin(done * MathF.PI);
            pushed = Shown == SwarmAnimation.BoidDeath ? push * Ease.OutSine(done) + Vector3.UnitY * arc : push * arc;
            Object.LocalPosition += pushed;
            if (done == 1)
                push = pushed = default;
        }
        if (flashesUntil == 0 || pool.Now < flashesFrom)
            return;
        sprite.Flash = flashColor;
        if (pool.Now >= flashesUntil)
            (sprite.Flash, flashesUntil) = (Color.Clear, 0);
    }
}
