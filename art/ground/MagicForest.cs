/*
 * Describes the forest island: its colours, its coast and the order in which its ground is
 * painted. Island.Draw calls Paint, which lays the beach, then a dark edge, then the moss with its
 * details. Within the details later calls lie on top, so the path covers the blotches while tufts
 * and flowers grow over the path.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Mossy ground in pale greens, with a lilac beach and bays on all sides.</summary>
static class MagicForest
{
    public static readonly Beach Beach = new(
        Water: new(0x3F, 0xA9, 0xB4), Shallows: new(0x7F, 0xD2, 0xC6), Foam: new(0xE4, 0xF8, 0xEE),
        Bank: new(0x8F, 0x74, 0x92), Sand: new(0xE9, 0xD6, 0xDC));

    static readonly SKColor Moss = new(0x9C, 0xCE, 0x90), LightMoss = new(0xB0, 0xDB, 0x9E),
        DarkMoss = new(0x88, 0xBF, 0x86), MossEdge = new(0x4F, 0x8F, 0x72),
        Clover = new(0x82, 0xC4, 0xA0), Lilac = new(0xB4, 0xC4, 0xAE),
        Slab = new(0xCF, 0xD2, 0xCE), SlabEdge = new(0x7E, 0x9E, 0x8C);

    /// <summary>
    /// The points follow the shore in order, from the west over the north (positive Y) and back;
    /// one out of order would make the outline cross itself.
    /// </summary>
    static readonly Coast Coast = new(isJagged: false,
        new(-116, 12), new(-118, 28), new(-127, 43), new(-135, 62), new(-140, 86), new(-133, 105), new(-108, 113), new(-86, 107),
        new(-73, 98), new(-58, 91), new(-43, 85), new(-26, 84), new(-10, 91), new(1, 102), new(22, 110), new(50, 112), new(80, 107),
        new(104, 101), new(115, 89), new(125, 77), new(134, 62), new(138, 34), new(134, 2), new(138, -30), new(131, -66), new(120, -81),
        new(111, -93), new(101, -101), new(89, -104), new(78, -102), new(68, -98), new(54, -97), new(38, -98), new(25, -104), new(14, -111),
        new(-4, -111), new(-30, -104), new(-62, -110), new(-96, -104), new(-120, -111), new(-137, -99), new(-140, -72), new(-135, -44),
        new(-128, -20), new(-119, -5));

    /// <summary>
    /// Must stay below Coast: static fields are set in the order they are written, and Coast would
    /// still be null here.
    /// </summary>
    public static readonly Island Island = new("magic-forest", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        Beach.Paint(ground);
        // Distance, waves and blades repeat in the next call; only the shift of 1.2 lets the edge
        // show below the moss.
        ground.Land(-9.5f, 2.4f, MossEdge, down: 1.2f, blades: 1.2f);
        ground.Land(-9.5f, 2.4f, Moss, blades: 1.2f, details: () =>
        {
            ground.Blotches(190, 4, 17, LightMoss, DarkMoss);
            ground.Blotches(70, 2, 7, Clover, Lilac);
            PaintPath(ground);
            ground.Tufts(2400, MossEdge.Mixed(Moss, .5f), LightMoss.Mixed(SKColors.White, .25f));
            ground.Flowers(220, DarkMoss.Times(.88f), new(0xC9, 0x9A, 0xF0), new(0xFF, 0xF4, 0xFA), new(0x8E, 0xE6, 0xEE));
        });
    }

    /// <summary>The path from the great tree's door to the pond, the ruin and the shores.</summary>
    static void PaintPath(GroundPainter ground)
    {
        ground.Slabs(Slab, SlabEdge, new(-36, -9), new(-30, -22), new(-8, -16), new(14, -8), new(34, 8), new(44, 24));
        ground.Slabs(Slab, SlabEdge, new(12, -8), new(24, -18), new(23, -37));
        // Ends at Y 108, about 2 units short of the coast and well past the moss, which begins 9.5
        // units inland, so no gap is left before the beach.
        ground.Slabs(Slab, SlabEdge, new(44, 40), new(52, 54), new(44, 70), new(62, 108));
        ground.Slabs(Slab, SlabEdge, new(-34, -18), new(-56, -14), new(-76, -8), new(-124, -26));
        ground.Slabs(Slab, SlabEdge, new(52, 30), new(70, 26), new(92, 30), new(138, 16));
    }
}
