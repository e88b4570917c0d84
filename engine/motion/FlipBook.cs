namespace Skirmora.Engine;

/// <summary>Tracks which frame of its animation a figure shows. It is a struct, so that a loop can quickly advance an array of thousands.</summary>
/// <param name="animation">The caller's own number for the animation.</param>
/// <param name="facing">The caller's own number for the direction.</param>
/// <param name="count">How many frames the animation has.</param>
/// <param name="speed">Frames per second; negative values play from the last frame to the first.</param>
/// <param name="loops">Whether it starts over after the last frame instead of staying there.</param>
public struct FlipBook(int animation, int facing, int count, float speed, bool loops = true)
{
    readonly byte count = (byte)count;
    readonly bool loops = loops;
    float turned;

    public readonly byte Animation { get; } = (byte)animation;
    public byte Facing { readonly get; set; } = (byte)facing;
    public float Speed { readonly get; set; } = speed;

    /// <summary>Whether every frame has been shown once, even if the animation loops.</summary>
    public readonly bool HasEnded => turned >= count;

    /// <summary>The index of the frame to show.</summary>
    public readonly int Frame
    {
        get
        {
            if (turned <= 0)
                return Speed < 0 ? count - 1 : 0;
            var frame = loops ? (int)turned % count : Math.Min((int)turned, count - 1);
            return Speed < 0 ? count - 1 - frame : frame;
        }
    }

    /// <summary>Advances the animation by this much time.</summary>
    public void Advance(float seconds)
    {
        turned += seconds * MathF.Abs(Speed);
        // Over several days the number would grow too large for a float to count frames, and the figure would stand still.
        if (loops && turned >= 2 * count)
            turned = count + turned % count;
    }

    /// <summary>
    /// Continues from another frame, so that figures don't all walk in step. A negative number shows the first frame for that many frames longer.
    /// </summary>
    public void SkipTo(float frame) => turned = frame;
}
