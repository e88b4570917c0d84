/*
 * Draws six pictures into the atlas: four power-up signs, which share one area through AddSign,
 * and two for the ground. Each drawing method works around the origin in its own coordinates and
 * may leave the canvas moved or turned. DrawAny therefore wraps the other three sign drawings in
 * Save and Restore when it combines them.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The power-ups from shrines: their signs, and their effects on the ground. The game colours the white marks.</summary>
static class PowerUpSheet
{
    const int Rays = 10, Reach = 128;

    static readonly SKColor Red = new(0xE0, 0x3E, 0x36), Iron = new(0x4B, 0x4E, 0x5E), Yellow = new(0xFF, 0xCE, 0x3A), White = SKColors.White;

    public static void Draw(Atlas atlas)
    {
        AddSign(atlas, "power-up/bomb", DrawBomb);
        AddSign(atlas, "power-up/magnet", DrawMagnet);
        AddSign(atlas, "power-up/star", DrawStar);
        AddSign(atlas, "power-up/any", DrawAny);
        atlas.Add("ground/rays", new(-Reach, -Reach, Reach, Reach), DrawRays);
        atlas.Add("ground/pull", new(-40, -40, 40, 40), 3, DrawPull);
    }

    static void AddSign(Atlas atlas, string name, Action<Brush> draw) => atlas.Add(name, new(-64, -64, 64, 64), 4, draw);

    static void DrawBomb(Brush brush)
    {
        brush.Pole("M14,-22 Q20,-40 34,-34", Palette.Horn, 5);
        brush.Shape("M2,-28 L22,-24 L20,-8 L0,-12 Z", Iron.Times(1.4f));
        using var ball = Shapes.Circle(-4, 10, 28);
        brush.Shape(ball, Iron, 7);
        brush.Oval(new(-14, -1), 7, 5, Palette.White.WithAlpha(220));
        using var spark = Shapes.Star(6, 13, 6);
        // The spark comes last because this move to the fuse's end is not undone here; a shape
        // added below would move with it.
        brush.Canvas.Translate(35, -33);
        brush.Shape(spark, Yellow, 2);
    }

    static void DrawMagnet(Brush brush)
    {
        // The turn comes first, so that the horseshoe and its steel ends tilt together.
        brush.Canvas.RotateDegrees(35);
        brush.Shape("M-32,-30 H-12 V6 A12,12 0 0 0 12,6 V-30 H32 V6 A32,32 0 0 1 -32,6 Z", Red, 6);
        brush.Shape("M-32,-36 H-12 V-18 H-32 Z", Palette.Steel, 4);
        brush.Shape("M12,-36 H32 V-18 H12 Z", Palette.Steel, 4);
    }

    static void DrawStar(Brush brush)
    {
        // Ten corners stand 36 degrees apart, from -90. Even ones lie 52 from the middle and odd
        // ones 24, which makes five points.
        using var star = Shapes.Rounded([.. Enumerable.Range(0, 10).Select(corner => Shapes.Polar(corner * 36 - 90, corner % 2 == 0 ? 52 : 24))]);
        brush.Shape(star, Yellow, 6);
        brush.Oval(new(-9, -13), 4, 6, Palette.White.WithAlpha(230));
    }

    /// <summary>Any of the three: only the shrine knows which.</summary>
    static void DrawAny(Brush brush)
    {
        foreach (var (x, y, draw) in (ReadOnlySpan<(float, float, Action<Brush>)>)[(0, -24, DrawStar), (-26, 22, DrawBomb), (28, 22, DrawMagnet)])
        {
            // Without Save and Restore, the bomb's move and the earlier scaling would carry over
            // into the magnet.
            brush.Canvas.Save();
            brush.Canvas.Translate(x, y);
            brush.Canvas.Scale(.6f);
            draw(brush);
            brush.Canvas.Restore();
        }
    }

    /// <summary>Light that shines out from among the soldiers.</summary>
    static void DrawRays(SKCanvas canvas)
    {
        using var light = SKShader.CreateRadialGradient(default, Reach, [White.WithAlpha(60), White.WithAlpha(230), White.WithAlpha(0)], [.2f, .62f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        for (var ray = 0; ray < Rays; ray++)
        {
            // Half a ray's width: 180 / 10 * .55 = 9.9 degrees. A ray thus fills 19.8 of its 36
            // degrees and leaves a gap of 16.2.
            const float half = 180f / Rays * .55f;
            var middle = ray * 360f / Rays;
            // Long and short rays alternate, 128 and about 110, so Rays should stay even or two
            // long ones would meet.
            var reach = ray % 2 == 0 ? Reach : Reach * .86f;
            using var beam = Shapes.Polygon([Shapes.Polar(middle, 0), Shapes.Polar(middle - half, reach), Shapes.Polar(middle + half, reach)]);
            canvas.DrawPath(beam, paint);
        }
    }

    /// <summary>The small arrow that runs ahead of a magnet.</summary>
    static void DrawPull(Brush brush)
    {
        brush.Shape("M0,-30 L24,-4 H10 V26 H-10 V-4 H-24 Z", Red, 4);
        brush.Fill("M-10,14 H10 V26 H-10 Z", Palette.Steel);
    }
}
