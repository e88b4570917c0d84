/*
 * Paints two islets as stacks of ever smaller patches, from the water around them to the bright
 * middle of the grass, with tufts and ripples in the sand on top. Both go through DrawIslet and
 * differ in seed and colours.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Small islands far out, seen straight from above. The game plants trees on them.</summary>
static class Islets
{
    static readonly SKColor Meadow = new(0x86, 0xBF, 0x4F), MeadowEdge = new(0x5F, 0x95, 0x38),
        Moss = new(0x9C, 0xCE, 0x90), MossEdge = new(0x4F, 0x8F, 0x72);

    public static void Add(Atlas atlas)
    {
        atlas.AddLandmark("islet/palms", 0, brush => DrawIslet(brush, 4, Beach.Golden, Meadow, MeadowEdge));
        atlas.AddLandmark("islet/grove", 0, brush => DrawIslet(brush, 9, MagicForest.Beach, Moss, MossEdge));
    }

    static void DrawIslet(Brush brush, int seed, Beach beach, SKColor grass, SKColor edge)
    {
        // The same shape each time, so that all bands follow it.
        void Band(float radius, SKColor colour, float down = 0)
        {
            // A new Random for each band replays the same numbers; one shared generator would give
            // every band its own outline.
            using var band = Shapes.Patch(new Random(seed), new(0, down), radius * 1.3f, radius);
            brush.Fill(band, colour);
        }
        Band(150, beach.Water.WithAlpha(120));
        Band(122, beach.Shallows.WithAlpha(200));
        Band(98, beach.Foam, down: 12);
        // The darker bank lies 15 lower than the sand of equal size drawn next, so it shows as a
        // low step along the lower shore. The grass gets its edge the same way.
        Band(90, beach.Bank, down: 15);
        Band(90, beach.Sand.Mixed(beach.Bank, .38f));
        Band(80, beach.Sand);
        Band(57, edge, down: 8);
        Band(57, grass);
        Band(30, grass.Mixed(SKColors.White, .12f), down: -10);
        for (var i = 0; i < 13; i++)
        {
            // Turning by 137.5 degrees while the distance grows with the square root spreads the
            // tufts evenly. They lie 9 to 46 from the middle, within the grass radius of 57.
            var at = Shapes.Polar(i * 137.5f, 13 * MathF.Sqrt(i + .5f));
            brush.Line($"M{at.X * 1.3f - 5},{at.Y - 5} l3,6 m2,-9 v9 m5,-7 l-3,7", i % 3 == 0 ? edge : edge.Mixed(grass, .45f), 2.4f);
        }
        foreach (var angle in (ReadOnlySpan<int>)[20, 75, 140, 205, 250, 320])
        {
            var at = Shapes.Polar(angle, 68);
            brush.Line($"M{at.X * 1.3f - 8},{at.Y} q4,-4 8,0 t8,0", beach.Sand.Times(.88f), 2.6f);
        }
    }
}
