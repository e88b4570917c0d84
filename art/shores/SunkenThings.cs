/*
 * Paints a wreck, a ruin, mangroves and water lilies, which Add registers as landmarks. Columns,
 * leaves, blossoms and several colours come from EnchantedThings, crowns from Trees and rocks from
 * ShoreThings, so changes there reach these pictures. Each routine starts with foam or shade on
 * the water and works towards the viewer.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Things that the sea has taken, or nearly.</summary>
static class SunkenThings
{
    static readonly SKColor Hull = new(0x8C, 0x62, 0x44), Weed = new(0x5E, 0x86, 0x5A), Shade = new(0x10, 0x4A, 0x58, 80);

    public static void Add(Atlas atlas)
    {
        atlas.AddLandmark("wreck", 3.2f, DrawWreck);
        atlas.AddLandmark("sunken-ruin", 3, DrawRuin);
        atlas.AddLandmark("mangrove/0", 2.8f, brush => DrawMangrove(brush, EnchantedThings.Turquoise,
            [(-30, -84, 22), (30, -84, 23), (0, -78, 22), (-15, -108, 24), (16, -106, 23)]));
        atlas.AddLandmark("mangrove/1", 2.8f, brush => DrawMangrove(brush, EnchantedThings.Lilac,
            [(-24, -80, 20), (24, -82, 21), (0, -74, 19), (2, -102, 24)]));
        // The seed changes only the sizes of the leaves; their places and the blossoms are the
        // same in both pictures.
        atlas.AddLandmark("lilies/0", 2.2f, brush => DrawLilies(brush, new Random(21)));
        atlas.AddLandmark("lilies/1", 2.2f, brush => DrawLilies(brush, new Random(22)));
    }

    /// <summary>The front half of a longship, its bow on the rocks.</summary>
    static void DrawWreck(Brush brush)
    {
        brush.Foam(6, 10, 118, 16);
        // The mast starts at y = -20, below the rim of the hull, which is painted later and hides
        // its foot.
        brush.Pole("M-30,-20 L-58,-150", Palette.Wood, 7);
        brush.Pole("M-104,-132 L-16,-152", Palette.Wood, 5);
        using (var sail = SKPath.ParseSvgPathData("""
            M-100,-132 L-18,-150 Q-8,-124 -14,-96 L-26,-108 L-30,-70 L-46,-92 L-56,-56 L-68,-88 L-86,-74 Q-84,-108 -100,-132 Z
            """))
        {
            brush.Shape(sail, Palette.White.Times(.92f), 7);
            // The stripes are longer than the sail is high, so they have to be kept inside its
            // outline. The first starts at y = -140, where the edge of the cloth is at about -135.
            brush.Inside(sail, () => brush.Line("M-88,-140 L-70,-40 M-50,-150 L-36,-50", Tints.Red.Times(.86f), 13));
        }
        brush.Shape("""
            M-104,10 L-112,-8 L-98,-14 L-104,-34 L-86,-28 Q-20,-22 40,-44 Q78,-62 92,-98 Q92,-126 114,-134 Q132,-134 148,-120 L143,-109
            H126 Q120,-64 96,-30 Q80,-4 62,12 Q-20,26 -104,10 Z
            """, Hull, 11);
        brush.Line("M-92,-10 Q0,0 74,-42 M-98,4 Q0,16 78,-16", Hull.Times(.68f), 3.4f);
        brush.Shape("M-64,-14 L-44,-18 L-40,0 L-52,6 L-66,2 Z", Palette.Outline, 0);
        brush.Oval(new(121, -122), 4, 4, Palette.Gold);
        brush.Fill("M8,16 Q4,-8 14,-18 Q20,-4 28,-14 Q34,2 30,16 Z M-92,12 Q-92,-4 -84,-10 Q-78,2 -80,14 Z", Weed);
        // Drawn last, so that the two rocks on the right cover the foot of the hull; the third
        // stands at its other end.
        ShoreThings.DrawRocks(brush, ShoreThings.Dark, [(98, 6, 26, 34), (58, 16, 16, 18), (-112, 12, 18, 22)]);
    }

    static void DrawRuin(Brush brush)
    {
        var marble = EnchantedThings.Marble;
        brush.Foam(-50, 4, 20, 7);
        brush.Foam(52, 4, 20, 7);
        brush.Foam(112, 14, 16, 6);
        brush.Foam(-108, 14, 20, 6);
        EnchantedThings.DrawColumn(brush, -50, 2, 116);
        EnchantedThings.DrawColumn(brush, 52, 2, 116);
        // The gable rests on both tall columns and so follows them. The short column stands apart
        // to the right and carries nothing.
        brush.Shape("M-76,-106 H-28 Q-26,-138 1,-138 Q28,-138 30,-106 H78 L72,-136 Q46,-172 2,-174 Q-44,-172 -70,-136 Z", marble, 8);
        brush.Line("M-30,-116 L-64,-128 M-14,-134 L-28,-166 M18,-134 L32,-166 M32,-116 L66,-128", marble.Times(.72f), 2.6f);
        EnchantedThings.DrawColumn(brush, 112, 12, 44);
        brush.Shape("M-128,16 L-118,-6 L-94,-12 L-86,10 Q-106,24 -128,16 Z", marble.Times(.94f), 6);
        brush.Fill("""
            M-70,-134 Q-56,-162 -38,-162 Q-42,-142 -52,-134 Q-48,-104 -56,-86 Q-66,-100 -62,-120 Z M44,-6 Q40,-30 50,-40 Q62,-30 60,-8 Z
            M34,-168 Q52,-160 64,-142 Q50,-142 48,-128 Q38,-146 34,-168 Z
            """, EnchantedThings.Ivy);
    }

    static void DrawLilies(Brush brush, Random random)
    {
        for (var i = 0; i < 9; i++)
        {
            // The leaves wind outwards from 17 to about 78, and then the spiral is stretched
            // sideways and flattened, as if the water were seen at a slant.
            var at = Shapes.Polar(i * 137.5f + 30, 27 * MathF.Sqrt(i + .4f));
            var (x, y, size) = (at.X * 1.2f, at.Y * .7f, 15 + 12 * random.NextSingle());
            brush.Oval(new(x + 2, y + 4), size + 4, size * .7f + 3, Shade);
            EnchantedThings.DrawLily(brush, x, y, size);
            // True for i = 1 and 5, so two of the nine leaves carry a blossom.
            if (i % 4 == 1)
                EnchantedThings.DrawBlossom(brush, x - 3, y + 2);
        }
    }

    /// <summary>A tree that stands in the water on its roots.</summary>
    static void DrawMangrove(Brush brush, SKColor colour, (float X, float Y, float Radius)[] clouds)
    {
        brush.Oval(new(2, 6), 52, 18, Shade);
        // The roots are listed from back to front. The first two have a negative y, which also
        // gives them darker bark.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-20, -2), (22, -2), (-36, 8), (38, 8), (-10, 13), (14, 13)])
        {
            brush.Oval(new(x, y), 9, 4, SKColors.White.WithAlpha(170));
            // The control point lies almost above the foot, so a root swings outwards before it
            // drops: for (38,8) it is (34.2,-32).
            brush.Pole($"M0,-46 Q{x * .9f},{y - 40} {x},{y}", EnchantedThings.Bark.Times(y < 0 ? .8f : 1), 5);
        }
        // The trunk covers the point (0,-46) where all the roots meet, and the crown follows to
        // cover the trunk's upper end.
        brush.Shape("M-9,-76 Q-7,-52 -11,-40 Q0,-34 11,-40 Q7,-52 9,-76 Z", EnchantedThings.Bark, 4);
        Trees.DrawCrown(brush, colour, clouds);
    }
}
