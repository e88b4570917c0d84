namespace Skirmora.Pickups;

/// <summary>Makes a free soldier sit around. Now and then he cheers or swings his axe to pass the time.</summary>
public sealed class SingleBoidIdleAnimation(Figure figure, Sprite sprite) : Component, IFrame
{
    const float IdleFramesPerSecond = 4;

    /// <summary>
    /// The chance that he does something else each time the sitting animation ends. It is low, because hundreds of busy soldiers would distract from the
    /// armies.
    /// </summary>
    const float Boredom = 0.08f;

    static readonly string[] Pastimes = ["collect", "attack"];

    readonly int facing = Figure.AnyFrontFacing();
    Picture[] frames = [];
    FlipBook book;
    bool isPlayingIdleAnimation;

    protected override void Activated()
    {
        Play("idle");
        book.SkipTo(Dice.Effects.Float(0, frames.Length));
    }

    void Play(string animation)
    {
        isPlayingIdleAnimation = animation != "idle";
        frames = figure.Frames(animation)[facing];
        book = new(0, facing, frames.Length, isPlayingIdleAnimation ? Figure.FramesPerSecond : IdleFramesPerSecond, loops: false);
    }

    void IFrame.Frame()
    {
        book.Advance(Time.Delta);
        if (book.HasEnded)
            Play(isPlayingIdleAnimation || !Dice.Effects.Chance(Boredom) ? "idle" : Dice.Effects.Pick(Pastimes));
        sprite.Picture = frames[book.Frame];
    }
}
