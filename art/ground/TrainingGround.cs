/*
 * Describes the training island. Paint lays the shared beach and meadow and passes Meadow.Paint
 * the marks that belong to this map: first the trails, then the paved square, which covers their
 * inner ends. Ring supplies the points for both the running track and the rings of paving.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A small green island, on which a running track leads around a paved square.</summary>
static class TrainingGround
{
    static readonly SKColor Slab = new(0xC4, 0xC2, 0xAE), SlabEdge = new(0x8A, 0x92, 0x6C);

    static readonly Coast Coast = new(isJagged: false,
        new(-133, 0), new(-134, 36), new(-129, 62), new(-119, 79), new(-108, 91), new(-93, 100), new(-60, 105), new(-20, 103), new(20, 105),
        new(60, 103), new(93, 100), new(108, 91), new(119, 79), new(129, 62), new(134, 30), new(133, -4), new(135, -36), new(129, -62),
        new(119, -79), new(108, -91), new(93, -100), new(60, -106), new(20, -103), new(-20, -105), new(-60, -104), new(-93, -100),
        new(-108, -91), new(-119, -79), new(-129, -62), new(-135, -34));

    public static readonly Island Island = new("training-ground", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        Beach.Golden.Paint(ground);
        Meadow.Paint(ground, () =>
        {
            // The side trails end at 92, on the track itself. The other two cross it at 64 and run
            // on to 106, just past the coast.
            ground.Trails(4.5f, Meadow.Trodden, [.. Ring(92, 64)], [new(0, 12), new(2, 40), new(0, 106)], [new(0, -12), new(-3, -38), new(0, -106)],
                [new(12, 0), new(50, 3), new(92, 0)], [new(-12, 0), new(-50, -3), new(-92, 0)]);
            PaveSquare(ground);
        });
    }

    /// <summary>Paving in rings around the watchtower.</summary>
    static void PaveSquare(GroundPainter ground)
    {
        ground.Patch(0, 0, 17, Meadow.Trodden.Times(.9f));
        // One unit smaller than the darker patch below, which stays visible as a rim.
        ground.Patch(0, 0, 16, Meadow.Trodden);
        foreach (var radius in (ReadOnlySpan<float>)[5, 9, 13])
            ground.Slabs(Slab, SlabEdge, [.. Ring(radius, radius)]);
    }

    static IEnumerable<SKPoint> Ring(float width, float height)
    {
        const int corners = 32;
        // Yields 34 points, 11.25 degrees apart: number 32 repeats the first and 33 the second, so
        // the line closes and overlaps itself by one segment instead of stopping at a seam.
        for (var i = 0; i <= corners + 1; i++)
        {
            var at = Shapes.Polar(i * 360f / corners, 1);
            yield return new(width * at.X, height * at.Y);
        }
    }
}
