using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A green island with a sandy beach around a harbour in the south.</summary>
static class VolcanoIsland
{
    static readonly SKColor Shallow = new(0x4A, 0xB4, 0xD8), Shore = new(0x86, 0xD6, 0xE6), Foam = new(0xDF, 0xF6, 0xF4),
        WetSand = new(0xB4, 0x8C, 0x52), Sand = new(0xEF, 0xD9, 0x9C), LightSand = new(0xF6, 0xE6, 0xB4), DarkSand = new(0xDD, 0xC2, 0x80),
        Meadow = new(0x86, 0xBF, 0x4F), LightMeadow = new(0x95, 0xCC, 0x5B), DarkMeadow = new(0x78, 0xB1, 0x44),
        MeadowEdge = new(0x5F, 0x95, 0x38), Trodden = new(0xCF, 0xC4, 0x7C), Ash = new(0x8E, 0x94, 0x5C);

    static readonly Coast Coast = new(isJagged: false,
        new(-131, 6), new(-134, 34), new(-132, 64), new(-124, 81), new(-110, 93), new(-94, 101), new(-72, 105), new(-44, 106),
        new(-14, 104), new(16, 101), new(46, 105), new(76, 105), new(97, 101), new(111, 91), new(121, 79), new(133, 66), new(138, 36),
        new(134, 4), new(137, -28), new(131, -66), new(121, -82), new(111, -95), new(97, -102), new(74, -107), new(54, -109),
        new(43, -106), new(36, -93), new(25, -84), new(10, -80), new(-6, -81), new(-18, -88), new(-26, -97), new(-31, -109),
        new(-46, -109), new(-70, -106), new(-95, -102), new(-110, -93), new(-121, -81), new(-130, -64), new(-137, -28));

    public static readonly Island Island = new("volcano-island", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        ground.Land(15, 1.6f, Shallow);
        ground.Land(7.5f, 1.1f, Shore);
        ground.Land(2.2f, .5f, Foam, down: 1.6f);
        ground.Land(0, 0, WetSand, down: 2.4f);
        ground.Land(0, 0, Sand, details: () =>
        {
            ground.Blotches(90, 2, 6, LightSand, DarkSand);
            ground.Pebbles(1200, DarkSand.Times(.9f));
        });
        ground.Land(-9, 1.9f, MeadowEdge, down: 1.1f);
        ground.Land(-9, 1.9f, Meadow, details: () =>
        {
            ground.Blotches(150, 5, 19, LightMeadow, DarkMeadow);
            Scorch(ground);
            PaintTrails(ground);
            ground.Tufts(900, LightMeadow.Mixed(SKColors.White, .12f), MeadowEdge.Mixed(Meadow, .35f), MeadowEdge.Mixed(Meadow, .35f));
            ground.Flowers(90, DarkMeadow.Times(.9f), new(0xFF, 0xF7, 0xE8), new(0xFF, 0xE0, 0x6A), new(0xF4, 0xB4, 0xC8));
        });
    }

    /// <summary>Around the volcano and the lava pools.</summary>
    static void Scorch(GroundPainter ground)
    {
        foreach (var (x, z, radius) in (ReadOnlySpan<(float, float, float)>)[(2, 4, 21), (-79, 19, 11), (82, -14, 11)])
        {
            ground.Patch(x, z, radius * 1.15f, Meadow.Mixed(Ash, .5f));
            ground.Patch(x, z, radius, Ash);
        }
    }

    /// <summary>They lead from the jetty around the volcano to all sides.</summary>
    static void PaintTrails(GroundPainter ground)
    {
        ground.Trail(4.5f, Trodden, new(-6, -90), new(-6, -66), new(2, -48), new(-6, -32), new(-20, -20), new(-24, 2));
        ground.Trail(4.5f, Trodden,
            new(-6, -32), new(12, -22), new(28, -10), new(28, 14), new(14, 32), new(-12, 32), new(-26, 16), new(-24, -8));
        ground.Trail(4, Trodden, new(8, 32), new(2, 48), new(10, 64), new(4, 108));
        ground.Trail(4, Trodden, new(-26, 10), new(-48, 16), new(-60, -2), new(-84, -4), new(-136, 6));
        ground.Trail(4, Trodden, new(28, -4), new(48, -8), new(62, 6), new(84, 2), new(138, 4));
    }
}
