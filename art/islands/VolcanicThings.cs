/*
 * Paints the volcano, a pool of lava and groups of basalt columns. IslandThings.Draw calls Add,
 * which registers the pictures with their outline widths and callbacks. The volcano and the
 * columns are built here from back to front, while the pool's stones and liquid come from
 * IslandThings.DrawPool, which calls DrawLava for the surface. Light falls from the left, so left
 * faces are lighter. Negative y points up from the pivot.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The volcano, lava and black basalt.</summary>
static class VolcanicThings
{
    static readonly SKColor Rock = new(0x9A, 0x7A, 0x68), Lava = new(0xF8, 0x7A, 0x24), HotLava = new(0xFF, 0xD0, 0x48),
        Crust = new(0x8A, 0x38, 0x2A), Basalt = new(0x6A, 0x66, 0x72);

    public static void Add(Atlas atlas)
    {
        atlas.AddLandmark("volcano", 4, DrawVolcano);
        atlas.AddLandmark("lava", 3, brush => IslandThings.DrawPool(brush, 96, Basalt, Lava, DrawLava));
        // Columns are listed by rows from back to front: place, then height. They're 32 wide, so
        // neighbours at -32 and 0 just touch.
        atlas.AddStanding("rock/basalt/0", 2.6f, brush =>
            DrawColumns(brush, [(-14, -12, 52), (12, -15, 70), (-32, 0, 30), (0, 0, 48), (29, -2, 40), (-15, 13, 20), (15, 14, 26)]));
        atlas.AddStanding("rock/basalt/1", 2.6f, brush =>
            DrawColumns(brush, [(-12, -12, 74), (14, -12, 46), (-30, 1, 44), (0, 1, 60), (30, 1, 22), (-14, 14, 30), (15, 14, 14)]));
    }

    static void DrawVolcano(Brush brush)
    {
        brush.Shadow(new(16, 14), 222, 122);
        brush.Shape("""
            M-208,6 Q-206,-24 -180,-40 Q-176,-66 -150,-84 Q-142,-116 -120,-138 Q-116,-168 -96,-190 Q-90,-214 -74,-232
            H74 Q92,-212 98,-186 Q118,-164 122,-134 Q144,-112 152,-80 Q178,-62 182,-36 Q206,-22 208,8
            Q204,52 160,74 Q140,98 98,102 Q52,124 4,114 Q-48,126 -92,104 Q-140,100 -160,72 Q-204,52 -208,6 Z
            """, Rock, 26);
        brush.Fill("""
            M-74,-226 L-52,-206 L-66,-150 L-98,-108 L-108,-140 L-92,-186 Z M-126,-100 L-96,-96 L-92,-44 L-134,-6 L-176,-8 L-166,-36 Z
            M-60,-72 L-38,-40 L-50,18 L-92,44 L-104,4 Z M-150,24 L-112,30 L-116,70 L-152,62 L-176,36 Z
            """, Rock.Mixed(SKColors.White, .2f));
        brush.Fill("""
            M80,-196 L102,-150 L90,-100 L70,-150 Z M112,-84 L146,-40 L138,8 L100,-26 Z M74,12 L108,30 L116,72 L76,80 L58,44 Z
            M156,12 L184,20 L160,54 L140,38 Z
            """, Rock.Times(.86f));
        // The stream starts with a flat edge at -226. The crater's rim, painted later, reaches
        // down to -201 and hides it.
        brush.Shape("""
            M-50,-226 Q-54,-160 -34,-128 Q-30,-96 -42,-58 Q-40,-34 -24,-42 Q-4,-70 -6,-112 Q2,-142 14,-130 Q22,-104 14,-62
            Q10,-8 22,28 Q12,62 26,80 Q48,90 62,74 Q66,50 50,26 Q58,-24 50,-60 Q46,-102 58,-136 Q58,-186 54,-226 Z
            """, Lava, 7);
        brush.Line("M-32,-206 Q-34,-160 -20,-128 M34,-206 Q42,-150 32,-100 Q26,-50 34,-12 Q32,36 40,62", HotLava, 7);
        using var rim = Shapes.Oval(0, -232, 76, 31);
        brush.Shape(rim, Rock.Times(.72f), 0);
        // The lake ends at -207, 6 pixels above the rim's front edge, which leaves a lip between
        // it and the stream.
        using var lake = Shapes.Oval(0, -228, 61, 21);
        brush.Shape(lake, Lava, 0);
        brush.Oval(new(-5, -227), 38, 10, HotLava);
    }

    static void DrawLava(Brush brush)
    {
        brush.Oval(new(-6, 6), 62, 40, Lava.Mixed(HotLava, .5f));
        brush.Oval(new(-12, 8), 38, 23, HotLava);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)
            [(40, -22, 17), (-48, 26, 13), (34, 32, 11), (-36, -28, 10), (2, -42, 9)])
        {
            // The glow is larger than the crust and 2 lower, so it shows mostly below. At size 17
            // about 4.7 pixels remain visible beneath, 3 at the sides and .7 above.
            brush.Oval(new(x, y + 2), size + 3, size * .62f + 2, HotLava);
            brush.Oval(new(x, y), size, size * .58f, Crust);
        }
    }

    /// <summary>Six-sided columns, the farthest first, each with its place and height.</summary>
    static void DrawColumns(Brush brush, (float X, float Y, float Height)[] columns)
    {
        brush.Shadow(new(4, 6), 52, 30);
        foreach (var (x, y, height) in columns)
        {
            var top = y - height;
            // The outline takes in three visible sides: 8 pixels each for the slanted ones and 16
            // for the front. For (-14, -12, 52) the top is at -64 and the front foot at -3.
            brush.Shape($"M{x - 16},{top} V{y} L{x - 8},{y + 9} H{x + 8} L{x + 16},{y} V{top} Z", Basalt, 0);
            brush.Fill($"M{x - 16},{top} V{y} L{x - 8},{y + 9} V{top} Z", Basalt.Mixed(SKColors.White, .12f));
            brush.Fill($"M{x - 8},{top} V{y + 9} H{x + 8} V{top} Z", Basalt);
            // The lid is last because its front half covers the upper 9 pixels of the sides. The
            // foot is also 9 lower than y, so the front shows exactly the column's height.
            brush.Shape($"M{x - 16},{top} L{x - 8},{top - 9} H{x + 8} L{x + 16},{top} L{x + 8},{top + 9} H{x - 8} Z",
                Basalt.Mixed(SKColors.White, .32f), 0);
        }
    }
}
