/*
 * Paints grassland inside a beach that the caller has already laid down, and offers its green and
 * trodden colours for the caller's own marks. The marks come after the blotches and before the
 * tufts and flowers, so plants overlap paths and burnt ground.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Green land behind a beach, with grass and flowers.</summary>
static class Meadow
{
    public static readonly SKColor Green = new(0x86, 0xBF, 0x4F), Trodden = new(0xCF, 0xC4, 0x7C);

    static readonly SKColor Light = new(0x95, 0xCC, 0x5B), Dark = new(0x78, 0xB1, 0x44), Yellow = new(0x9F, 0xC6, 0x55),
        Lush = new(0x70, 0xAF, 0x4C), Edge = new(0x5F, 0x95, 0x38);

    /// <param name="marks">Paints everything that lies on the land, below the grass.</param>
    public static void Paint(GroundPainter ground, Action marks)
    {
        // Keep these numbers equal to the next call's, apart from the shift that bares the edge.
        ground.Land(-11, 1.9f, Edge, down: 1.1f, blades: 1.5f);
        ground.Land(-11, 1.9f, Green, blades: 1.5f, details: () =>
        {
            ground.Blotches(150, 5, 19, Light, Dark);
            ground.Blotches(60, 3, 8, Yellow, Lush);
            marks();
            ground.Tufts(2600, Light.Mixed(SKColors.White, .14f), Edge.Mixed(Green, .35f), Edge.Mixed(Green, .5f));
            ground.Flowers(170, Dark.Times(.9f), new(0xFF, 0xF7, 0xE8), new(0xFF, 0xE0, 0x6A), new(0xF4, 0xB4, 0xC8));
        });
    }
}
