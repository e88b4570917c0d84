using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Gives the common outline to a picture that isn't drawn from our own shapes.</summary>
static class Silhouette
{
    const int Steps = 24;

    /// <summary>Draws the picture in the outline's colour, moved around a circle. A dilating filter would leave square corners.</summary>
    public static void Around(SKCanvas canvas, float width, Action<SKPaint> draw)
    {
        using var filter = SKColorFilter.CreateBlendMode(Palette.Outline, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = filter };
        for (var step = 0; step < Steps; step++)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / Steps);
            canvas.Save();
            canvas.Translate(cos * width, sin * width);
            draw(paint);
            canvas.Restore();
        }
    }
}
