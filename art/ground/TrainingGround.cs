using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A small island of mown grass, as even as a field for exercises should be.</summary>
static class TrainingGround
{
    static readonly SKColor Shallow = new(0x4A, 0xB4, 0xD8), Shore = new(0x86, 0xD6, 0xE6), Foam = new(0xDF, 0xF6, 0xF4),
        WetSand = new(0xB4, 0x8C, 0x52), Sand = new(0xEF, 0xD9, 0x9C), LightSand = new(0xF6, 0xE6, 0xB4), DarkSand = new(0xDD, 0xC2, 0x80),
        Grass = new(0xBA, 0xCE, 0x78), LightGrass = new(0xC6, 0xD8, 0x88), GrassEdge = new(0x8C, 0xA2, 0x50);

    static readonly Coast Coast = new(isJagged: false,
        new(-133, 0), new(-134, 36), new(-129, 62), new(-119, 79), new(-108, 91), new(-93, 100), new(-60, 105), new(-20, 103), new(20, 105),
        new(60, 103), new(93, 100), new(108, 91), new(119, 79), new(129, 62), new(134, 30), new(133, -4), new(135, -36), new(129, -62),
        new(119, -79), new(108, -91), new(93, -100), new(60, -106), new(20, -103), new(-20, -105), new(-60, -104), new(-93, -100),
        new(-108, -91), new(-119, -79), new(-129, -62), new(-135, -34));

    public static readonly Island Island = new("training-ground", Coast, Paint);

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
        ground.Land(-8, .6f, GrassEdge, down: 1.1f);
        ground.Land(-8, .6f, Grass, details: () =>
        {
            ground.Stripes(14, LightGrass);
            ground.Patch(0, 0, 15, Sand);
            ground.Trail(7, Sand, [.. RunningTrack()]);
            ground.Tufts(500, GrassEdge.Mixed(Grass, .4f));
        });
    }

    static IEnumerable<SKPoint> RunningTrack()
    {
        const int corners = 32;
        for (var i = 0; i <= corners + 1; i++)
        {
            var at = Shapes.Polar(i * 360f / corners, 1);
            yield return new(92 * at.X, 64 * at.Y);
        }
    }
}
