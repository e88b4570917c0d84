/*
 * Registers numbered animation frames and single pictures in the atlas. Add turns a frame number
 * into a time from 0 up to, but not including, 1, and gives it to a drawing method that depends
 * only on its arguments; bursts take their sizes from a table instead. DrawArrow serves both the
 * flying and the stuck arrow.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Short animations and flying things. The pivot of a flame is its foot, that of all others the middle.</summary>
static class Effects
{
    const int Frames = 6;

    static readonly SKColor Dust = new(0xF2, 0xE4, 0xC2), Smoke = new(0x8B, 0x87, 0x8C), Steam = new(0xF4, 0xFA, 0xFF),
        Flame = new(0xF5, 0x72, 0x26), FlameHeart = new(0xFF, 0xD2, 0x4A);

    static readonly SKColor[] Leaves = [new(0x6F, 0xB5, 0x3E), new(0xB4, 0xC2, 0x3C), new(0x4A, 0x9C, 0x52)];

    /// <summary>
    /// X and Y are directions, which DrawPuff scales by time, and not positions; Radius is the size
    /// at time 0.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] Balls =
        [(-1, .1f, 11), (1, .2f, 10), (.1f, -.5f, 13), (-.5f, -.9f, 8), (.7f, -.8f, 7)];

    static readonly string[] Bolts =
    [
        "M-8,-182 H16 L4,-122 L24,-126 L2,-62 L18,-66 L-4,2 L0,-48 L-16,-42 L-6,-102 L-24,-98 Z",
        "M10,-182 H32 L8,-132 L26,-130 L-2,-74 H12 L-2,2 L-12,-54 H-24 L-10,-108 L-22,-110 Z",
    ];

    public static void Add(Atlas atlas)
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            // Six frames give 0, 1/6 and so on up to 5/6. Time 1 is left out because the fire's
            // sines would show frame 0 again there, so the fire can repeat smoothly.
            var time = frame / (float)Frames;
            atlas.AddCentred($"effect/dust/{frame}", 0, brush => DrawPuff(brush, time, Dust, rise: 8));
            atlas.AddCentred($"effect/smoke/{frame}", 0, brush => DrawPuff(brush, time, Smoke, rise: 26));
            atlas.AddCentred($"effect/steam/{frame}", 0, brush => DrawPuff(brush, time, Steam, rise: 26));
            atlas.AddStanding($"effect/fire/{frame}", 2.4f, brush => DrawFire(brush, time));
            atlas.AddCentred($"effect/spark/{frame}", 1.8f, brush => DrawSpark(brush, time));
        }
        (float Reach, float Inner)[] bursts = [(15, 7), (30, 13), (36, 19), (38, 30)];
        for (var frame = 0; frame < bursts.Length; frame++)
        {
            var (reach, inner) = bursts[frame];
            atlas.AddCentred($"effect/hit/{frame}", 2.4f, brush => DrawBurst(brush, reach, inner));
        }
        atlas.AddCentred("arrow/flying", 1.7f, DrawArrow);
        atlas.AddStanding("arrow/stuck", 1.7f, brush =>
        {
            brush.Shadow(new(2, 0), 7, 2.5f);
            brush.Canvas.RotateDegrees(72);
            // Puts the point x = 13 of the arrow on the pivot, around which it is turned. Turn and
            // move also apply to what follows, so their order matters and the shadow must come
            // before both.
            brush.Canvas.Translate(-13, 0);
            // Cuts off what lies right of x = 13, most of the arrow's head, as if it were buried.
            brush.Canvas.ClipRect(new(-40, -20, 13, 20));
            DrawArrow(brush);
        });
        atlas.AddCentred("gear/axe", 2.2f, DrawAxe);
        atlas.AddCentred("gear/helmet", 2.2f, DrawHelmet);
        foreach (var (number, colour) in Leaves.Index())
            atlas.AddCentred($"effect/leaf/{number}", 1.6f, brush =>
            {
                brush.Canvas.RotateDegrees(number * 50);
                brush.Shape("M-10,0 Q-2,-9 10,0 Q-2,8 -10,0 Z", colour, 2.5f);
                brush.Line("M-13,0 H4", Palette.Outline, 1.4f);
            });
        foreach (var (number, bolt) in Bolts.Index())
            atlas.AddStanding($"effect/lightning/{number}", 2.6f, brush =>
            {
                brush.Line(bolt, new SKColor(0x9C, 0xE4, 0xFF).WithAlpha(90), 16);
                brush.Shape(bolt, new(0xFF, 0xF3, 0x9C), 3);
            });
    }

    /// <summary>Balls of dust that drift apart, shrink and fade.</summary>
    static void DrawPuff(Brush brush, float time, SKColor colour, float rise)
    {
        // Fades slowly at first: 235 at time 0, 176 at .5 and 71 at 5/6.
        var alpha = (byte)(235 * (1 - time * time));
        // All shaded balls are drawn before the light ones, so that no ball's shade covers a
        // neighbour's light.
        foreach (var (inset, tone) in (ReadOnlySpan<(float, SKColor)>)[(0, colour.Times(.8f)), (1.2f, colour)])
            foreach (var (x, y, radius) in Balls)
            {
                // The light ball is 2.4 smaller and its centre lies 1.2 up and left, which leaves
                // 1.2 of shade at the left and 3.6 at the right. Even the smallest stays positive
                // in the last frame: 7 * .5 - 2.4 = 1.1.
                var size = radius * (1 - .6f * time) - 2 * inset;
                var centre = new SKPoint(x * (8 + 16 * time) - inset, y * (6 + 7 * time) - rise * time - inset);
                brush.Oval(centre, size, size, tone.WithAlpha(alpha));
            }
    }

    static void DrawFire(Brush brush, float time)
    {
        // A sine that makes one full turn while time goes from 0 to 1. Different phases keep the
        // points of the flame from moving together.
        float Sway(float phase, float reach) => reach * MathF.Sin((time + phase) * MathF.Tau);
        var tip = Sway(0, 6);
        var tongue = -54 + Sway(.25f, 6);
        brush.Shape($"""
            M-18,-2 Q-26,-18 {-17 + Sway(.1f, 2)},{-34 + Sway(.6f, 4)} Q-13,-24 -8,-25
            Q-9,-42 {tip},{tongue} Q{6 + tip * .5f},-40 12,-30
            Q15,-34 {17 + Sway(.4f, 2)},{-40 + Sway(.8f, 4)} Q26,-16 18,-2 Q0,6 -18,-2 Z
            """, Flame, 4);
        // The heart reuses tip and tongue at about .6 of their size, so that it sways with the
        // flame around it.
        brush.Fill($"""
            M-10,-2 Q-14,-13 -7,-19 Q-3,-15 -2,-16 Q-3,-26 {tip * .6f},{tongue * .62f}
            Q4,-22 8,-17 Q14,-9 10,-2 Q0,3 -10,-2 Z
            """, FlameHeart);
    }

    static void DrawSpark(Brush brush, float time)
    {
        // Swells and shrinks: about 6.6 at time 0, 14.7 at 1/3 and 5.8 at 5/6. The angle stays
        // within half a turn, so the sine is not negative and the size stays above 2.
        var size = 13 * MathF.Sin((time + .12f) * MathF.PI * .95f) + 2;
        using var spark = Shapes.Star(4, size, size * .28f);
        brush.Shape(spark, new(0xFF, 0xEE, 0x9A), 0);
    }

    /// <summary>A jagged star that opens into a ring and is gone.</summary>
    static void DrawBurst(Brush brush, float reach, float inner)
    {
        using var star = Shapes.Star(8, reach, inner);
        // Tells the two looks apart: the bursts with 7 and 13 are solid with a bright heart, those
        // with 19 and 30 are rings.
        if (inner < 15)
        {
            brush.Shape(star, new(0xFF, 0xC2, 0x30), 3);
            using var heart = Shapes.Star(8, reach * .55f, inner * .6f);
            brush.Fill(heart, new(0xFF, 0xF8, 0xDC));
            return;
        }
        using var hole = Shapes.Star(8, reach * .72f, inner * .9f);
        using var ring = star.Op(hole, SKPathOp.Difference);
        brush.Fill(ring, new(0xFF, 0xE6, 0x9A));
    }

    static void DrawAxe(Brush brush)
    {
        brush.Shape("M-2,-14 H2 V15 H-2 Z", Palette.Wood);
        brush.Shape("M-3,-12 Q6,-13 11,-17 Q16,-7 11,3 Q6,-2 -3,-3 Z", Palette.Steel);
    }

    static void DrawHelmet(Brush brush)
    {
        brush.Shape("M-8,1 Q-21,0 -18,-15 Q-13,-7 -7,-7 Z", Palette.Horn);
        brush.Shape("M8,1 Q21,0 18,-15 Q13,-7 7,-7 Z", Palette.Horn);
        brush.Shape("M-11,7 Q-12,-12 0,-12 Q12,-12 11,7 Z", Palette.Steel);
        brush.Shape("M-12,4 H12 V9 H-12 Z", Palette.Gold);
    }

    /// <summary>An arrow that flies to the right.</summary>
    static void DrawArrow(Brush brush)
    {
        brush.Shape("M-18,-1.1 H13 V1.1 H-18 Z", new(0xB0, 0x7C, 0x48), 0);
        brush.Shape("M11,-4.5 L22,0 L11,4.5 Z", Palette.Steel, 1.5f);
        brush.Shape("M-22,-5 L-13,-5 L-9,0 L-13,5 L-22,5 L-18,0 Z", Palette.White, 1.5f);
    }
}
