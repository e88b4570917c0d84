/*
 * Paints a volcano and a ship under sail for two atlas entries with the same bounds. Each landmark
 * opens its own Brush and works from back to front, so later shapes hide the edges of earlier
 * ones. DrawLongship leaves its sail to DrawSail, which uses the same brush and coordinates.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Big scenery that tells one place of the island from another.</summary>
static class Landmarks
{
    static readonly SKColor Rock = new(0x9A, 0x7A, 0x68), Lava = new(0xF8, 0x7A, 0x24),
        HotLava = new(0xFF, 0xD0, 0x48), Hull = new(0xA8, 0x6C, 0x3C), Dragon = new(0x4F, 0xA0, 0x6A);

    /// <summary>
    /// Leaves 340 units above the pivot and 60 below, as y grows downwards. The rim of the volcano
    /// ends at -280 - 18 = -298.
    /// </summary>
    static readonly SKRectI Bounds = new(-280, -340, 280, 60);

    public static void Add(Atlas atlas)
    {
        atlas.Add("volcano", Bounds, DrawVolcano);
        atlas.Add("longship", Bounds, DrawLongship);
    }

    static void DrawVolcano(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 4);
        brush.Shadow(new(14, 6), 240, 44);
        brush.Shape("""
            M-222,8 Q-214,-14 -188,-24 Q-178,-48 -152,-66 Q-140,-96 -122,-120 Q-114,-150 -98,-176 Q-96,-208 -82,-236 Q-78,-264 -66,-280
            H66 Q80,-262 84,-232 Q102,-206 104,-176 Q122,-152 128,-118 Q148,-98 158,-66 Q186,-48 194,-24 Q216,-12 222,8
            Q180,30 128,28 Q60,44 0,36 Q-70,44 -130,28 Q-184,30 -222,8 Z
            """, Rock, 24);
        // Light facets lie on the left and the darker ones below on the right, as if lit from the
        // left; new facets should keep to that.
        brush.Fill("""
            M-64,-274 L-42,-262 L-56,-206 L-84,-158 L-92,-186 L-78,-232 Z M-116,-118 L-84,-132 L-74,-84 L-112,-40 L-150,-30 L-144,-64 Z
            M-46,-96 L-20,-72 L-34,-26 L-74,-4 L-84,-32 Z M-172,-20 L-140,-22 L-150,4 L-196,8 Z
            """, Rock.Mixed(SKColors.White, .2f));
        brush.Fill("""
            M66,-236 L84,-180 L70,-132 L60,-180 Z M92,-112 L124,-70 L116,-18 L82,-52 Z
            M4,-46 L34,-34 L44,8 L6,18 L-10,-14 Z M146,-40 L172,-8 L150,10 L132,-12 Z
            """, Rock.Times(.86f));
        brush.Shape("""
            M-44,-276 Q-48,-214 -30,-182 Q-24,-150 -34,-118 Q-30,-100 -18,-112 Q-2,-140 -4,-176 Q2,-206 14,-196
            Q22,-172 18,-138 Q20,-82 40,-64 Q54,-70 48,-106 Q44,-160 54,-190 Q50,-240 48,-276 Z
            """, Lava, 6);
        brush.Line("M-26,-258 Q-26,-214 -16,-182 M30,-256 Q36,-200 34,-150 Q34,-110 40,-86", HotLava, 6);
        // The crater comes after the lava streams and hides their flat tops at -276. Its ovals
        // grow smaller and brighter inwards: rock, lava, hot lava.
        using var rim = Shapes.Oval(0, -280, 68, 18);
        brush.Shape(rim, Rock.Times(.7f), 0);
        using var lake = Shapes.Oval(0, -277, 54, 11);
        brush.Fill(lake, Lava);
        using var hot = Shapes.Oval(-4, -276, 32, 5);
        brush.Fill(hot, HotLava);
    }

    static void DrawLongship(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3.4f);
        using var wake = Shapes.Oval(4, 2, 138, 20);
        brush.Fill(wake, SKColors.White.WithAlpha(120));
        brush.Line("M0,-40 V-214", Palette.Outline, 13);
        // Covers the middle of the dark stroke and leaves (13 - 7) / 2 = 3 units on each side as
        // an outline.
        brush.Line("M0,-40 V-214", Palette.Wood, 7);
        brush.Shape("M2,-212 Q14,-220 26,-212 L40,-208 L26,-200 Q14,-196 2,-200 Z", Tints.Red, 3);
        DrawSail(brush);
        brush.Shape("M-104,-44 Q-118,-72 -140,-82 Q-152,-96 -138,-104 Q-124,-100 -128,-88 Q-106,-78 -88,-42 Z", Hull, 5);
        brush.Shape("M92,-44 Q112,-72 116,-104 Q112,-130 134,-134 Q150,-134 166,-118 L162,-108 H142 Q138,-70 112,-34 Z", Dragon, 5);
        brush.Oval(new(139, -122), 4, 4, HotLava);
        brush.Oval(new(140, -122), 1.8f, 2.2f, Palette.Outline);
        brush.Shape("M126,-132 L112,-146 L116,-126 Z", Palette.Horn, 2);
        // Drawn after the stern and the dragon's neck, so that the hull covers their lower ends.
        brush.Shape("M-122,-50 Q0,-22 124,-50 Q116,-12 86,2 Q0,16 -86,2 Q-116,-12 -122,-50 Z", Hull, 10);
        brush.Line("M-114,-30 Q0,-4 114,-30 M-100,-12 Q0,10 100,-12", Hull.Times(.7f), 3);
        for (var i = 0; i < 6; i++)
        {
            var x = -80 + i * 32;
            // A shallow parabola follows the curve of the hull's edge: -37.3 at x = 16 and -44.7
            // at x = 80, so the outer shields hang higher.
            var y = -37 - x * x * .0012f;
            using var shield = Shapes.Circle(x, y, 12.5f);
            brush.Shape(shield, i % 2 == 0 ? Tints.Yellow : Tints.Blue, 3);
            using var boss = Shapes.Circle(x, y, 3.5f);
            brush.Shape(boss, Palette.Steel, 1);
        }
    }

    static void DrawSail(Brush brush)
    {
        using var sail = SKPath.ParseSvgPathData("M-72,-190 Q0,-200 72,-190 Q92,-132 70,-78 Q0,-60 -70,-78 Q-52,-132 -72,-190 Z");
        brush.Shape(sail, Palette.White, 9);
        brush.Inside(sail, () =>
        {
            // The stripes start above the sail and end below it, and Inside cuts them to its
            // outline. The control point 16 to the right bends their middle by 8, as if wind
            // filled the sail.
            foreach (var x in (ReadOnlySpan<int>)[-54, -18, 18, 54])
                brush.Line($"M{x},-202 Q{x + 16},-132 {x},-56", Tints.Red, 17);
        });
        // The yard comes last, to cover the sail's upper edge.
        brush.Line("M-78,-191 Q0,-202 78,-191", Palette.Outline, 11);
        brush.Line("M-78,-191 Q0,-202 78,-191", Palette.Wood, 5);
    }
}
