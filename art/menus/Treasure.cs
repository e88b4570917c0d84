/*
 * Draws a coin, a gem and a ball of light and adds them as icons through Signs.AddSign. The three
 * drawing methods take only a brush, so WindowSigns uses all of them and OfferSheet the gem at
 * other sizes. None leaves a changed transform behind, which lets a caller go on drawing.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The currencies in the player's purses.</summary>
static class Treasure
{
    static readonly SKColor Ruby = new(0xE4, 0x2C, 0x4E), Mana = new(0x6A, 0x5C, 0xE8);

    public static void Add(Atlas atlas)
    {
        atlas.AddSign("coin", Coin);
        atlas.AddSign("ruby", Gem);
        atlas.AddSign("mana", Globe);
    }

    /// <summary>A coin struck with the rune of the elk.</summary>
    public static void Coin(Brush brush)
    {
        const string rune = "M0,15 V-15 M0,-1 L-11,-13 M0,-1 L11,-13";
        using var coin = Shapes.Circle(0, 0, 27);
        brush.Shape(coin, Palette.Gold, 4);
        using var rim = Shapes.Circle(0, 0, 21);
        brush.Line(rim, Palette.Gold.Times(.74f), 2.5f);
        brush.Canvas.Save();
        brush.Canvas.Translate(1, 1.5f);
        // A pale rune, shifted by 1 and 1.5, shows as a lit edge beside the dark one drawn over
        // it. Without the restore the dark rune would shift too and hide it.
        brush.Line(rune, Palette.Gold.Mixed(SKColors.White, .6f), 5.5f);
        brush.Canvas.Restore();
        brush.Line(rune, Palette.Gold.Times(.6f), 5.5f);
    }

    public static void Gem(Brush brush)
    {
        // The whole outline comes first; five facets then cover all but the middle triangle, which
        // keeps the plain ruby colour. Neighbouring facets share corners such as -11,-5, so these
        // must move together to avoid gaps.
        brush.Shape("M-17,-20 H17 L28,-5 L0,26 L-28,-5 Z", Ruby, 0);
        brush.Fill("M-28,-5 L-11,-5 L0,26 Z", Ruby.Times(.86f));
        brush.Fill("M28,-5 L11,-5 L0,26 Z", Ruby.Times(.66f));
        brush.Fill("M-17,-20 L-11,-5 H-28 Z", Ruby.Mixed(SKColors.White, .35f));
        brush.Fill("M-17,-20 H17 L11,-5 H-11 Z", Ruby.Mixed(SKColors.White, .2f));
        brush.Fill("M17,-20 L28,-5 H11 Z", Ruby.Times(.8f));
        brush.Fill("M-9,-17 H1 L-2,-11 H-11 Z", SKColors.White.WithAlpha(190));
    }

    /// <summary>Light swirling in a glass ball.</summary>
    public static void Globe(Brush brush)
    {
        using var ball = Shapes.Circle(0, 0, 27);
        brush.Shape(ball, Mana, 5);
        brush.Inside(ball, () =>
        {
            // The wide blue stroke leaves a glow of 2 on each side of the white one, so both need
            // the same path.
            brush.Line("M-15,12 Q-20,-8 0,-11 Q17,-11 14,3 Q10,13 0,9 Q-6,4 0,0", new(0x66, 0xE8, 0xFF), 6);
            brush.Line("M-15,12 Q-20,-8 0,-11 Q17,-11 14,3 Q10,13 0,9 Q-6,4 0,0", SKColors.White, 2);
        });
        brush.Oval(new(-11, -16), 6, 4, SKColors.White.WithAlpha(220));
    }
}
