/*
 * Paints the trees, heath, crags and landmarks of the stormy island. IslandThings.Draw calls Add,
 * which registers each picture with a name, an outline width and a callback for a Brush. Shapes
 * are laid from back to front around a pivot on the ground, with negative y pointing up. DrawCrag
 * serves both the crags and the foot of the lightning rod, and DrawGlow gives the hammer its
 * light. The tarn borrows its stones and water from IslandThings.DrawPool and supplies only the
 * surface.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Slate, wind-bent firs, and whatever attracts lightning.</summary>
static class StormyThings
{
    static readonly SKColor Slate = new(0x66, 0x70, 0x84), Bark = new(0x6E, 0x58, 0x52), Fir = new(0x3C, 0x7C, 0x74),
        DarkFir = new(0x34, 0x6A, 0x6E), Copper = new(0xE0, 0x8A, 0x4A), Iron = new(0x8E, 0x9A, 0xAA), Spark = new(0x8C, 0xEC, 0xFF),
        White = new(0xE4, 0xFB, 0xFF), Water = new(0x2C, 0x4E, 0x78), Grass = new(0x7E, 0x94, 0x50), Heather = new(0xC0, 0x86, 0xBC);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("tree/storm/0", 2.8f, brush => DrawFir(brush, 40, 120, 4, Fir));
        atlas.AddStanding("tree/storm/1", 2.8f, brush => DrawFir(brush, 34, 96, 3, DarkFir));
        atlas.AddStanding("tree/storm/2", 2.8f, brush => DrawFir(brush, 42, 138, 4, DarkFir));
        atlas.AddStanding("tree/storm/3", 2.8f, DrawDeadTree);
        atlas.AddStanding("heath/0", outline: 0, brush =>
            brush.Shape("M-13,0 L-17,-11 L-8,-6 L-5,-17 L0,-7 L6,-19 L9,-6 L16,-12 L13,0 Z", Grass, 2.5f));
        atlas.AddStanding("heath/1", outline: 0, brush => brush.Shape("M-8,0 L-11,-9 L-3,-5 L1,-14 L4,-4 L10,-8 L8,0 Z", Grass, 2.5f));
        atlas.AddStanding("heath/2", outline: 0, DrawHeather);
        atlas.AddStanding("heath/3", outline: 0, brush => brush.Shape("M-10,1 L-8,-7 L2,-10 L9,-5 L10,1 Q0,4 -10,1 Z", Slate, 3));
        // Each spire is its place, half width and height. DrawCrag doesn't sort them, so the ones
        // with a larger y, nearer to the viewer, have to stand later in the list.
        atlas.AddLandmark("rock/crag/0", 3, brush =>
            DrawCrag(brush, [(-16, -8, 22, 104), (18, -10, 20, 78), (0, 10, 26, 56), (34, 12, 14, 30)]));
        atlas.AddLandmark("rock/crag/1", 3, brush =>
            DrawCrag(brush, [(14, -8, 24, 118), (-20, -6, 20, 66), (-34, 10, 14, 34), (4, 12, 24, 46)]));
        atlas.AddLandmark("lightning-rod", 3, DrawRod);
        atlas.AddLandmark("storm-hammer", 4, DrawHammer);
        atlas.AddLandmark("tarn", 3, brush => IslandThings.DrawPool(brush, 128, Slate, Water, DrawWhirl));
    }

    /// <summary>A fir whose top is bent by the wind.</summary>
    static void DrawFir(Brush brush, float halfWidth, float height, int tiers, SKColor colour)
    {
        brush.Shadow(new(6, 0), halfWidth * .9f, halfWidth * .34f);
        // The trunk's top at a fifth of the height disappears behind the lowest tier, whose foot
        // is at .12 of it.
        brush.Shape($"M-6,{-height * .2f} L-7,1 Q0,5 7,1 L6,{-height * .2f} Z", Bark, 4);
        // Tiers go from the bottom up, so that each overlaps the tip of the one below. No tiers
        // would leave a bare trunk.
        for (var tier = 0; tier < tiers; tier++)
        {
            // Without the cast the integer division would give 0 and stack the tiers on one spot.
            // Four tiers get 0, .25, .5 and .75.
            var rise = (float)tier / tiers;
            // Tiers get narrower and higher with rise. For 40 and 120 the lowest is 40 wide with
            // its foot at -14.4, the top one 22 wide with its foot at -81. Its tip is then at -81
            // - 50.4 = -131.4, somewhat above the nominal height.
            float width = halfWidth * (1 - .6f * rise), foot = -height * (.12f + .74f * rise);
            // The square keeps the lower tiers nearly upright and bends the top: four tiers lean
            // by 5, 6.4, 10.5 and 17.4.
            float lean = 5 + 22 * rise * rise, tall = height * .42f;
            // The right side reaches 1.16 widths out and the left only .8, so each tier looks
            // blown to the right. The lowest one of a 40 wide fir spans -27 to 51.4.
            brush.Shape($"""
                M{lean + width * .5f},{foot - tall} Q{lean - width * .1f},{foot - tall * .5f} {lean - width * .8f},{foot - 2}
                L{lean - width * .42f},{foot + 5} L{lean - width * .1f},{foot + 1} L{lean + width * .3f},{foot + 8}
                L{lean + width * .62f},{foot + 2} L{lean + width * 1.16f},{foot + 5}
                Q{lean + width * .66f},{foot - tall * .4f} {lean + width * .5f},{foot - tall} Z
                """, colour, width * .4f);
        }
    }

    static void DrawDeadTree(Brush brush)
    {
        brush.Shadow(new(5, 0), 26, 9);
        // Trunk and branches form a single closed outline, so no edge crosses the places where
        // they meet.
        brush.Shape("""
            M-8,1 Q-4,-26 -8,-46 L-30,-66 L-26,-71 L-7,-57 Q-4,-76 -10,-98 L-4,-100 Q4,-82 4,-68 L24,-92 L29,-88 L9,-58
            L30,-62 L30,-56 L9,-44 Q6,-22 10,1 Q0,6 -8,1 Z
            """, Bark, 4);
    }

    static void DrawHeather(Brush brush)
    {
        brush.Shape("M-14,0 Q-17,-10 -9,-12 Q-4,-19 4,-14 Q14,-14 14,0 Q0,4 -14,0 Z", Grass.Times(.86f), 4);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-8, -7), (-2, -12), (5, -9), (10, -5), (0, -5)])
            brush.Oval(new(x, y), 2.6f, 2.2f, Heather);
    }

    /// <summary>Spires of slate, the farthest first: place, half width and height.</summary>
    static void DrawCrag(Brush brush, (float X, float Y, float Half, float Height)[] spires)
    {
        // The shadow has a fixed size and doesn't follow the list, so spires should stay within
        // about 50 pixels of the middle.
        brush.Shadow(new(6, 8), 54, 30);
        foreach (var (x, y, half, height) in spires)
        {
            brush.Shape($"""
                M{x - half},{y + 4} L{x - half * .8f},{y - height * .5f} L{x - half * .1f},{y - height}
                L{x + half * .5f},{y - height * .72f} L{x + half},{y + 4} Q{x},{y + 14} {x - half},{y + 4} Z
                """, Slate, half * .36f);
            // The lighter face shares its outer shoulder and its peak with the outline above.
            // Change these factors in both. For (-16, -8, 22, 104) the peak is at (-18.2, -112).
            brush.Fill($"""
                M{x - half * .8f},{y - height * .5f} L{x - half * .1f},{y - height} L{x + half * .06f},{y - height * .6f}
                L{x - half * .3f},{y - height * .3f} Z
                """, Slate.Mixed(SKColors.White, .26f));
        }
    }

    static void DrawRod(Brush brush)
    {
        brush.Shadow(new(6, 6), 48, 28);
        DrawCrag(brush, [(-24, -4, 14, 26), (24, -2, 14, 22)]);
        brush.Shape("M-30,10 L-22,-16 H22 L30,10 Q0,24 -30,10 Z", Slate, 8);
        brush.Pole("M-26,-8 L0,-96 L26,-8", Bark, 4);
        brush.Pole("M0,-8 V-236", Iron, 7);
        // Seven turns of wire, from -116 to -188. They're painted over the mast, and each right
        // end is 3 higher than the left, which makes them look wound.
        for (var y = -116; y >= -188; y -= 12)
            brush.Pole($"M-13,{y} Q0,{y + 9} 13,{y - 3}", Copper, 4.4f);
        brush.Oval(new(0, -244), 32, 32, Spark.WithAlpha(60));
        // The ball covers -259 to -229 and so hides the mast's end at -236. The glow has to be
        // painted before it.
        using var ball = Shapes.Circle(0, -244, 15);
        brush.Shape(ball, Copper, 4);
        brush.Oval(new(-5, -249), 4, 3.4f, SKColors.White.WithAlpha(200));
    }

    /// <summary>A hammer that somebody threw and hasn't come back for.</summary>
    static void DrawHammer(Brush brush)
    {
        brush.Shadow(new(12, 10), 146, 104);
        brush.Shape("""
            M-130,6 Q-128,-30 -96,-44 Q-70,-72 -30,-70 Q10,-84 52,-70 Q92,-66 106,-38 Q132,-24 130,10
            Q124,56 80,68 Q40,92 -4,82 Q-50,92 -84,66 Q-126,52 -130,6 Z
            """, Slate, 18);
        brush.Fill("M-120,-4 L-92,-36 L-52,-58 L-60,-20 L-96,10 Z M-84,30 L-52,18 L-30,44 L-54,64 L-84,54 Z",
            Slate.Mixed(SKColors.White, .22f));
        DrawGlow(brush, "M-60,-6 L-88,14 L-80,34 L-104,46 M64,0 L92,12 L86,36 L106,44 M-6,34 L-14,52 L4,62 L-4,78 M40,28 L50,50", 4);
        // Handle and head are drawn upright and tilted together, clockwise around the origin. The
        // knob at (1, -288) ends up near (46, -284). The ground stays level, so it's painted
        // outside this Save and Restore.
        brush.Canvas.Save();
        brush.Canvas.RotateDegrees(9);
        brush.Shape("M-13,-118 L-11,-278 H13 L15,-118 Z", Bark, 6);
        foreach (var y in (ReadOnlySpan<int>)[-262, -236, -210, -184, -158])
            brush.Line($"M-12,{y} L13,{y + 12}", Palette.Leather.Times(.7f), 6);
        using (var knob = Shapes.Circle(1, -288, 18))
            brush.Shape(knob, Palette.Gold, 5);
        // The head starts at -138 and covers the handle's lower end at -118. The gold ends reuse
        // its corner points and must change with it.
        brush.Shape("M-88,-124 L-74,-138 H78 L92,-124 V-34 Q70,-4 40,16 Q2,34 -36,16 Q-70,-2 -88,-34 Z", Iron, 18);
        brush.Shape("M-88,-124 L-74,-138 H-52 V8 Q-76,-10 -88,-34 Z", Palette.Gold, 7);
        brush.Shape("M92,-124 L78,-138 H56 V6 Q78,-8 92,-34 Z", Palette.Gold, 7);
        DrawGlow(brush, "M2,-112 V-22 M2,-104 L28,-84 L2,-64 M2,-64 L28,-40", 7);
        brush.Canvas.Restore();
        // Broken slate in front of the head makes it look sunk into the ground. It has to come
        // after Restore, or it would tilt as well.
        brush.Shape("M-74,16 L-58,-12 L-26,-2 L-6,18 L18,2 L52,-8 L72,18 Q40,46 -4,42 Q-50,46 -74,16 Z", Slate.Times(.92f), 8);
    }

    /// <summary>
    /// The wide, translucent stroke goes first and the bright one over it; the other order would
    /// dull the core. A width of 4 gives a halo of 12.
    /// </summary>
    static void DrawGlow(Brush brush, string path, float width)
    {
        brush.Line(path, Spark.WithAlpha(90), 3 * width);
        brush.Line(path, White, width);
    }

    /// <summary>
    /// Runs as the surface of the tarn, whose water reaches 117 by about 84 pixels around (0, 2).
    /// The dark middle lies over the lighter patch, and the foam goes over both.
    /// </summary>
    static void DrawWhirl(Brush brush)
    {
        brush.Oval(new(-6, 6), 92, 62, Water.Mixed(SKColors.White, .1f));
        brush.Oval(new(0, 4), 40, 25, Water.Times(.8f));
        brush.Line("M-64,-20 Q-30,-50 24,-42 Q66,-32 66,0 M60,26 Q30,54 -24,46 Q-66,36 -66,6 M-30,2 Q-24,-18 6,-16 Q30,-12 28,8",
            Spark.Mixed(SKColors.White, .4f).WithAlpha(170), 3.4f);
    }
}
