/*
 * Paints rock stacks, an arch, a beacon and a storm cloud, which Add registers as landmarks.
 * DrawStacks lays all the foam and then calls DrawStack for one pillar after another, while the
 * beacon borrows its rocks from ShoreThings. Later strokes cover earlier ones, so the order of
 * calls decides what stands in front. Fixed seeds keep the random outlines and raindrops the same
 * on every run.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What the storms have left of a coast, a beacon to warn ships, and the next storm.</summary>
static class SeaStacks
{
    static readonly SKColor Cliff = new(0x62, 0x67, 0x7C), Light = new(0x8C, 0x92, 0x9E), Heath = new(0x93, 0xA4, 0x78),
        Mortar = new(0x9A, 0x9C, 0xA6), Iron = new(0x4A, 0x50, 0x60), Storm = new(0x6C, 0x78, 0x92),
        Rain = new(0xCF, 0xE4, 0xFF, 120);

    public static void Add(Atlas atlas)
    {
        atlas.AddLandmark("stack/0", 3, brush => DrawStacks(brush, [(-30, -8, 34, 118), (26, 4, 26, 66), (-66, 12, 15, 24)]));
        atlas.AddLandmark("stack/1", 3, brush => DrawStacks(brush, [(34, -8, 28, 92), (-20, 2, 38, 64), (66, 14, 14, 26)]));
        atlas.AddLandmark("stack-arch", 3, DrawArch);
        atlas.AddLandmark("beacon", 3, DrawBeacon);
        atlas.AddLandmark("storm-cloud", 3, DrawCloud);
    }

    /// <summary>The stacks, the farthest first: place, half width and height.</summary>
    static void DrawStacks(Brush brush, (float X, float Y, float Half, float Height)[] stacks)
    {
        // A loop of its own for the foam keeps it beneath all the rocks; in a single loop, the
        // foam of a near stack would wash over the one behind it.
        foreach (var (x, y, half, _) in stacks)
            brush.Foam(x, y + 4, half, half * .3f);
        foreach (var (x, y, half, height) in stacks)
            DrawStack(brush, x, y, half, height);
    }

    /// <summary>A pillar of rock with heath on its flat head.</summary>
    static void DrawStack(Brush brush, float x, float y, float half, float height)
    {
        var top = y - height;
        brush.Shape($"""
            M{x - half},{y} L{x - half * .8f},{y - height * .5f} L{x - half * .92f},{top} H{x + half * .9f}
            L{x + half * .78f},{y - height * .6f} L{x + half},{y} Q{x},{y + half * .5f} {x - half},{y} Z
            """, Cliff, half * .4f);
        brush.Fill($"""
            M{x - half * .8f},{top + half * .3f} L{x - half * .34f},{top + half * .5f} L{x - half * .44f},{y - height * .4f}
            L{x - half * .7f},{y - height * .3f} Z
            """, Light);
        // The height doubles as the seed, so a new height also reshapes the head. The heath below
        // starts from the same seed to follow that outline at about three quarters of the width.
        using var head = Shapes.Patch(new Random((int)height), new(x, top), half, half * .44f);
        brush.Shape(head, Light, 0);
        using var heath = Shapes.Patch(new Random((int)height), new(x, top - 1), half * .76f, half * .3f);
        brush.Fill(heath, Heath);
    }

    static void DrawArch(Brush brush)
    {
        brush.Foam(-84, 6, 34, 9);
        brush.Foam(85, 6, 30, 8);
        // One closed line runs over the top and back along the underside, which leaves the opening
        // free without cutting a hole.
        brush.Shape("""
            M-118,4 L-106,-52 L-112,-84 L-84,-104 L-24,-118 L48,-110 L96,-88 L104,-46 L116,4 Q86,18 56,6 L50,-34 Q34,-66 2,-66
            Q-34,-64 -46,-30 L-52,8 Q-86,20 -118,4 Z
            """, Cliff, 14);
        brush.Fill("M-102,-76 L-72,-84 L-76,-44 L-96,-30 Z M-60,-88 L-16,-92 L-30,-76 L-56,-62 Z M62,-78 L84,-74 L86,-40 L72,-46 Z", Light);
        brush.Shape("M-112,-84 L-84,-106 L-24,-121 L48,-113 L96,-88 Q70,-82 46,-92 Q10,-100 -24,-98 Q-74,-84 -112,-84 Z", Light, 0);
        brush.Fill("M-94,-90 L-78,-102 L-22,-115 L46,-107 L78,-92 Q60,-92 44,-99 Q10,-106 -24,-104 Q-60,-94 -94,-90 Z", Heath);
    }

    static void DrawBeacon(Brush brush)
    {
        ShoreThings.DrawRocks(brush, Cliff, [(-42, 2, 30, 44), (44, 0, 28, 34)]);
        brush.Shape("M-33,8 L-23,-132 H23 L33,8 Z", Mortar, 12);
        brush.Line("""
            M-27,-32 Q0,-24 27,-32 M-25,-56 Q0,-48 25,-56 M-24,-80 Q0,-72 24,-80 M-23,-104 Q0,-97 23,-104
            M-6,-50 V-34 M8,-74 V-54 M-8,-98 V-78 M6,-122 V-102
            """, Mortar.Times(.7f), 3);
        brush.Shape("M-33,-146 H33 L28,-128 Q0,-120 -28,-128 Z", Mortar.Times(.9f), 5);
        // These rocks come after the tower to hide its foot, and the first pair comes before it to
        // stand behind.
        ShoreThings.DrawRocks(brush, Cliff, [(26, 14, 34, 26), (-20, 18, 32, 34)]);
        brush.Shape("M-24,-164 H24 Q20,-144 0,-144 Q-20,-144 -24,-164 Z", Iron, 4);
    }

    /// <summary>A squall: the cloud hangs high above its place, with room for lightning in the rain below.</summary>
    static void DrawCloud(Brush brush)
    {
        brush.Oval(new(-12, 0), 74, 24, new SKColor(0x0A, 0x18, 0x30).WithAlpha(80));
        var random = new Random(3);
        for (var drop = 0; drop < 28; drop++)
        {
            // The remainder picks one of 14 columns, 11 apart, and the whole division picks one of
            // two rows, 66 apart. Drop 17 falls in column 3 of the second row: x is -35 and y lies
            // between -104 and -60.
            var (x, y) = (drop % 14 * 11 - 68, drop / 14 * 66 - 170 + 44 * random.NextSingle());
            // The lower a drop, the further it moves to the left, by up to about 20, so that the
            // whole shower slants much like the single strokes.
            brush.Line($"M{x - (y + 170) * .18f},{y} l-6,30", Rain, 2.4f);
        }
        (float X, float Y, float Radius)[] balls =
            [(-74, -186, 24), (-38, -204, 34), (8, -214, 40), (50, -200, 32), (82, -186, 22), (4, -186, 30)];
        // The cloud comes after the rain, to cover the upper ends of the highest drops.
        using var cloud = Shapes.Cloud(balls);
        brush.Shape(cloud, Storm, 13);
        foreach (var (x, y, radius) in balls)
            brush.Oval(new(x - radius * .3f, y - radius * .4f), radius * .42f, radius * .28f, Storm.Mixed(SKColors.White, .18f));
    }
}
