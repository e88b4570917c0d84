using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A small island of mown grass, as even as a field for exercises should be.</summary>
static class TrainingGround
{
    static readonly SKColor Grass = new(0xBA, 0xCE, 0x78), LightGrass = new(0xC6, 0xD8, 0x88), GrassEdge = new(0x8C, 0xA2, 0x50);

    static readonly Coast Coast = new(isJagged: false,
        new(-133, 0), new(-134, 36), new(-129, 62), new(-119, 79), new(-108, 91), new(-93, 100), new(-60, 105), new(-20, 103), new(20, 105),
        new(60, 103), new(93, 100), new(108, 91), new(119, 79), new(129, 62), new(134, 30), new(133, -4), new(135, -36), new(129, -62),
        new(119, -79), new(108, -91), new(93, -100), new(60, -106), new(20, -103), new(-20, -105), new(-60, -104), new(-93, -100),
        new(-108, -91), new(-119, -79), new(-129, -62), new(-135, -34));

    public static readonly Island Island = new("training-ground", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        Beach.Golden.Paint(ground);
        ground.Land(-8, .6f, GrassEdge, down: 1.1f, blades: 1);
        ground.Land(-8, .6f, Grass, blades: 1, details: () =>
        {
            ground.Stripes(14, LightGrass);
            ground.Blotches(60, 4, 12, LightGrass.WithAlpha(110), GrassEdge.WithAlpha(26));
            ground.Patch(0, 0, 15, Beach.Golden.Sand);
            ground.Trails(7, Beach.Golden.Sand, [.. RunningTrack()]);
            ground.Tufts(1300, GrassEdge.Mixed(Grass, .4f), GrassEdge.Mixed(Grass, .65f), LightGrass.Mixed(SKColors.White, .25f));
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
