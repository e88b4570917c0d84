/*
 * Draws the parts of the treasure room into the atlas. Draw is the entry point: currency faces go
 * through Cards.AddFace, card backs share AddBack and differ only in name and colour, and the
 * badge, the spark and the wall each have their own callback. The callbacks paint from back to
 * front, so the order of their calls decides what stays visible.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// The treasure room: its wall, the backs of its cards, the faces of cards that hold a currency, and the sparks behind a flying reward.
/// </summary>
static class TreasureSheet
{
    /// <summary>
    /// Both are open strokes for DrawDouble, placed side by side: the cross ends at x = -13 and the
    /// digit starts at x = 3.
    /// </summary>
    const string Two = "M3,-11 Q5,-24 17,-23 Q31,-20 24,-5 Q18,6 4,18 H28", Times = "M-31,-5 L-13,13 M-13,-5 L-31,13";

    static readonly SKColor Stone = new(0x5C, 0x54, 0x62), Gold = new(0xE9, 0xA8, 0x22), Ruby = new(0xC8, 0x3A, 0x62), Mana = new(0x5A, 0x58, 0xC8);

    public static void Draw(Atlas atlas)
    {
        Cards.AddFace(atlas, "gold", Gold);
        Cards.AddFace(atlas, "rubies", Ruby);
        Cards.AddFace(atlas, "globes", Mana);
        AddBack(atlas, "chest", Tints.Blue.Mixed(Tints.Night, .35f));
        AddBack(atlas, "sale", Tints.Green.Mixed(Tints.Night, .3f));
        AddBack(atlas, "bonus", Tints.Purple.Mixed(Tints.Night, .35f));
        atlas.AddFixed("badge/double", new(-48, -48, 48, 48), DrawDouble);
        atlas.AddFixed("spark", new(-16, -16, 16, 16), DrawSpark);
        atlas.AddStretched("panel/vault", new(120, 120), new(44, 44, 44, 44), DrawVault);
    }

    /// <summary>A card's back with a round field for a sign, and a plate below it.</summary>
    static void AddBack(Atlas atlas, string name, SKColor colour) => atlas.AddFixed($"card-back/{name}", new(0, 0, 140, 196), canvas =>
    {
        var face = new Box(colour, 15, 7).Draw(canvas, SKRect.Create(140, 196));
        using var brush = new Brush(canvas, 3);
        using var rim = Shapes.RoundBox(SKRect.Inflate(face, -8, -8), 9);
        brush.Line(rim, Palette.Gold, 3);
        using var rays = Shapes.Star(12, 52, 38);
        // The star is centred on the origin, so the canvas moves to the middle of the field.
        // Restore must come before the plate, whose corners are given in the card's own units.
        canvas.Save();
        canvas.Translate(face.MidX, 78);
        brush.Fill(rays, colour.Mixed(SKColors.White, .25f));
        canvas.Restore();
        Box.Fill(canvas, new(face.Left + 14, face.Bottom - 52, face.Right - 14, face.Bottom - 15), 9, Palette.Outline.WithAlpha(120));
    });

    static void DrawDouble(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        using var star = Shapes.Star(14, 44, 36);
        brush.Shape(star, Tints.Red, 4);
        // Both signs get their dark stroke before either gets its white one, so no outline covers
        // white. The widths leave (15 - 7.5) / 2 = 3.75 dark units on each side.
        foreach (var (colour, width) in new[] { (Palette.Outline, 15f), (SKColors.White, 7.5f) })
        {
            brush.Line(Times, colour, width);
            brush.Line(Two, colour, width);
        }
    }

    static void DrawSpark(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 0);
        using var glow = Shapes.Star(4, 15, 4);
        brush.Fill(glow, Palette.Gold.Mixed(SKColors.White, .3f));
        using var core = Shapes.Star(4, 9, 3);
        brush.Fill(core, SKColors.White);
    }

    /// <summary>Hewn stone around a dark vault, with iron in the corners.</summary>
    static void DrawVault(SKCanvas canvas, SKRect area)
    {
        var face = new Box(Stone, 22, 6).Draw(canvas, area);
        Box.Fill(canvas, SKRect.Inflate(face, -10, -10), 14, Palette.Outline);
        // Leaves 3 dark units at the sides and the bottom but 17 - 10 = 7 at the top, which reads
        // as the shadow of the stone above.
        Box.Fill(canvas, SKRect.Inflate(face, -13, -13) with { Top = face.Top + 17 }, 12, Stone.Times(.62f));
        using var brush = new Brush(canvas, 2.5f);
        foreach (var (x, y) in new[] { (area.Left + 14, area.Top + 14), (area.Right - 14, area.Top + 14), (area.Left + 14, area.Bottom - 18), (area.Right - 14, area.Bottom - 18) })
        {
            using var nail = Shapes.Circle(x, y, 5);
            brush.Shape(nail, Palette.Gold, 2);
        }
    }
}
