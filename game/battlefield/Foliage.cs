namespace Skirmora.Environments;

/// <summary>Makes a tree sway in the wind, and rustle when somebody enters or leaves it.</summary>
public sealed class Foliage(Sprite tree) : Component, IFrame
{
    /// <summary>How far the wind bends it to each side, in degrees.</summary>
    const float Sway = 0.9f;

    const float RustleTime = 0.8f;

    /// <summary>How many times the tree rocks back and forth while it rustles.</summary>
    const int Swings = 4;

    /// <summary>Depends on the tree's place, so that gusts reach one tree after another.</summary>
    float delay;
    double rustlesUntil;

    /// <summary>How far the tree rocks when it starts to rustle, in degrees.</summary>
    float rustling;

    protected override void Activated() => delay = (Object.Position.X - Object.Position.Z) * 0.06f;

    /// <summary>Makes the tree rustle. Doesn't use a tween, because swarms cause this so often that the tweens would allocate too much memory.</summary>
    public void Rustle()
    {
        if (tree.IsInView && Time.Now >= rustlesUntil)
            (rustlesUntil, rustling) = (Time.Now + RustleTime, Dice.Effects.Float(0.5f, 2));
    }

    void IFrame.Frame()
    {
        if (!tree.IsInView)
            return;
        var gust = 0.6f + 0.4f * Time.Wave(Time.Now, 0.5f, -delay);
        var left = Math.Max(0, (float)(rustlesUntil - Time.Now) / RustleTime);
        tree.Roll = Sway * gust * Time.Wave(Time.Now, 1.7f, -4 * delay) + rustling * left * MathF.Sin(MathF.Tau * Swings * left);
    }
}
