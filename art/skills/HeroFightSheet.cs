using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What the player sees while a hero fights, apart from the hero's own deeds.</summary>
static class HeroFightSheet
{
    public static void Draw(Atlas atlas)
    {
        atlas.AddStretched("panel/view", new(72, 72), new(24, 24, 24, 24), View);
        atlas.AddFixed("hero/disc", new(-52, -52, 52, 52), Disc);
    }

    /// <summary>The disc behind a hero's face, white so that the game can give it his army's colour.</summary>
    static void Disc(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Outline };
        canvas.DrawCircle(0, 0, 50, paint);
        paint.Color = SKColors.White;
        canvas.DrawCircle(0, 0, 46, paint);
        paint.Color = new(0xD8, 0xD8, 0xD8);
        canvas.DrawCircle(0, 0, 40, paint);
    }

    /// <summary>A frame of wood with a golden edge, open in the middle.</summary>
    static void View(SKCanvas canvas, SKRect area)
    {
        Ring(canvas, area, 0, 13, Palette.Outline);
        Ring(canvas, area, 3, 10.5f, Tints.Wood.Times(.8f));
        Ring(canvas, area, 3, 5, Tints.Wood.Mixed(SKColors.White, .3f));
        Ring(canvas, area, 8, 10.5f, Palette.Gold);
    }

    /// <summary>A frame between two distances from the edge.</summary>
    static void Ring(SKCanvas canvas, SKRect area, float from, float to, SKColor colour)
    {
        const float radius = 18;
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        using var outer = new SKRoundRect(SKRect.Inflate(area, -from, -from), radius - from);
        using var inner = new SKRoundRect(SKRect.Inflate(area, -to, -to), radius - to);
        canvas.DrawRoundRectDifference(outer, inner, paint);
    }
}
