/*
 * Registers three signs through Signs.AddSign, which supplies the brush and the bounds of 32 to
 * each side. Each method builds its picture from back to front, so the order of its calls decides
 * what covers what. Bars leaves its scale on the canvas, whereas Cards restores the canvas after
 * each card.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The signs of what a player has done, "icon/NAME".</summary>
static class DeedSigns
{
    public static void Add(Atlas atlas)
    {
        atlas.AddSign("bars", Bars);
        atlas.AddSign("cards", Cards);
        atlas.AddSign("strong-arm", StrongArm);
    }

    /// <summary>Three bars on a plank, each taller than the one before.</summary>
    static void Bars(Brush brush)
    {
        brush.Canvas.Scale(.86f);
        // Each bar is 14 wide and starts 16 after the one before, which leaves a gap of 2. All end
        // at 22, so the tops 0, -13 and -27 give heights of 22, 35 and 49.
        foreach (var (left, top, colour) in (ReadOnlySpan<(int, int, SKColor)>)[(-23, 0, Tints.Red), (-7, -13, Palette.Gold), (9, -27, Tints.Green)])
        {
            using var bar = Shapes.RoundBox(new(left, top, left + 14, 22), 3.5f);
            brush.Shape(bar, colour, 3);
        }
        // Drawn last, from 18 to 27, to hide the feet of the bars at 22.
        using var plank = Shapes.RoundBox(new(-28, 18, 28, 27), 4);
        brush.Shape(plank, Palette.Oak, 2.5f);
    }

    /// <summary>Two skill cards, one behind the other.</summary>
    static void Cards(Brush brush)
    {
        foreach (var (angle, x, colour) in (ReadOnlySpan<(int, int, SKColor)>)[(-15, -9, Tints.Blue), (10, 8, Tints.Orange)])
        {
            brush.Canvas.Save();
            brush.Canvas.Translate(x, 0);
            // Turning after the move tilts the card about its own middle; the star and the line
            // below it follow the tilt.
            brush.Canvas.RotateDegrees(angle);
            using var card = Shapes.RoundBox(new(-15, -23, 15, 23), 5);
            brush.Shape(card, colour, 2.5f);
            brush.Oval(new(-.5f, -5), 11, 11, colour.Times(.72f));
            using var star = Shapes.Star(5, 10, 4.6f);
            brush.Canvas.Translate(-.5f, -4.5f);
            brush.Fill(star, Palette.White);
            // Moves are added up: the star's -4.5 and these 20 put the line at 15.5 on the card.
            brush.Canvas.Translate(0, 20);
            brush.Line("M-7,0 H7", Palette.White, 3.5f);
            brush.Canvas.Restore();
        }
    }

    /// <summary>A bent arm in a bracer, showing off its muscle.</summary>
    static void StrongArm(Brush brush)
    {
        const string arm = """
            M26,9 Q21,9 18,3 Q10,-10 1,-1 Q-2,2 -4,6 L-3,-11 L-21,-11 L-26,12 Q-27,25 -13,26 Q8,29 26,25 Z
            """;
        brush.Shape(arm, Palette.Skin, 3);
        brush.Line("M-4,6 Q-6,11 -11,12", Palette.Outline, 2.5f);
        brush.Shape("M18,5 L28,8 V26 L18,27 Z", Tints.Blue, 2);
        brush.Shape("M-23,-8 L-2,-8 L-3,3 L-25,3 Z", Palette.Leather.Mixed(Palette.Oak, .5f), 2);
        brush.Line("M-22,-2.5 H-4", Palette.Gold, 3);
        // The fist comes after the bracer and ends at -9, just above the bracer's edge at -8, so
        // its outline lies over the joint.
        using var fist = Shapes.RoundBox(new(-25, -28, 1, -9), 7.5f);
        brush.Shape(fist, Palette.Skin, 2.5f);
        brush.Line("M-17,-27 V-20 M-10,-27 V-20 M-4,-26 V-20", Palette.Outline, 2);
    }
}
