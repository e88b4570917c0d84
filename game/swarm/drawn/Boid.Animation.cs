namespace Skirmora.SwarmLogic;

// Chooses a unit's picture. Whether it stands or runs depends only on its actual movement, so that nobody slides or runs on the spot.
public sealed partial class Boid
{
    /// <summary>The lowest speed, in units per second, at which a unit is shown running.</summary>
    const float LeastSpeed = 0.3f;

    /// <summary>Seconds between two idle animations of a standing soldier.</summary>
    static readonly Between Rest = new(2, 4);

    /// <summary>Random delay, in seconds, before each soldier turns or starts an animation, so that they don't all do so at the same moment.</summary>
    static readonly Between Reaction = new(0, 0.3f);

    /// <summary>Seconds from the start of a catapult's animation until it launches the fireball.</summary>
    const float LaunchTime = 0.23f;

    /// <summary>Where the catapult's arm stops, relative to the catapult.</summary>
    static readonly Vector3 ArmOfCatapult = new(0, 3, 0);

    Action Launch => field ??= LaunchFireball;

    Figure figure = null!;
    Picture[][] frames = [];
    FlipBook book;
    double turnsAt;

    SwarmAnimation Shown => (SwarmAnimation)book.Animation;

    /// <summary>Plays an animation after a short random delay, if it applies to this kind of unit.</summary>
    public void SetAnimation(SwarmAnimation swarmAnimation, Vector3 moveToDirection)
    {
        var isForThisKind = kind == BoidPool.PoolType.Dragon
            ? swarmAnimation is not (SwarmAnimation.Fight or SwarmAnimation.RangeAttack)
            : swarmAnimation != SwarmAnimation.Fire;
        if (!isForThisKind)
            return;
        var delay = Reaction.Draw();
        if (kind == BoidPool.PoolType.Catapult && swarmAnimation == SwarmAnimation.RangeAttack)
            After(delay + LaunchTime, Launch);
        if (isRunning)
            return;
        Show(swarmAnimation, Figure.FacingOf(moveToDirection));
        book.SkipTo(-Figure.FramesPerSecond * delay);
    }

    void LaunchFireball() => FXPool.Instance?.Play(FXPool.PoolType.FireballUp, Object.Position + ArmOfCatapult);

    void Show(SwarmAnimation animation, int facing)
    {
        frames = figure.Frames(NameOf(animation));
        var count = frames[facing].Length;
        if (animation == SwarmAnimation.Move)
        {
            // The frames of a run advance with distance, those of all other animations with time.
            book = new((int)animation, facing, count, count / figure.RunStride);
            book.SkipTo(Dice.Effects.Float(0, count));
        }
        else
            book = new((int)animation, facing, count, animation == SwarmAnimation.TeleportEnd ? -Figure.FramesPerSecond : Figure.FramesPerSecond, loops: false);
        if (animation == SwarmAnimation.Idle)
            StandStill();
        ShowPage();
    }

    static string NameOf(SwarmAnimation animation) => animation switch
    {
        SwarmAnimation.Idle => "idle",
        SwarmAnimation.Move => "run",
        SwarmAnimation.RangeAttack or SwarmAnimation.Fire => "shoot",
        SwarmAnimation.BoidDeath => "death",
        SwarmAnimation.Collect => "collect",
        _ => "attack",
    };

    void StandStill() => book.SkipTo(-Figure.FramesPerSecond * Rest.Draw());

    void ShowPage() => sprite.Picture = frames[book.Facing][book.Frame];

    void TurnTo(int facing)
    {
        if (facing == book.Facing)
            turnsAt = 0;
        else if (turnsAt == 0)
            turnsAt = pool.Now + Reaction.Draw();
        else if (pool.Now >= turnsAt)
            (book.Facing, turnsAt) = ((byte)facing, 0);
    }

    /// <summary>Advances the animation: by this distance if the unit is running, otherwise by time.</summary>
    void TurnPages(float distance, int facing)
    {
        var wanted = distance > LeastSpeed * Time.Delta ? SwarmAnimation.Move : SwarmAnimation.Idle;
        if (Shown != wanted && (Shown is SwarmAnimation.Idle or SwarmAnimation.Move || book.HasEnded))
            Show(wanted, wanted == SwarmAnimation.Move ? facing : book.Facing);
        if (Shown == SwarmAnimation.Move)
        {
            TurnTo(facing);
            book.Advance(distance);
        }
        else
            book.Advance(Time.Delta);
        if (Shown == SwarmAnimation.Idle && book.HasEnded)
            StandStill();
        ShowPage();
    }
}
