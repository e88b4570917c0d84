/*
 * Paints a boat, a net, a weir, a rack of fish and driftwood from vector paths, and leaves the
 * trader's ship to Longship. Add gives the atlas a name, a number and a drawing routine for each
 * picture. The routines work from back to front: foam or shadow, then the body, then what overlaps
 * it, so moving a call changes what hides what. Since y grows downwards, heights are negative.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The islanders' fishing gear, and ships of strangers.</summary>
static class FishingThings
{
    static readonly SKColor Hull = new(0xB4, 0x7C, 0x48), Fish = new(0xC4, 0xD2, 0xDC),
        Drift = new(0xC0, 0xAC, 0x8E), Rope = new(0xE8, 0xD8, 0xB0);

    public static void Add(Atlas atlas)
    {
        Longship.Add(atlas, "trader", Tints.Blue, new(0xC8, 0x86, 0x3C));
        atlas.AddStanding("boat/afloat", 2.8f, brush =>
        {
            brush.Foam(2, 4, 48, 9);
            DrawBoat(brush);
        });
        atlas.AddStanding("boat/ashore", 2.8f, brush =>
        {
            brush.Shadow(new(6, 8), 66, 15);
            DrawBoat(brush);
        });
        atlas.AddStanding("net", 1.8f, DrawNet);
        atlas.AddStanding("weir", 2.4f, DrawWeir);
        atlas.AddStanding("rack", 2.4f, DrawRack);
        atlas.AddStanding("driftwood/0", 2.2f, brush => DrawDriftwood(brush, 1));
        atlas.AddStanding("driftwood/1", 2.2f, brush => DrawDriftwood(brush, -.8f));
    }

    /// <summary>
    /// Both boat pictures share this; the caller lays down foam or shadow first, because the hull
    /// must cover the middle of it.
    /// </summary>
    static void DrawBoat(Brush brush)
    {
        brush.Shape("M-64,-30 Q-30,-40 0,-40 Q34,-40 68,-32 Q58,4 34,11 Q0,17 -32,11 Q-56,4 -64,-30 Z", Hull, 8);
        brush.Shape("M-52,-27 Q-24,-35 0,-35 Q28,-35 56,-28 Q30,-15 0,-15 Q-28,-15 -52,-27 Z", Hull.Times(.55f), 0);
        brush.Shape("M-20,-34 L-10,-35 L-8,-15 L-20,-16 Z M18,-35 L28,-34 L28,-18 L18,-16 Z", Hull.Mixed(SKColors.White, .15f), 0);
        brush.Line("M-54,-10 Q0,10 58,-12", Hull.Times(.7f), 3);
        brush.Pole("M-8,-30 L-66,-4", Palette.Oak, 3.4f);
        brush.Shape("M-60,-10 L-78,-2 L-76,6 L-58,-3 Z", Palette.Oak, 2);
    }

    /// <summary>Floats in a wide arc; the net shimmers below them.</summary>
    static void DrawNet(Brush brush)
    {
        brush.Fill("M-92,6 Q0,-44 92,0 L80,24 Q0,-8 -80,28 Z", Rope.WithAlpha(46));
        brush.Line("M-92,6 Q0,-44 92,0", Rope.WithAlpha(210), 2);
        for (var i = 0; i <= 6; i++)
        {
            // The floats sit on the rope drawn above: this is its quadratic curve, worked out from
            // the ends (-92,6) and (92,0) and the control point (0,-44), where -88 is twice -44.
            // For i = 3, t and u are both .5, which gives (0,-20.5). Whoever bends the rope must
            // change these numbers too.
            var (t, u) = (i / 6f, 1 - i / 6f);
            var at = new SKPoint(-92 * u * u + 92 * t * t, 6 * u * u - 88 * t * u);
            brush.Oval(at + new SKPoint(0, 4), 11, 4.5f, SKColors.White.WithAlpha(150));
            using var ball = Shapes.Oval(at.X, at.Y, 7, 6.5f);
            brush.Shape(ball, i % 3 == 0 ? Palette.Cloth : Palette.White, 2.5f);
        }
    }

    /// <summary>Stakes in the water with a net between them, which catches fish as the tide goes out.</summary>
    static void DrawWeir(Brush brush)
    {
        (float X, float Y)[] stakes = [(-72, 20), (-50, -4), (-6, -14), (40, -6), (70, 16)];
        for (var i = 0; i < stakes.Length - 1; i++)
        {
            var ((x, y), (toX, toY)) = (stakes[i], stakes[i + 1]);
            // The control point is halfway along and 14 below the average of the upper corners, so
            // the top rope sinks by 7 in its middle.
            var (middle, sag) = ((x + toX) / 2, (y + toY) / 2 - 16);
            brush.Fill($"M{x},{y - 30} Q{middle},{sag} {toX},{toY - 30} V{toY} L{x},{y} Z", Rope.WithAlpha(80));
            brush.Line($"""
                M{x},{y - 30} Q{middle},{sag} {toX},{toY - 30} M{x},{y - 18} Q{middle},{sag + 8} {toX},{toY - 18}
                M{x},{y - 7} L{toX},{toY - 7}
                """, Rope.WithAlpha(190), 1.8f);
            for (var mesh = 1; mesh < 5; mesh++)
            {
                var (t, at) = (mesh / 5f, x + (toX - x) * mesh / 5f);
                // The term 28 * t * (1 - t) repeats the sag of the top rope, so that the threads
                // start on it and not above it.
                brush.Line($"M{at},{y + (toY - y) * t - 30 + 28 * t * (1 - t)} V{y + (toY - y) * t}", Rope.WithAlpha(110), 1.4f);
            }
        }
        foreach (var (x, y) in stakes)
        {
            brush.Oval(new(x, y + 2), 10, 4, SKColors.White.WithAlpha(190));
            brush.Pole($"M{x},{y} L{x + y * .1f},{y - 40}", Palette.Wood, 4);
        }
    }

    static void DrawRack(Brush brush)
    {
        brush.Shadow(new(5, 2), 56, 13);
        brush.Pole("M-52,4 L-40,-62 M-28,4 L-40,-62 M52,4 L40,-62 M28,4 L40,-62 M-50,-58 H50", Palette.Wood, 4);
        foreach (var x in (ReadOnlySpan<int>)[-26, -9, 9, 26])
            brush.Shape($"M{x},-56 Q{x + 8},-44 {x + 1},-28 L{x + 6},-20 H{x - 6} L{x - 1},-28 Q{x - 8},-44 {x},-56 Z", Fish, 2.5f);
    }

    static void DrawDriftwood(Brush brush, float side)
    {
        // A negative side mirrors the wood, while the absolute value keeps it upright: -.8 takes
        // the point (14,-30) to (-11.2,-24). Scaling affects only later drawing, so it comes
        // before the shadow.
        brush.Canvas.Scale(side, MathF.Abs(side));
        brush.Shadow(new(2, 3), 46, 9);
        brush.Shape("M-42,-2 Q-44,-12 -34,-12 Q-16,-8 2,-13 L14,-30 L22,-28 L16,-13 Q34,-15 44,-10 Q46,-3 38,0 Q0,8 -42,-2 Z", Drift, 4);
        brush.Line("M-28,-6 Q-8,-2 10,-6 M18,-7 H32", Drift.Times(.72f), 2);
    }
}
