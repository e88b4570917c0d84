using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Pictures of a fixed size that carry a number, an icon or a meaning of their own; their pivot is the centre.</summary>
static class Emblems
{
    public static void Add(Atlas atlas)
    {
        atlas.AddFixed("level", new(-32, -32, 32, 32), canvas => Rosette(canvas, 12, 27, Tints.Blue));
        atlas.AddFixed("burst/red", new(-54, -54, 54, 54), canvas => Rosette(canvas, 16, 49, Tints.Red));
        atlas.AddFixed("burst/yellow", new(-54, -54, 54, 54), canvas => Rosette(canvas, 16, 49, Tints.Yellow));
        atlas.AddFixed("pointer", new(-36, -52, 36, 36), Pointer);
        atlas.AddFixed("chains", new(-110, -110, 110, 110), Chains);
        atlas.AddFixed("check/off", new(-20, -20, 20, 20), canvas => new Box(Tints.Parchment, 8, 0).Draw(canvas, new(-18, -18, 18, 18)));
        atlas.AddFixed("check/on", new(-20, -20, 20, 20), canvas =>
        {
            new Box(Tints.Green, 8, 0).Draw(canvas, new(-18, -18, 18, 18));
            using var brush = new Brush(canvas, 0);
            brush.Line("M-8,0 L-2,7 L9,-7", Palette.Outline, 10);
            brush.Line("M-8,0 L-2,7 L9,-7", SKColors.White, 5);
        });
    }

    static void Rosette(SKCanvas canvas, int points, float reach, SKColor colour)
    {
        using var brush = new Brush(canvas, 3);
        using var star = Shapes.Star(points, reach, reach * .86f);
        brush.Shape(star, colour.Times(.8f), 3);
        using var disc = Shapes.Circle(0, 0, reach * .74f);
        brush.Fill(disc, colour);
    }

    /// <summary>Points up at something out of view. White, so that the game can give it an army's colour.</summary>
    static void Pointer(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        brush.Shape("M0,-46 L17,-24 A29,29 0 1 1 -17,-24 Z", SKColors.White, 4);
        brush.Oval(default, 22, 22, Palette.Outline.WithAlpha(60));
    }

    /// <summary>Chains crossed over something locked.</summary>
    static void Chains(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 2.5f);
        foreach (var angle in (ReadOnlySpan<int>)[45, -45])
        {
            canvas.Save();
            canvas.RotateDegrees(angle);
            for (var x = -122; x <= 122; x += 36)
                Link(brush, x, 9);
            for (var x = -104; x <= 104; x += 36)
                Link(brush, x, 0);
            canvas.Restore();
        }
        brush.Line("M-15,-8 V-22 A15,15 0 0 1 15,-22 V-8", Palette.Outline, 14);
        brush.Line("M-15,-8 V-22 A15,15 0 0 1 15,-22 V-8", Palette.Steel, 8);
        using var body = Shapes.RoundBox(new(-27, -12, 27, 32), 8);
        brush.Shape(body, Palette.Gold, 5);
        brush.Oval(new(0, 6), 5, 5, Palette.Outline);
        brush.Line("M0,8 V17", Palette.Outline, 5);
    }

    /// <summary>A link of the chain, seen from above, or edge-on if it has no height.</summary>
    static void Link(Brush brush, float x, float height)
    {
        using var link = Shapes.RoundBox(new(x - 15, -height, x + 15, height), height);
        brush.Line(link, Palette.Outline, 11);
        brush.Line(link, Palette.Steel.Times(height > 0 ? .86f : 1), 6);
    }
}
