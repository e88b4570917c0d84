/*
 * Draws a chest in six steps of opening and adds each as a picture. Add turns the frame number
 * into a share from 0 to 1, and Draw picks one of two lids by it: the front of a closing lid, or
 * the inside of a raised one with light and contents. The body is shared by both, and the caller's
 * delegate draws what lies inside.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A chest that opens in a few pictures, "NAME/0" to "NAME/5"; its foot is the pivot.</summary>
sealed class BigChest(SKColor wood, SKColor metal, Action<Brush, (float X, float Y)[]> drawContents)
{
    const int Frames = 6;
    const float Scale = 3.2f;

    static readonly SKColor Light = new(0xFF, 0xF0, 0xA8);

    /// <summary>The same chest as on the islands, but with nothing to see in it except light, because it can hold anything.</summary>
    public static readonly BigChest Gift = new(Treasures.Oak, Treasures.Coin, static (brush, _) =>
    {
        // Three fields of light, each smaller and brighter than the last, make a glow with a white
        // core. The places offered for contents are ignored.
        brush.Fill("M-37,-32 L-32,-50 Q0,-74 32,-50 L37,-32 Z", Light.WithAlpha(150));
        brush.Fill("M-30,-32 L-25,-45 Q0,-62 25,-45 L30,-32 Z", Light);
        brush.Fill("M-19,-32 Q0,-58 19,-32 Z", SKColors.White);
    });

    public void Add(Atlas atlas, string name)
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            // Gives 0, .2, .4, .6, .8 and 1. The f matters: whole numbers would give 0 until the
            // last frame.
            var open = frame / (Frames - 1f);
            atlas.Add($"{name}/{frame}", new(-200, -330, 200, 60), canvas =>
            {
                canvas.Scale(Scale);
                using var brush = new Brush(canvas, 2.2f);
                Draw(brush, open);
            });
        }
    }

    void Draw(Brush brush, float open)
    {
        brush.Shadow(new(5, 1), 50, 14);
        // Until the lid is half open, its front shows and gets lower; after that, its inside shows.
        if (open > .5f)
        {
            // The raised lid stands behind the body, so it is drawn first. Its top goes from about
            // -54 at .6 to -80 at 1.
            DrawLid(brush, -34 - 46 * (open - .3f) / .7f, wood.Times(.72f), metal.Times(.85f));
            brush.Shape("M-38,-30 L-34,-44 H34 L38,-30 Z", Light, 0);
            drawContents(brush, [(-25, -40), (25, -40), (-12, -46), (13, -46), (0, -52), (-6, -38), (9, -38)]);
        }
        Treasures.DrawBody(brush, wood, metal);
        // The closed lid lies in front, so it follows the body. From 0 to .4 its height shrinks
        // from 31 to 21.7.
        if (open <= .5f)
            DrawClosedLid(brush, -33 - 4 * open, 31 * (1 - .75f * open));
    }

    static void DrawLid(Brush brush, float top, SKColor wood, SKColor metal)
    {
        // Path data needs a point in its decimals, whatever the culture of the machine.
        brush.Shape(FormattableString.Invariant($"M-43,-34 L-38,{top} Q0,{top - 12} 38,{top} L43,-34 Z"), wood, 5);
        // Bands are 9 wide, so left edges at -28 and 19 place them evenly about the middle.
        foreach (var x in (ReadOnlySpan<int>)[-28, 19])
            brush.Shape(FormattableString.Invariant($"M{x},-34 V{top - 4} H{x + 9} V-34 Z"), metal, 3);
    }

    void DrawClosedLid(Brush brush, float bottom, float height)
    {
        var top = bottom - height;
        brush.Shape(FormattableString.Invariant(
            $"M-43,{bottom} Q-43,{top} -24,{top} H24 Q43,{top} 43,{bottom} Z"), wood.Mixed(SKColors.White, .12f), 7);
        foreach (var x in (ReadOnlySpan<int>)[-28, 19])
            brush.Shape(FormattableString.Invariant($"M{x},{bottom} V{top} H{x + 9} V{bottom} Z"), metal, 3);
        var hasp = bottom - 8;
        brush.Shape(FormattableString.Invariant($"M-10,{hasp} H10 V{hasp + 18} L0,{hasp + 25} L-10,{hasp + 18} Z"), metal, 3);
        brush.Oval(new(0, hasp + 10), 3, 3.4f, Palette.Outline);
        brush.Line(FormattableString.Invariant($"M0,{hasp + 11} V{hasp + 16}"), Palette.Outline, 2.6f);
    }
}
