namespace Skirmora.SwarmLogic;

// What a unit does where two swarms meet: it rushes at the enemy and strikes. A unit that is struck flashes, and falls or changes sides.
public sealed partial class Boid
{
    /// <summary>
    /// Seconds from the start of a fight until the first blows land. The attack starts with its second page, because a quick blow feels strong.
    /// </summary>
    public const float ImpactTime = 2 / Figure.FramesPerSecond;

    /// <summary>Seconds that it takes a unit to rush forward and back, or to be thrown.</summary>
    const float PushTime = 0.4f;

    const float FlashTime = 0.06f, GlowTime = 0.16f;

    /// <summary>Enough of each figure still shows through that units struck side by side don't melt into one patch.</summary>
    static readonly Color Struck = Color.White.WithAlpha(0.6f);

    static readonly Color Gold = Color.Of(0xFFE36B).WithAlpha(0.65f);

    /// <summary>In units per second.</summary>
    const float WaveSpeed = 30;

    /// <summary>How many units a soldier rushes forward, and how many he is thrown back when he falls.</summary>
    const float Rush = 2.8f, Throw = 2.5f;

    /// <summary>How many units a cheering soldier leaps.</summary>
    const float Leap = 1.5f;

    /// <summary>Soldiers within this distance of the enemy's swarm rush at it: about two rows.</summary>
    const float Reach = 4;

    /// <summary>How many seconds later a soldier strikes for each unit that he stands farther back.</summary>
    const float Lag = 0.02f;

    Vector3 toEnemy;

    /// <summary>How far a blow moves the unit at most, and how far it has moved it at the moment.</summary>
    Vector3 push, pushed;
    double pushedAt;
    Color flashColor;
    double flashesFrom, flashesUntil;

    /// <summary>The distance to the edge of the enemy's swarm when the last fight began.</summary>
    public float EnemyDistance { get; private set; }

    /// <summary>Faces an enemy swarm, and strikes if it is near enough.</summary>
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

    /// <summary>Fights on for this many seconds, is struck, and runs to a place among the winners.</summary>
    public void ChangeSides(Troop winner, Vector3 slot, float delay)
    {
        var (place, ownColor) = (Object.Position, figure);
        Follow(winner, slot);
        figure = ownColor;
        Show(SwarmAnimation.Fight, Figure.FacingOf(toEnemy));
        Stay(place, delay);
    }

    /// <summary>Leaps and shines when a wave from the swarm's middle passes.</summary>
    public void Swell()
    {
        var delay = CurrentLocalPosition.Length() / WaveSpeed;
        Push(Vector3.UnitY * Leap, delay);
        Flash(Gold, delay, GlowTime);
    }

    /// <summary>Leaps for joy, and cries out if there is time for it.</summary>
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

    /// <summary>Adds the effect of blows to the unit's place.</summary>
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
