/*
 * Adds two pictures for the cutscene, the rock in front and the distant peaks. Both are built from
 * plain paths in layers, where later ones cover earlier ones.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The rock on which the hero appears in the cutscene; his feet are at its pivot.</summary>
static class Summit
{
    static readonly SKColor Rock = new(0x8A, 0x86, 0x94), Far = new(0x6E, 0x94, 0xC4), Snow = new(0xF4, 0xF8, 0xFF);

    public static void Add(Atlas atlas)
    {
        atlas.Add("cutscene/summit", new(-330, -40, 330, 420), 6, brush =>
        {
            brush.Shape("M-150,-8 L-60,-22 L70,-18 L160,0 L196,90 L250,180 L300,400 H-300 L-262,230 L-200,140 Z", Rock, 16);
            // The light and dark sides are fills without outlines, laid over the rock before the
            // grass hides their upper ends.
            brush.Fill(
                "M-40,-12 L-70,70 L-20,150 L-60,260 L-30,392 L-150,392 L-120,250 L-150,130 L-100,40 L-120,2 Z", Rock.Mixed(SKColors.White, .16f));
            brush.Fill("M110,20 L90,110 L140,200 L120,300 L160,392 H290 L244,186 L188,92 L154,4 Z", Rock.Shaded());
            // The grass repeats the rock's first four points, so a change to the top must be made
            // in both paths.
            brush.Shape("M-150,-8 L-60,-22 L70,-18 L160,0 Q120,26 84,8 Q50,34 10,12 Q-40,40 -76,12 Q-116,28 -150,-8 Z", Palette.Grass, 5);
        });
        atlas.Add("cutscene/peaks", new(-520, -280, 520, 30), 0, brush =>
        {
            brush.Fill("M-500,20 L-400,-110 L-330,-40 L-210,-230 L-90,-60 L-20,-130 L90,-20 L220,-250 L350,-70 L410,-130 L500,20 Z", Far);
            // Each cap starts at the tip of its peak, here -210,-230, and has to move with it.
            brush.Fill("M-210,-230 L-254,-160 L-226,-172 L-204,-146 L-186,-170 L-160,-158 Z", Snow);
            brush.Fill("M220,-250 L174,-178 L202,-190 L224,-160 L246,-188 L276,-172 Z", Snow);
        });
    }
}
