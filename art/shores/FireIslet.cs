/*
 * Adds one landmark to the atlas, painted in a single pass from back to front: foam, rock, lava
 * streams, crater and spray. There is no state besides the colours; the order of the calls decides
 * what hides what.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A small volcano that is still growing: lava runs down into the sea.</summary>
static class FireIslet
{
    static readonly SKColor Basalt = new(0x6E, 0x62, 0x68), Lava = new(0xF8, 0x7A, 0x24), HotLava = new(0xFF, 0xD0, 0x48);

    public static void Add(Atlas atlas) => atlas.AddLandmark("islet/fire", 3, Draw);

    static void Draw(Brush brush)
    {
        brush.Foam(0, 18, 126, 32);
        brush.Shape("""
            M-126,12 L-110,-16 L-92,-24 L-80,-58 L-56,-78 L-44,-112 L-30,-118 H30 L46,-108 L58,-70 L84,-54 L96,-22 L114,-14
            L126,12 Q104,40 48,44 Q0,54 -50,44 Q-104,38 -126,12 Z
            """, Basalt, 18);
        brush.Fill("""
            M-44,-112 L-30,-116 L-38,-72 L-62,-36 L-76,-50 L-56,-76 Z M-92,-22 L-70,-26 L-72,12 L-100,18 L-112,6 Z
            M-48,-8 L-30,-20 L-26,14 L-50,26 Z
            """, Basalt.Mixed(SKColors.White, .2f));
        brush.Shape("""
            M-24,-114 Q-26,-76 -10,-54 Q2,-26 -8,2 Q-14,26 -4,50 Q16,60 36,50 Q42,30 30,6 Q36,-22 26,-48 Q34,-78 26,-114 Z
            """, Lava, 6);
        brush.Line("M-10,-100 Q-10,-70 4,-48 Q14,-22 8,4 Q4,26 12,42", HotLava, 7);
        // The rim is drawn after the streams and covers their upper ends at -114 and -100. The
        // smaller ovals then fill the crater, leaving a dark ring round them.
        using var rim = Shapes.Oval(0, -117, 37, 14);
        brush.Shape(rim, Basalt.Times(.74f), 0);
        brush.Oval(new(0, -115), 28, 9, Lava);
        brush.Oval(new(-3, -114), 17, 5, HotLava);
        // Comes last, because it hides where the lava ends: it spans 43 to 65, and the stream's
        // lower edge lies at 50 and just below.
        brush.Oval(new(16, 54), 38, 11, SKColors.White.WithAlpha(225));
    }
}
