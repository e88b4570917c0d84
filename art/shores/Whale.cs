/*
 * Paints a whale in two pictures, the long back and the raised tail, each as foam with one closed
 * outline over it.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>As much of a whale as shows above the water, heading right.</summary>
static class Whale
{
    static readonly SKColor Skin = new(0x5A, 0x74, 0x96);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("whale/0", 3, brush =>
        {
            // Foam adds up to 12 on each side, so it reaches 104 from the middle and still shows
            // beyond the body, which ends at 96.
            brush.Foam(0, 3, 92, 8);
            brush.Shape("M-96,3 Q-78,-16 -54,-22 Q-58,-40 -72,-48 Q-46,-48 -30,-30 Q10,-46 52,-36 Q84,-26 94,3 Q0,13 -96,3 Z", Skin, 9);
            brush.Line("M-20,-26 Q14,-36 46,-28", Skin.Mixed(SKColors.White, .3f), 5);
            brush.Oval(new(56, -31), 5, 2.4f, Palette.Outline);
        });
        atlas.AddStanding("whale/1", 3, brush =>
        {
            brush.Foam(1, 4, 20, 6);
            brush.Shape("""
                M-14,4 Q-12,-30 -7,-48 Q-42,-50 -66,-84 Q-30,-88 -2,-68 Q24,-90 62,-88 Q42,-52 8,-47 Q12,-30 16,4 Q0,11 -14,4 Z
                """, Skin, 7);
        });
    }
}
