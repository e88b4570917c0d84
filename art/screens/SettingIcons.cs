/*
 * Registers the setting icons in the atlas when ControlSheet calls Add. AddIcon supplies the
 * name's prefix, the common square and the brush, and the other methods just draw with that brush
 * round (0, 0). Parts are painted from back to front, mostly as a wide dark stroke with a narrower
 * coloured one on top, so swapping calls changes which outlines remain visible.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The icon in front of each setting: "setting/NAME".</summary>
static class SettingIcons
{
    static readonly SKColor Ink = Palette.Outline;

    public static void Add(Atlas atlas)
    {
        AddIcon(atlas, "gear", Gear);
        AddIcon(atlas, "name", Quill);
        AddIcon(atlas, "color", Paint);
        AddIcon(atlas, "music", Notes);
        AddIcon(atlas, "effects", Horn);
        AddIcon(atlas, "language", Speech);
        AddIcon(atlas, "quality", Painting);
        AddIcon(atlas, "energy", Candle);
        AddIcon(atlas, "region", Globe);
    }

    /// <summary>
    /// Drawings must stay within 24 units of the centre. The brush lives for one picture and is
    /// disposed of here, so the drawing methods mustn't keep or dispose of it.
    /// </summary>
    static void AddIcon(Atlas atlas, string name, Action<Brush> draw) => atlas.AddFixed($"setting/{name}", new(-24, -24, 24, 24), canvas =>
    {
        using var brush = new Brush(canvas, 2.5f);
        draw(brush);
    });

    static void Gear(Brush brush)
    {
        // Corners are 11.25 degrees apart, and of every four, two lie at 20 and two at 14.5, which
        // makes 32 / 4 = 8 teeth. Starting at -5.6 puts the first two corners at -5.6 and 5.65, so
        // that tooth points almost straight to the right.
        using var teeth = Shapes.Polygon(Enumerable.Range(0, 32).Select(corner =>
            Shapes.Polar(corner * 360f / 32 - 5.6f, corner % 4 < 2 ? 20 : 14.5f)));
        brush.Shape(teeth, Palette.Steel, 4);
        using var hole = Shapes.Circle(0, 0, 6);
        brush.Shape(hole, Tints.Night, 0);
    }

    static void Quill(Brush brush)
    {
        brush.Line("M-17,18 L-6,6", Ink, 8);
        brush.Line("M-17,18 L-6,6", Tints.Wood, 3.5f);
        // The feather goes over the upper end of the shaft, and the fine lines go over the
        // feather.
        brush.Shape("M-10,8 Q-12,-8 2,-15 Q12,-20 19,-19 Q20,-8 13,0 Q4,10 -10,8 Z", Palette.White, 4);
        brush.Line("M-6,5 L13,-13 M-1,0 L0,-8 M4,-5 L12,-4", Ink, 1.8f);
    }

    static void Paint(Brush brush)
    {
        brush.Line("M-13,-4 Q-13,-20 2,-20 Q14,-20 14,-4", Ink, 6.5f);
        brush.Line("M-13,-4 Q-13,-20 2,-20 Q14,-20 14,-4", Palette.Steel, 2.5f);
        // The bucket's upper edge at -5 covers the ends of the handle at -4, so they seem to be
        // fixed behind it.
        brush.Shape("M-16,-5 H17 L14,19 H-13 Z", Tints.Wood, 5);
        brush.Shape("M-16,-7 Q0,-12 17,-7 V-1 Q14,2 13,6 Q10,10 8,4 Q5,0 3,5 V11 Q0,16 -3,11 V3 Q-6,-1 -8,3 Q-12,6 -13,1 L-16,-2 Z", Tints.Blue, 3);
    }

    static void Notes(Brush brush)
    {
        const string stems = "M-8,11 V-13 L15,-17 V6";
        using var left = Shapes.Oval(-12, 12, 7, 5.5f);
        using var right = Shapes.Oval(11, 7, 7, 5.5f);
        brush.Line(stems, Ink, 10);
        brush.Shape(left, Tints.Purple, 3);
        brush.Shape(right, Tints.Purple, 3);
        // The stems get their colour after the heads, although their outline came before them.
        // This paints over the heads' outlines where they meet, and the note looks like one piece.
        brush.Line(stems, Tints.Purple, 5);
        brush.Line("M-8,-9 L15,-13", Tints.Purple, 6);
    }

    static void Horn(Brush brush)
    {
        brush.Shape("M-18,-6 Q-8,-6 3,-17 V17 Q-8,6 -18,6 Z", Tints.Yellow, 4);
        brush.Line("M-11,-6 V6", Ink, 2.5f);
        // The waves are 7 apart at their middles. The second one's dark stroke reaches 4 inwards
        // and the first one's white 1.75 outwards, so they don't touch.
        foreach (var wave in (ReadOnlySpan<string>)["M9,-6 Q12,0 9,6", "M14,-12 Q21,0 14,12"])
        {
            brush.Line(wave, Ink, 8);
            brush.Line(wave, Palette.White, 3.5f);
        }
    }

    public static void Speech(Brush brush)
    {
        brush.Shape("M-13,-17 H13 Q20,-17 20,-10 V3 Q20,10 13,10 H2 L-9,20 L-8,10 H-13 Q-20,10 -20,3 V-10 Q-20,-17 -13,-17 Z", Palette.White, 4);
        brush.Line("M-12,-9 H12 M-12,-3 H8 M-12,3 H2", Tints.Blue, 3.5f);
    }

    static void Painting(Brush brush)
    {
        using var frame = Shapes.RoundBox(new(-20, -16, 20, 16), 4);
        using var picture = Shapes.RoundBox(new(-15, -11, 15, 11), 1);
        brush.Shape(frame, Tints.Wood, 4);
        brush.Fill(picture, new(0x9B, 0xDC, 0xF5));
        // The hill reaches from -16 to 16 and down to 12, one unit more than the picture, so that
        // no gap shows at its edges; Inside has to keep it within the frame.
        brush.Inside(picture, () =>
        {
            brush.Oval(new(8, -5), 4, 4, Tints.Yellow);
            brush.Fill("M-16,12 L-6,-5 L3,8 L8,2 L16,12 Z", Tints.Green);
        });
    }

    static void Candle(Brush brush)
    {
        brush.Shape("M-7,0 H7 V18 H-7 Z", Palette.White, 4);
        brush.Shape("M-13,17 H13 L10,21 H-10 Z", Palette.Gold, 2);
        brush.Line("M0,0 V-4", Ink, 2.5f);
        // The flame hides the wick's upper part. Its lower edge is at -2.5 in the middle, so the
        // wick shows from there down to the candle at 0.
        brush.Shape("M0,-20 Q8,-10 5,-5 Q0,0 -5,-5 Q-8,-10 0,-20 Z", Tints.Orange, 3);
        brush.Oval(new(0, -7), 2.2f, 3.4f, Tints.Yellow.Mixed(SKColors.White, .5f));
    }

    static void Globe(Brush brush)
    {
        using var sea = Shapes.Circle(0, 0, 18);
        brush.Shape(sea, Tints.Blue, 5);
        // The land is drawn past the sea's radius of 18, for example to x = -20, and depends on
        // Inside to give it the round coast.
        brush.Inside(sea, () =>
        {
            brush.Fill("M-20,-10 Q-8,-20 0,-12 Q2,-5 -5,-3 Q-4,4 -11,4 Q-18,0 -20,-10 Z", Tints.Green);
            brush.Fill("M2,2 Q10,-4 19,0 Q16,14 7,15 Q1,10 2,2 Z M7,-18 Q16,-14 17,-8 Q10,-6 7,-18 Z", Tints.Green);
        });
    }
}
