using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The films' meadow and its frame, and the hammer that repairs cards.</summary>
static class FilmSheet
{
    static readonly SKColor Iron = new(0x7C, 0x88, 0x98);

    public static void Draw(Atlas atlas)
    {
        ShopSheet.AddFreeChests(atlas);
        atlas.Add("anvil/hammer", new(-140, -150, 340, 60), 6, DrawHammer);
        FilmMeadow.Add(atlas);
        atlas.AddStretched("film/frame", new(72, 72), new(28, 28, 28, 28), DrawFrame);
    }

    /// <summary>The frame covers the corners of whatever is below it.</summary>
    static void DrawFrame(SKCanvas canvas, SKRect area)
    {
        using var brush = new Brush(canvas, 0);
        foreach (var (inset, width, colour) in (ReadOnlySpan<(float, float, SKColor)>)[(7, 14, Palette.Outline), (7, 8, Tints.Wood), (5.5f, 3, Tints.Wood.Mixed(SKColors.White, .3f))])
        {
            using var edge = Shapes.RoundBox(SKRect.Inflate(area, -inset, -inset), 18 - inset);
            brush.Line(edge, colour, width);
        }
    }

    /// <summary>Held at its right end; its pivot is the face that strikes.</summary>
    static void DrawHammer(Brush brush)
    {
        brush.Canvas.Translate(0, -54);
        brush.Shape("M20,-8 L290,-20 Q306,-20 306,-2 V6 Q306,24 290,24 L20,14 Z", Palette.Wood, 7);
        brush.Shape("M212,-18 L290,-21 Q306,-20 306,-2 V6 Q306,24 290,25 L212,21 Z", Palette.Leather, 6);
        brush.Shape("M-44,-62 H44 L50,-44 V40 L58,54 H-58 L-50,40 V-44 Z", Iron, 12);
        brush.Fill("M-38,-52 H-18 V44 H-44 L-38,34 Z", Iron.Mixed(SKColors.White, .4f));
        brush.Fill("M-52,26 H52 V33 H-52 Z", Palette.Gold);
    }
}
