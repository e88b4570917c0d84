using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Potions by what they do, and the light on cards.</summary>
static class PotionSheet
{
    static readonly SKColor Teal = new(0x2F, 0x9E, 0x97), Glow = new(0xFF, 0xDF, 0x5A);

    public static void Draw(Atlas atlas)
    {
        Cards.AddFace(atlas, "teal", Teal);
        atlas.AddStretched("card/white", new(60, 60), new(24, 24, 24, 24), (canvas, area) => Box.Fill(canvas, area, 18, SKColors.White));
        atlas.AddStretched("card/glow", new(90, 90), new(40, 40, 40, 40), DrawGlow);
    }

    /// <summary>A bright rim that fades outwards; the card lies 12 pixels within.</summary>
    static void DrawGlow(SKCanvas canvas, SKRect area)
    {
        const int width = 12;
        using var brush = new Brush(canvas, 0);
        for (var ring = 0; ring < width; ring++)
        {
            using var path = Shapes.RoundBox(SKRect.Inflate(area, -ring - 1, -ring - 1), 30 - ring);
            brush.Line(path, Glow.WithAlpha((byte)(10 + 14 * ring)), 2);
        }
        using var rim = Shapes.RoundBox(SKRect.Inflate(area, -width, -width), 18);
        brush.Line(rim, Glow, 6);
    }
}
