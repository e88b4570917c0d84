using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// Everything that attacks and skills show on the battlefield. Marks on the ground point up, away from their army; the game colours the white ones.
/// </summary>
static class ZoneSheet
{
    const int Frames = 4;

    /// <summary>The reach of a drawn sweep and the length of the sword, in pixels.</summary>
    const int Reach = 256, Blade = 200;

    static readonly SKColor Flame = new(0xF5, 0x72, 0x26), FlameHeart = new(0xFF, 0xD2, 0x4A), White = SKColors.White,
        Poison = new(0x9B, 0x66, 0xC4), Iron = new(0x4B, 0x4E, 0x5E), Shield = new(0x3E, 0xA3, 0xDB);

    public static void Draw(Atlas atlas)
    {
        atlas.AddCentred("attack/shield", 3, DrawShield);
        atlas.AddStanding("attack/bomb", 3, DrawBomb);
        for (var frame = 0; frame < Frames; frame++)
        {
            var time = frame / (float)Frames;
            atlas.Add($"attack/fireball/{frame}", new(-90, -50, 50, 50), 3, brush => DrawFireball(brush, time));
        }
        for (var frame = 0; frame < 2 * Frames; frame++)
        {
            var time = frame / (2f * Frames);
            atlas.AddCentred($"attack/poison/{frame}", 2, brush => DrawPoison(brush, time));
        }
        atlas.Add("ground/sword", new(-40, -Blade - 20, 40, 20), 4, DrawSword);
        foreach (var angle in (int[])[45, 90, 180])
            atlas.Add($"ground/sweep/{angle}", new(-Reach - 10, -Reach - 10, Reach + 10, 20), canvas => DrawSweep(canvas, angle));
        atlas.Add("ground/haste", new(-90, -20, 90, 130), 0, DrawHaste);
        atlas.Add("ground/volley", new(-70, -70, 70, 70), 0, DrawVolley);
    }

    /// <summary>A round shield like those on the side of a longship, in the colour of its card.</summary>
    static void DrawShield(Brush brush)
    {
        using var rim = Shapes.Oval(0, 0, 23, 26);
        brush.Shape(rim, Palette.Steel);
        using var face = Shapes.Oval(0, 0, 18, 21);
        brush.Fill(face, Shield);
        brush.Inside(face, () =>
        {
            brush.Fill("M-30,-30 H0 V0 H30 V30 H0 V0 H-30 Z", Palette.White);
            brush.Line("M0,-24 V24 M-24,0 H24", Palette.Outline.WithAlpha(90), 1.5f);
        });
        using var boss = Shapes.Circle(0, 0, 7);
        brush.Line(boss, Palette.Outline, 3);
        brush.Fill(boss, Palette.Gold);
        brush.Oval(new(-2, -2), 2.5f, 2.5f, Palette.White);
    }

    public static void DrawBomb(Brush brush)
    {
        brush.Shadow(new(3, -2), 30, 12);
        brush.Pole("M9,-52 Q14,-70 28,-68", Palette.Horn, 4);
        brush.Shape("M-1,-56 L17,-60 L21,-45 L3,-41 Z", Iron.Times(1.3f));
        using var ball = Shapes.Circle(0, -26, 26);
        brush.Shape(ball, Iron, 7);
        brush.Oval(new(-10, -36), 6, 4.5f, Palette.White.WithAlpha(210));
        using var skull = Shapes.Circle(3, -24, 9.5f);
        brush.Fill(skull, Palette.White);
        brush.Fill("M-2,-18 H8 V-9 H-2 Z", Palette.White);
        brush.Oval(new(-1, -24), 2.8f, 3.2f, Iron);
        brush.Oval(new(7, -24), 2.8f, 3.2f, Iron);
    }

