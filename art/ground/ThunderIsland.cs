/*
 * Describes the thunder island, which has no beach and so paints its own water, foam and cliff.
 * Paint goes from the widest water layer inwards to the heath and finishes with the rims along its
 * edge. The cliff is the coast's outline moved down the picture, which makes the flat heath look
 * raised.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A heath on a rock that rises steeply from dark water, jagged like a bolt.</summary>
static class ThunderIsland
{
    static readonly SKColor Shallow = new(0x2F, 0x5C, 0x84), Shore = new(0x4F, 0x86, 0xA8), Foam = new(0xD2, 0xE4, 0xEC),
        Cliff = new(0x3E, 0x40, 0x52), LitCliff = new(0x55, 0x59, 0x6E), Rock = new(0x7A, 0x80, 0x8E), LightRock = new(0x8C, 0x92, 0x9E),
        Heath = new(0x7E, 0xB4, 0x86), LightHeath = new(0x90, 0xC4, 0x92),
        DarkHeath = new(0x6E, 0xA2, 0x7C), HeathEdge = new(0x46, 0x72, 0x60),
        BareRock = new(0x7C, 0x96, 0x74), Heather = new(0xB4, 0xB0, 0x84), YellowHeath = new(0xA8, 0xC6, 0x7E);

    /// <summary>
    /// Drop is the height of the cliff as painted. The foam's shift of 6 in Paint is written
    /// separately, so change both together.
    /// </summary>
    static readonly Coast Coast = new(isJagged: true,
        new(-132, 16), new(-128, 34), new(-134, 58), new(-118, 74), new(-111, 82), new(-99, 103), new(-66, 113), new(-36, 99),
        new(-8, 109), new(22, 100), new(56, 111), new(75, 108), new(88, 100), new(108, 107), new(131, 110), new(144, 104), new(149, 90),
        new(141, 70), new(131, 50), new(139, 22), new(131, -8), new(137, -38), new(135, -63), new(118, -74), new(110, -83),
        new(99, -103), new(68, -113), new(38, -99), new(8, -110), new(-24, -100), new(-54, -111), new(-74, -107), new(-87, -100),
        new(-108, -107), new(-131, -110), new(-144, -104), new(-149, -90), new(-141, -70), new(-131, -50), new(-139, -18))
    { Drop = 6.5f };

    public static readonly Island Island = new("thunder-island", Coast, Paint);

    static void Paint(GroundPainter ground)
    {
        // The distance of 14 must stay within the 20 units of room that Island.Draw leaves around
        // the coast, or the water would reach the picture's border.
        ground.Land(14, 1.4f, Shallow, details: () => ground.Blotches(260, 2, 6, Shallow.Times(.88f), Shallow.Mixed(Shore, .3f)));
        ground.Land(6, .8f, Shore, down: 3, details: () => ground.Ripples(1200, Shore.Mixed(Foam, .25f)));
        ground.Surf(8, 1, .5f, Foam.WithAlpha(110));
        // Reaches 1.8 + 6 = 7.8 units below the coast, while the cliff painted over it ends at
        // 6.5, so about 1.3 units of foam stay visible at its foot.
        ground.Land(1.8f, .3f, Foam, down: 6);
        ground.Land(0, 0, Cliff, down: Coast.Drop);
        // Covers the upper 3 units of the cliff and leaves 3.5 of the darker rock below.
        ground.Land(0, 0, LitCliff, down: 3);
        ground.Land(0, 0, Heath, details: () =>
        {
            ground.Blotches(170, 4, 18, LightHeath, DarkHeath);
            ground.Blotches(60, 3, 10, Heather, YellowHeath);
            ground.Blotches(34, 2, 6, BareRock);
            PaintCracks(ground);
            ground.Tufts(2400, HeathEdge.Mixed(Heath, .35f), LightHeath.Mixed(SKColors.White, .15f));
            ground.Flowers(240, DarkHeath.Times(.88f), new(0xB9, 0x8A, 0xB4), new(0xE6, 0xE0, 0xC4));
            ground.Pebbles(1400, Rock);
        });
        // The rims go from wide to narrow; in another order the wider ones would hide the
        // narrower.
        ground.Rim(6.4f, HeathEdge);
        ground.Rim(5.6f, Rock);
        ground.Rim(2, LightRock);
    }

    /// <summary>The cracks start where the hammer struck.</summary>
    static void PaintCracks(GroundPainter ground)
    {
        // Painted first, as all five cracks start within about 8 units of its centre and run out
        // past its radius of 17.
        ground.Patch(0, -3, 17, BareRock);
        ground.Crack(Cliff, new(-6, -4), new(-13, -1), new(-17, -5), new(-23, 1), new(-27, -1));
        ground.Crack(Cliff, new(4, 4), new(7, 11), new(4, 16), new(9, 22), new(7, 27));
        ground.Crack(Cliff, new(6, -4), new(14, -7), new(18, -3), new(25, -7), new(30, -6));
        ground.Crack(Cliff, new(-2, -8), new(-4, -15), new(1, -20), new(-3, -26));
        ground.Crack(Cliff, new(-6, -8), new(-12, -13), new(-13, -18), new(-19, -21));
    }
}
