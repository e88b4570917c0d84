using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The domes that heroes put over their armies.</summary>
static class HeroSkillSheet
{
    /// <summary>Around the middle of the army, with more room above it for the soldiers' height.</summary>
    static readonly SKRectI Bounds = new(-120, -90, 120, 66);

    public static void Draw(Atlas atlas)
    {
        atlas.AddFixed("hero-skill/dome/0", Bounds, canvas => Dome(canvas, new(0xFF, 0xE0, 0x8A)));
        atlas.AddFixed("hero-skill/dome/1", Bounds, canvas => Dome(canvas, new(0xFF, 0x9A, 0x3C)));
    }

    /// <summary>Clear in the middle, so that the soldiers show through.</summary>
    static void Dome(SKCanvas canvas, SKColor colour)
    {
        var area = SKRect.Inflate(Bounds, -4, -4);
        using var glass = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(area.MidX, area.MidY), Bounds.Width / 2f, [colour.WithAlpha(20), colour.WithAlpha(60), colour.WithAlpha(190)],
                [0, .6f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawOval(area, glass);
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, Color = colour };
        canvas.DrawOval(area, rim);
        using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(200) };
        canvas.DrawArc(SKRect.Inflate(area, -14, -12), 200, 45, false, shine);
    }
}