    /// <summary>A fireball that flies to the right.</summary>
    static void DrawFireball(Brush brush, float time)
    {
        float Sway(float phase, float reach) => reach * MathF.Sin((time + phase) * MathF.Tau);
        brush.Shape($"""
            M26,0 Q26,22 4,25 Q-14,27 {-34 + Sway(0, 5)},{22 + Sway(.2f, 3)} Q-26,14 -34,12 Q{-50 + Sway(.5f, 8)},8 {-74 + Sway(.3f, 8)},{Sway(.1f, 5)}
            Q-46,-3 -38,-10 Q-30,-14 {-44 + Sway(.7f, 6)},{-22 + Sway(.4f, 3)} Q-14,-27 4,-25 Q26,-22 26,0 Z
            """, Flame, 4);
        brush.Fill($"M19,0 Q19,15 3,17 Q-12,17 {-34 + Sway(.6f, 6)},{Sway(.8f, 4)} Q-12,-17 3,-17 Q19,-15 19,0 Z", FlameHeart);
        brush.Oval(new(5, -1), 9, 8, new(0xFF, 0xF8, 0xDC));
    }

    /// <summary>Fumes that swell and drift apart, with bubbles in them.</summary>
    static void DrawPoison(Brush brush, float time)
    {
        var alpha = (byte)(200 * MathF.Min(1, 2.4f * (1 - time)));
        var swell = .6f + .4f * MathF.Sin(time * MathF.PI * .6f + .3f);
        using var cloud = Shapes.Cloud(
            [(-20 * swell, 5, 15 * swell), (18 * swell, 7, 16 * swell), (0, -8 * swell, 21 * swell), (-4, 9, 18 * swell)]);
        brush.Fill(cloud, Poison.Times(.72f).WithAlpha(alpha));
        brush.Inside(cloud, () =>
        {
            brush.Canvas.Translate(-3, -4);
            brush.Fill(cloud, Poison.WithAlpha(alpha));
        });
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-9, -6, 5), (11, 2, 4), (1, 9, 3)])
            brush.Oval(new(x * swell, (y - 12 * time) * swell), size, size, new SKColor(0xC8, 0xF2, 0x4E).WithAlpha(alpha));
    }

    static void DrawSword(Brush brush)
    {
        brush.Shape($"M-13,-34 L-11,{-Blade + 34} L0,{-Blade} L11,{-Blade + 34} L13,-34 Z", new(0xDD, 0xE6, 0xEE), 5);
        brush.Line($"M0,-40 V{-Blade + 42}", new(0x8F, 0x9C, 0xAB), 4);
        brush.Shape("M-28,-40 Q0,-30 28,-40 L28,-29 Q0,-19 -28,-29 Z", Palette.Gold);
        brush.Shape("M-6,-24 H6 V4 H-6 Z", Palette.Leather);
        using var pommel = Shapes.Circle(0, 7, 8);
        brush.Shape(pommel, Palette.Gold);
    }

    /// <summary>How far a blade reaches: bright at its tip, invisible among the army's own soldiers.</summary>
    static void DrawSweep(SKCanvas canvas, int angle)
    {
        using var path = new SKPathBuilder();
        path.AddArc(new(-Reach, -Reach, Reach, Reach), -90 - angle / 2f, angle);
        path.LineTo(0, 0);
        path.Close();
        using var sector = path.Detach();
        using var light = SKShader.CreateRadialGradient(default, Reach,
            [White.WithAlpha(0), White.WithAlpha(70), White.WithAlpha(150), White, White], [.2f, .6f, .95f, .96f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(sector, paint);
    }

    /// <summary>Streaks of wind behind somebody who runs.</summary>
    static void DrawHaste(Brush brush)
    {
        foreach (var (x, top, length) in (ReadOnlySpan<(float, float, float)>)[(-66, -6, 70), (-34, 4, 90), (0, 8, 112), (34, 4, 84), (66, -6, 74)])
        {
            using var light = SKShader.CreateLinearGradient(new(0, top), new(0, top + length), [White, White.WithAlpha(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = light };
            brush.Canvas.DrawRoundRect(SKRect.Create(x - 5, top, 10, length), 5, 5, paint);
        }
    }

    /// <summary>Arrows that point at the middle from four sides.</summary>
    static void DrawVolley(Brush brush)
    {
        for (var side = 0; side < 4; side++)
        {
            brush.Fill("M0,-14 L13,-36 L4,-34 V-50 L12,-60 H-12 L-4,-50 V-34 L-13,-36 Z", White);
            brush.Canvas.RotateDegrees(90);
        }
    }
}
