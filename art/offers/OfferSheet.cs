/*
 * Draws a notice board from back to front: posts, board, roof, paper and a gem. The brush draws on
 * the same canvas, so the turn before the paper also tilts the gem, whose shape comes from
 * Treasure.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The sign of the server's offers, which pay rubies: a board with notices.</summary>
static class OfferSheet
{
    public static void Draw(Atlas atlas) => atlas.AddWhole("offer/board", new(-64, -64, 64, 64), DrawBoard);

    static void DrawBoard(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 4);
        foreach (var x in (float[])[-38, 38])
        {
            using var post = Shapes.RoundBox(new(x - 7, -40, x + 7, 59), 4);
            brush.Shape(post, Palette.Wood);
        }
        using var board = Shapes.RoundBox(new(-54, -38, 54, 36), 5);
        brush.Shape(board, Palette.Oak, 5);
        brush.Line("M-50,-13 H50 M-50,12 H50", Palette.Oak.Shaded(), 3);
        brush.Shape("M0,-56 L60,-32 L54,-22 L0,-43 L-54,-22 L-60,-32 Z", Palette.Cloth, 4);
        canvas.RotateDegrees(-4);
        brush.Shape("M-36,-22 H18 V28 Q8,24 0,28 T-20,28 T-36,28 Z", Palette.White, 4);
        // The third line stops at -6 to leave room for the gem, whose left corner reaches about
        // -1.
        brush.Line("M-26,-10 H8 M-26,1 H8 M-26,12 H-6", Palette.Outline.WithAlpha(150), 4.5f);
        canvas.Translate(26, 18);
        canvas.Scale(.95f);
        Treasure.Gem(brush);
    }
}
