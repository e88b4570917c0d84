/*
 * Paints the league's banners, one for each team and one for all of them. Draw calls Add with a
 * name, a cloth colour and an emblem. Add registers a callback that paints the cloth, its gold
 * edges and the pole, then moves the canvas up by 10 and lets the emblem paint over it. Emblem
 * coordinates are therefore 10 larger in y than the banner's.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The banners of the league's teams, "league/NUMBER", each with its beast, and "league/all" in the colours of all four.</summary>
static class LeagueSheet
{
    const string Cloth = "M-44,-52 H44 V34 L22,24 L0,48 L-22,24 L-44,34 Z";

    static readonly SKRectI Bounds = new(-60, -68, 60, 60);

    /// <summary>
    /// Both colours are used twice, for the team's own banner and for its quarter of the common
    /// one.
    /// </summary>
    static readonly SKColor WolfBlue = Tints.Blue.Mixed(Tints.Night, .35f), GoatGreen = new(0x5D, 0xB5, 0x4A);

    public static void Draw(Atlas atlas)
    {
        Add(atlas, "1", WolfBlue, Wolf);
        Add(atlas, "2", GoatGreen, Goat);
        Add(atlas, "3", Tints.Purple, Raven);
        Add(atlas, "4", Tints.Orange, Serpent);
        // Orange is the cloth here, and Quarters leaves the lower right free for it.
        Add(atlas, "all", Tints.Orange, Quarters);
    }

    static void Add(Atlas atlas, string name, SKColor colour, Action<Brush> draw) => atlas.AddFixed($"league/{name}", Bounds, canvas =>
    {
        using var brush = new Brush(canvas, 3);
        brush.Shape(Cloth, colour, 4);
        // The strips follow the slanted hem: at 32 from the middle it's at about 29.
        brush.Fill("M-44,-52 H-32 V29 L-44,34 Z M44,-52 H32 V29 L44,34 Z", Palette.Gold);
        brush.Shape("M-50,-60 H50 V-48 H-50 Z", Tints.Wood, 3);
        foreach (var x in (ReadOnlySpan<int>)[-50, 50])
            brush.Shape(Shapes.Circle(x, -54, 6), Palette.Gold, 3);
        // The brush paints on this same canvas, so the move affects the emblem. It isn't undone
        // here; anything added after it would shift too.
        canvas.Translate(0, -10);
        draw(brush);
    });

    /// <summary>The colours of the other three teams, beside the cloth's own.</summary>
    static void Quarters(Brush brush)
    {
        brush.Fill("M-32,-37 H0 V0 H-32 Z", WolfBlue);
        brush.Fill("M0,-37 H32 V0 H0 Z", GoatGreen);
        // The lower edge repeats the cloth's hem plus the shift of 10: (-22, 34) lands on (-22,
        // 24), and 39 meets the gold strip at 29.
        brush.Fill("M-32,0 H0 V56 L-22,34 L-32,39 Z", Tints.Purple);
        // The cross is last and covers the seams between the quarters.
        brush.Line("M0,-37 V56 M-32,0 H32", Palette.Gold, 5);
    }

    static void Goat(Brush brush)
    {
        // The icon is painted straight on the canvas, so the canvas itself is scaled, around the
        // shifted origin.
        brush.Canvas.Scale(1.14f);
        IconSheet.DrawColoured(brush.Canvas, "goat");
    }

    static void Wolf(Brush brush)
    {
        var (fur, light) = (new SKColor(0x8E, 0x9A, 0xA8), new SKColor(0xE4, 0xEA, 0xEE));
        // The head is symmetrical about x = 0. Mirror any change to one side.
        brush.Shape("M-28,-30 L-10,-16 H10 L28,-30 L30,0 L20,14 L8,30 H-8 L-20,14 L-30,0 Z", fur, 3);
        brush.Fill("M-24,-22 L-14,-13 L-22,-6 Z M24,-22 L14,-13 L22,-6 Z", new(0x5A, 0x64, 0x72));
        brush.Fill("M-28,2 L-10,4 L0,-8 L10,4 L28,2 L19,13 L7,28 H-7 L-19,13 Z", light);
        brush.Fill("M-18,-5 L-6,1 L-14,4 Z M18,-5 L6,1 L14,4 Z", Palette.Gold);
        brush.Fill("M-7,15 H7 L0,23 Z", Palette.Outline);
    }

    /// <summary>Looks to the left.</summary>
    static void Raven(Brush brush)
    {
        var feathers = new SKColor(0x34, 0x38, 0x4C);
        // The beak comes first, so that the head covers its broad end.
        brush.Shape("M-36,0 Q-24,-12 -12,-12 L-8,4 Q-22,2 -36,0 Z", Tints.Yellow, 3);
        brush.Shape("M-14,-16 Q-4,-32 14,-26 Q30,-20 30,2 L34,28 L22,22 L16,32 L6,22 L-4,30 L-4,10 Q-14,4 -14,-16 Z", feathers, 3);
        brush.Fill("M8,2 Q22,0 25,18 L17,12 L13,22 Z", feathers.Mixed(Tints.Blue, .35f));
        brush.Oval(new(0, -13), 5.5f, 5.5f, Palette.White);
        // The pupil sits 1 pixel left of the eye's centre, which turns the gaze towards the beak.
        brush.Oval(new(-1, -13), 2.6f, 2.6f, Palette.Outline);
    }

    /// <summary>Looks to the left, like the raven.</summary>
    static void Serpent(Brush brush)
    {
        var scales = new SKColor(0x3F, 0xA8, 0x73);
        brush.Shape("M8,-20 Q16,-36 36,-36 Q30,-24 24,-10 Z M28,0 L40,2 L31,12 Z M31,14 L42,18 L31,26 Z", Palette.Horn, 3);
        brush.Shape("M-36,0 Q-36,-10 -23,-11 Q-12,-26 8,-25 Q30,-21 32,4 V32 H6 Q11,20 1,15 Q-10,19 -25,16 Q-36,13 -36,0 Z", scales, 5);
        // The belly shares the curve from (6, 32) to (1, 15) with the body's outline; change both
        // together.
        brush.Fill("M6,32 Q11,20 1,15 Q14,12 18,32 Z", new(0xF0, 0xD5, 0x8A));
        brush.Line("M-33,6 Q-18,10 -2,4", Palette.Outline, 2.6f);
        brush.Oval(new(-28, -3), 2, 1.8f, Palette.Outline);
        brush.Oval(new(-4, -9), 6, 5.6f, Tints.Yellow);
        brush.Oval(new(-5, -9), 2.2f, 4.4f, Palette.Outline);
        // The brow has to follow the eye, because it cuts off its upper edge at about -14.
        brush.Line("M-13,-16 L5,-14", Palette.Outline, 3.2f);
    }
}
