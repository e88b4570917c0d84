/*
 * Describes the volcano island: a coast with a deep inlet in the south, and the burnt ground and
 * trails that lie on its meadow. Paint lays the beach, then lets Meadow.Paint call back for the
 * marks, scorched ground before trails, so that a trail stays visible where the two meet.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A green island with a sandy beach around a harbour in the south.</summary>
static class VolcanoIsland
{
    static readonly SKColor Ash = new(0x8E, 0x94, 0x5C);

    static readonly Coast Coast = new(isJagged: false,
        new(-131, 6), new(-134, 34), new(-132, 64), new(-124, 81), new(-110, 93), new(-94, 101), new(-72, 105), new(-44, 106),
        new(-14, 104), new(16, 101), new(46, 105), new(76, 105), new(97, 101), new(111, 91), new(121, 79), new(133, 66), new(138, 36),
        new(134, 4), new(137, -28), new(131, -66), new(121, -82), new(111, -95), new(97, -102), new(74, -107), new(58, -108),
        new(46, -103), new(37, -94), new(25, -85), new(10, -80), new(-6, -81), new(-17, -86), new(-26, -95), new(-35, -104),
        new(-50, -109), new(-70, -106), new(-95, -102), new(-110, -93), new(-121, -81), new(-130, -64), new(-137, -28));

    /// <summary>
    /// Reads Coast while the class is being initialised, so it has to be declared after it.
    /// </summary>
    public static readonly Island Island = new("volcano-island", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        Beach.Golden.Paint(ground);
        Meadow.Paint(ground, () =>
        {
            Scorch(ground);
            PaintTrails(ground);
        });
    }

    /// <summary>Burnt ground around the volcano and the lava pools.</summary>
    static void Scorch(GroundPainter ground)
    {
        foreach (var (x, z, radius) in (ReadOnlySpan<(float, float, float)>)[(2, 4, 21), (-79, 19, 11), (82, -14, 11)])
        {
            // The largest patch comes first and each smaller one leaves a ring of it: for a radius
            // of 21 they measure 24.15, 21 and about 16.4.
            ground.Patch(x, z, radius * 1.15f, Meadow.Green.Mixed(Ash, .5f));
            ground.Patch(x, z, radius, Ash);
            ground.Patch(x, z, radius * .78f, Ash.Times(.88f));
        }
    }

    /// <summary>The trails lead from the jetty around the volcano, in all directions.</summary>
    static void PaintTrails(GroundPainter ground)
    {
        // The second list branches off the first at (-6, -32), and together they circle the
        // volcano at (2, 4) about 26 units out, just beyond its scorched ground; move them with
        // it. The outer ends lie past the coast, so the trails cross the whole meadow.
        ground.Trails(4.5f, Meadow.Trodden,
            [new(-6, -90), new(-6, -66), new(2, -48), new(-6, -32), new(-20, -20), new(-24, 2)],
            [new(-6, -32), new(12, -22), new(28, -10), new(28, 14), new(14, 32), new(-12, 32), new(-26, 16), new(-24, -8)],
            [new(8, 32), new(2, 48), new(10, 64), new(4, 108)],
            [new(-26, 10), new(-48, 16), new(-60, -2), new(-84, -4), new(-136, 6)],
            [new(28, -4), new(48, -8), new(62, 6), new(84, 2), new(138, 4)]);
    }
}
