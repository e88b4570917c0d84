namespace Skirmora.Environments;

/// <summary>Gulls circling above an island's shore.</summary>
/// <param name="reach">Half the width and depth of their oval path.</param>
public sealed class Gulls(Vector2 reach) : Component, IFrame
{
    const int Count = 9;
    const float Height = 16, Speed = 11, FramesPerSecond = 9;

    /// <summary>A drawing order above everything that stands on the ground.</summary>
    const short Order = 50;

    struct Gull
    {
        public Sprite Bird;
        public Sprite Shadow;
        public double Turn;
        public double Flight;
    }

    readonly Picture[] frames = Pictures.Frames("gull");
    readonly Gull[] gulls = new Gull[Count];

    protected override void Created()
    {
        for (var i = 0; i < Count; i++)
        {
            // The gulls fly in three flocks.
            var turn = i / 3 * 2.1f + i % 3 * 0.06f + Dice.Effects.Float(0, 0.04f);
            gulls[i] = new()
            {
                Bird = new() { Order = Order },
                Shadow = new("ground/shadow") { Lies = true, Alpha = 0.35f },
                Turn = turn,
                Flight = i * 2.3f,
            };
            Object.Children.Add(new("gull") { Components = { gulls[i].Bird } });
            Object.Children.Add(new("shadow") { LocalScale = new(0.22f), Components = { gulls[i].Shadow } });
        }
    }

    void IFrame.Frame()
    {
        foreach (ref var gull in gulls.AsSpan())
            Fly(ref gull);
    }

    void Fly(ref Gull gull)
    {
        gull.Turn += Speed * Time.Delta / reach.Length();
        gull.Flight += Time.Delta;
        // The oval path weaves in and out, so that the gulls fly over both sea and beach.
        var (sin, cos) = MathF.SinCos((float)(gull.Turn % Math.Tau));
        var wide = 1 + 0.12f * Time.Wave(gull.Turn, 5, gull.Flight * 0.1f);
        var place = new Vector3(reach.X * cos * wide, 0, reach.Y * sin * wide);
        var way = Camera.ToView(place - gull.Shadow.Object.LocalPosition);
        gull.Shadow.Object.LocalPosition = place;
        gull.Bird.Object.LocalPosition = place + new Vector3(-3, Height, 0);
        if (way != Vector2.Zero)
            gull.Bird.Roll = -float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
        // They glide more than they flap.
        var isFlapping = gull.Flight % 5 < 1.6f;
        gull.Bird.Picture = frames[isFlapping ? (int)(gull.Flight * FramesPerSecond) % frames.Length : 0];
    }
}
