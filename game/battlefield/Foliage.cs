namespace Skirmora.Environments;

/// <summary>Lets a tree sway in the wind, and rustle when somebody comes or goes under it.</summary>
public sealed class Foliage(Sprite tree) : Component, IFrame
{
    /// <summary>How far the wind bends it to each side, in degrees.</summary>
    const float Sway = 0.9f;

    const float RustleTime = 0.8f;

    /// <summary>How often the tree rocks to and fro in that time.</summary>
    const int Swings = 4;

    /// <summary>Gusts reach one tree after the other.</summary>
    float delay;
    double rustlesUntil;

    /// <summary>In degrees.</summary>
    float rustling;

    protected override void Activated() => delay = (Object.Position.X - Object.Position.Z) * 0.06f;

    /// <summary>No tween: swarms come and go all the time, and theirs would be the most garbage of a battle.</summary>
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
