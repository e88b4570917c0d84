/*
 * Registers small symbols and a few larger effects in the atlas, all of them through AddFixed, so
 * they don't stretch. Most symbols go through AddMark, which gives them a common square, and
 * through Star or Stroke, which give them a common look. Everything is drawn round (0, 0), and
 * layers are painted from the widest to the narrowest, so their order makes the outlines.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Stars, ticks, arrows, a ring and the light behind a reward; their pivot is the centre.</summary>
static class Marks
{
    public static void Add(Atlas atlas)
    {
        AddMark(atlas, "star/full", canvas => Star(canvas, Tints.Yellow.Mixed(new(0xFF, 0xE1, 0x3C), .6f)));
        AddMark(atlas, "star/empty", canvas => Star(canvas, new(0x6E, 0x5C, 0x58)));
        AddMark(atlas, "mark/tick", canvas => Stroke(canvas, "M-13,1 L-4,11 L14,-10", Tints.Green));
        AddMark(atlas, "mark/cross", canvas => Stroke(canvas, "M-11,-11 L11,11 M11,-11 L-11,11", Tints.Red));
        AddMark(atlas, "mark/close", canvas => Stroke(canvas, "M-10,-10 L10,10 M10,-10 L-10,10", Palette.White));
        AddMark(atlas, "mark/plus", canvas => Stroke(canvas, "M-13,0 H13 M0,-13 V13", Tints.Green));
        AddMark(atlas, "mark/left", canvas => Stroke(canvas, "M6,-13 L-7,0 L6,13", Palette.White));
        AddMark(atlas, "mark/right", canvas => Stroke(canvas, "M-6,-13 L7,0 L-6,13", Palette.White));
        AddMark(atlas, "mark/magnet", Magnet);
        atlas.AddFixed("ring", new(-52, -52, 52, 52), Ring);
        // The bounds reach much further right and down than left and up, because the fingertip is
        // at (0, 0) and the hand hangs below it.
        atlas.AddFixed("hand", new(-16, -16, 80, 96), Hand);
        atlas.AddFixed("shine", new(-110, -110, 110, 110), Shine);
    }

    /// <summary>
    /// Drawings must stay within 24 units of the centre; AddFixed turns the square of 48 into 72
    /// pixels.
    /// </summary>
    static void AddMark(Atlas atlas, string name, Action<SKCanvas> draw) => atlas.AddFixed(name, new(-24, -24, 24, 24), draw);

    static void Star(SKCanvas canvas, SKColor colour)
    {
        // The star starts out small and sharp. Stroking and filling it with a round join of width
        // 6 adds 3 on all sides and rounds the points, and GetFillPath turns the result into a
        // path that the brush can outline like any other.
        using var sharp = Shapes.Star(5, 16, 8.2f);
        using var round = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 6, StrokeJoin = SKStrokeJoin.Round };
        using var star = round.GetFillPath(sharp);
        // A quarter turn anticlockwise about (0, 0) brings a point on the right to the top. It
        // changes the path in place, so it has to come before the drawing.
        star.Transform(SKMatrix.CreateRotationDegrees(-90));
        using var brush = new Brush(canvas, 3);
        brush.Shape(star, colour);
    }

    /// <summary>A thick stroke with the common outline and a darker lower half.</summary>
    static void Stroke(SKCanvas canvas, string path, SKColor colour)
    {
        using var brush = new Brush(canvas, 3);
        brush.Line(path, Palette.Outline, 15);
        brush.Line(path, colour.Shaded(), 9);
        // Moves the last layer alone up and to the left. Under a level stroke 1 + 1.2 = 2.2 of the
        // shaded colour stays visible, above it none. The shift isn't undone, so anything drawn
        // later on this canvas would be moved too.
        canvas.Translate(-.7f, -1.2f);
        brush.Line(path, colour, 7);
    }

    public static void Magnet(SKCanvas canvas)
    {
        // The two paths can be joined as text because the second starts with its own M. One
        // outline pass then runs under both before they get their separate colours.
        const string bow = "M-11,-2 V1 A11,11 0 0 0 11,1 V-2", poles = "M-11,-13 V-6 M11,-13 V-6";
        using var brush = new Brush(canvas, 3);
        brush.Line(bow + poles, Palette.Outline, 14);
        brush.Line(poles, Palette.White, 8);
        brush.Line(bow, Tints.Red, 8);
    }

    /// <summary>The ring that fills up while a finger is held down.</summary>
    static void Ring(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        // The arc stops at -0.01 because SVG leaves out an arc that ends exactly where it starts;
        // Z closes the tiny gap. Half the outline's width puts the outer edge at 42 + 8.5 = 50.5,
        // inside the bounds of 52.
        const string circle = "M0,-42 A42,42 0 1 1 -0.01,-42 Z";
        brush.Line(circle, Palette.Outline, 17);
        brush.Line(circle, Palette.White, 10);
    }

    /// <summary>Shows where to tap; its pivot is the finger's tip.</summary>
    static void Hand(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        // The sleeve comes first so that the hand covers its upper end.
        brush.Shape("M30,66 L58,52 L66,70 L38,84 Z", Tints.Blue, 4);
        brush.Shape("""
            M2,4 Q8,-4 15,4 L29,25 Q34,19 40,25 Q46,20 51,28 Q58,27 60,36 Q66,52 56,60
            L36,70 Q26,70 18,60 L3,44 Q0,35 9,35 L17,39 L3,12 Q0,8 2,4 Z
            """, Palette.White, 5);
        brush.Line("M30,26 L35,36 M41,27 L45,35 M51,30 L54,36", Palette.Outline, 2.4f);
    }

    /// <summary>Rays that turn slowly behind a reward.</summary>
    static void Shine(SKCanvas canvas)
    {
        var glow = new SKColor(0xFF, 0xE0, 0x70);
        // The light has faded out at 108, before the rays end: their straight far edge is at least
        // 110 × cos 8° = 108.9 from the centre, so it doesn't show.
        using var fade = SKShader.CreateRadialGradient(default, 108,
            [glow.Mixed(SKColors.White, .4f).WithAlpha(230), glow.WithAlpha(120), glow.WithAlpha(0)], [0, .5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        // Twelve rays, each 16 degrees wide, with gaps of 14 degrees between them.
        for (var angle = 0; angle < 360; angle += 30)
        {
            using var ray = Shapes.Polygon([default, Shapes.Polar(angle - 8, 110), Shapes.Polar(angle + 8, 110)]);
            canvas.DrawPath(ray, paint);
        }
    }
}
