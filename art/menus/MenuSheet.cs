using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Everything that the menus show besides their controls: signs, badges, card frames, faces.</summary>
static class MenuSheet
{
    public static void Draw(Atlas atlas)
    {
        Signs.Add(atlas);
        DeedSigns.Add(atlas);
        Treasure.Add(atlas);
        Ranks.Add(atlas);
        CardFrames.Add(atlas);
        Faces.Add(atlas);
        atlas.AddFixed("dot", new(-12, -12, 12, 12), Dot);
        atlas.AddFixed("gleam", new(-40, -60, 40, 60), Gleam);
        atlas.AddStretched("dusk", new(8, 64), new(2, 2, 2, 2), Dusk);
        atlas.AddStretched("panel/row-own", new(48, 48), new(16, 16, 16, 16), OwnRow);
    }

    /// <summary>One of the dots that move while the player waits.</summary>
    static void Dot(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 2.5f);
        using var dot = Shapes.Circle(0, 0, 8.5f);
        brush.Shape(dot, Palette.White, 2);
    }

    /// <summary>The gleam that runs over something precious.</summary>
    static void Gleam(SKCanvas canvas)
    {
        using var fade = SKShader.CreateLinearGradient(new(-22, 0), new(22, 0),
            [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(170), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.Skew(-.3f, 0);
        canvas.DrawRect(new(-22, -60, 22, 60), paint);
    }

    /// <summary>Darkness that falls from the upper edge of the screen.</summary>
    static void Dusk(SKCanvas canvas, SKRect area)
    {
        var dark = new SKColor(0x0C, 0x18, 0x24);
        using var fade = SKShader.CreateLinearGradient(
            new(0, area.Top), new(0, area.Bottom), [dark.WithAlpha(170), dark.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.DrawRect(area, paint);
    }

    /// <summary>The player's own row in a list.</summary>
    static void OwnRow(SKCanvas canvas, SKRect area)
    {
        Box.Fill(canvas, area, 12, Palette.Outline);
        Box.Fill(canvas, SKRect.Inflate(area, -2, -2), 10, Palette.Gold);
        Box.Fill(canvas, SKRect.Inflate(area, -5, -5), 7, new(0xFF, 0xF0, 0xB8));
    }
}
