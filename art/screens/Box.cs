using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The rounded box that panels, buttons and cards are made of: outline, darker lower edge, face with a light rim.</summary>
/// <param name="Radius">The radius of the face's corners.</param>
/// <param name="Edge">Height of the darker lower edge, which makes the box look thick.</param>
readonly record struct Box(SKColor Colour, float Radius, float Edge = 6, float Line = 3)
{
    /// <summary>Draws the box into the whole area and returns its face.</summary>
    public SKRect Draw(SKCanvas canvas, SKRect area)
    {
        var body = SKRect.Inflate(area, -Line, -Line);
        Fill(canvas, area, Radius + Line, Palette.Outline);
        Fill(canvas, body, Radius, Colour.Times(.68f));
        var face = body with { Bottom = body.Bottom - Edge };
        Fill(canvas, face, Radius, Colour.Mixed(SKColors.White, .34f));
        Fill(canvas, new SKRect(face.Left, face.Top + 2.5f, face.Right, face.Bottom), Radius, Colour);
        return face;
    }

    /// <summary>A lighter field along the top, as on polished wood.</summary>
    public void Gloss(SKCanvas canvas, SKRect face, float height)
    {
        var field = SKRect.Create(face.Left + 5, face.Top + 5, face.Width - 10, height);
        Fill(canvas, field, MathF.Min(Radius - 4, height / 2), Colour.Mixed(SKColors.White, .22f));
    }

    public static void Fill(SKCanvas canvas, SKRect area, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawRoundRect(area, radius, radius, paint);
    }
}
