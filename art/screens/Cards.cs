/*
 * Adds the card faces, disc, back and empty place. Faces and the empty place share Size and
 * Borders and can be stretched, while the disc and back have fixed sizes. AddFace is public, so a
 * face can also be added for a colour outside Tints.Cards.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Skill cards: the coloured face with a plate for the name, the disc behind the icon, the back, the empty place.</summary>
static class Cards
{
    static readonly SKSizeI Size = new(120, 160);
    /// <summary>
    /// The plate's top is 3 + 7 + 46 = 56 above the card's lower edge, so the bottom border of 60
    /// keeps it from stretching.
    /// </summary>
    static readonly SKRectI Borders = new(30, 40, 30, 60);

    public static void Add(Atlas atlas)
    {
        foreach (var (name, colour) in Tints.Cards)
            AddFace(atlas, name, colour);
        atlas.AddFixed("card/disc", new(-60, -60, 60, 60), canvas =>
        {
            using var brush = new Brush(canvas, 0);
            brush.Oval(default, 57, 57, Palette.Outline.WithAlpha(62));
        });
        atlas.AddFixed("card/back", new(0, 0, 140, 196), Back);
        atlas.AddStretched("card/empty", Size, Borders, (canvas, area) =>
        {
            Box.Fill(canvas, area, 18, Palette.Outline.WithAlpha(230));
            Box.Fill(canvas, SKRect.Inflate(area, -5, -5), 13, Tints.Night.Times(.7f).WithAlpha(230));
            // Set in by 13 above and below but 5 at the sides, this leaves darker strips of 8 at
            // top and bottom.
            Box.Fill(canvas, SKRect.Inflate(area, -5, -13), 13, Tints.Night.WithAlpha(230));
        });
    }

    public static void AddFace(Atlas atlas, string name, SKColor colour) =>
        atlas.AddStretched($"card/{name}", Size, Borders, (canvas, area) => Face(canvas, area, colour));

    static void Face(SKCanvas canvas, SKRect area, SKColor colour)
    {
        var box = new Box(colour, 15, 7);
        var face = box.Draw(canvas, area);
        box.Gloss(canvas, face, 20);
        using var brush = new Brush(canvas, 0);
        using var inner = Shapes.RoundBox(face, 15);
        brush.Inside(inner, () =>
        {
            // Both fields have square corners and rely on the clip for the round ones. The second
            // is 3 lower, which leaves a dark line above the plate.
            Box.Fill(canvas, new(face.Left, face.Bottom - 46, face.Right, face.Bottom), 0, colour.Times(.68f));
            Box.Fill(canvas, new(face.Left, face.Bottom - 43, face.Right, face.Bottom), 0, colour.Times(.8f));
        });
    }

    static void Back(SKCanvas canvas)
    {
        var area = SKRect.Create(140, 196);
        var face = new Box(Tints.Night.Mixed(Tints.Blue, .25f), 15, 7).Draw(canvas, area);
        using var brush = new Brush(canvas, 3);
        using var rim = Shapes.RoundBox(SKRect.Inflate(face, -9, -9), 9);
        brush.Line(rim, Palette.Gold, 3);
        // Centred on the face, not the card: the lower edge of 7 puts the middle at 94.5 instead
        // of 98.
        using var shield = Shapes.Circle(face.MidX, face.MidY, 38);
        brush.Shape(shield, Tints.Red, 6);
        // The cross reaches 40 from the middle, past the shield's 38, so the clip gives its arms
        // curved ends.
        brush.Inside(shield, () =>
            brush.Line($"M{face.MidX},{face.MidY - 40} v80 M{face.MidX - 40},{face.MidY} h80", Palette.White, 13));
        using var boss = Shapes.Circle(face.MidX, face.MidY, 12);
        brush.Shape(boss, Palette.Gold);
    }
}
