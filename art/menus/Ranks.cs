/*
 * Registers five prestige rings and five level plates. A ring's place in the array in Add is its
 * prestige number, so reordering the array changes which picture a prestige gets. The ring methods
 * combine Horns, Axes, Circle, Studs and Peak from back to front, and Mirrored lets the side
 * ornaments be written for the right half only. Plate grows richer by comparing the level with
 * fixed thresholds.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The rings around a player's face, richer with each prestige, and the plates with the level below it.</summary>
static class Ranks
{
    /// <summary>
    /// Middle radius of the band, which Circle draws from 41 to 52.5; the horns, axes and spikes
    /// have fixed coordinates that must be adapted if this changes.
    /// </summary>
    const float Ring = 46;

    /// <summary>
    /// The level is both the end of the atlas name and the value that Plate compares, so a new
    /// entry also picks its ornaments.
    /// </summary>
    static readonly (int Level, SKColor Colour)[] Plates =
        [(1, new(0x8A, 0x7A, 0x70)), (10, Tints.Green), (20, Tints.Blue), (30, Tints.Purple), (40, Tints.Red)];

    public static void Add(Atlas atlas)
    {
        Action<Brush>[] rings = [Wooden, Bronze, Silver, Golden, Crystal];
        for (var prestige = 0; prestige < rings.Length; prestige++)
        {
            // Declared inside the loop, so each callback keeps its own ring method.
            var draw = rings[prestige];
            atlas.AddFixed($"prestige/{prestige}", new(-72, -72, 72, 72), canvas =>
            {
                using var brush = new Brush(canvas, 3);
                draw(brush);
            });
        }
        foreach (var (level, colour) in Plates)
            atlas.AddFixed($"level-plate/{level}", new(-50, -20, 50, 20), canvas => Plate(canvas, colour, level));
    }

    static void Circle(Brush brush, SKColor colour)
    {
        using var outer = Shapes.Circle(0, 0, Ring + 6.5f);
        using var inner = Shapes.Circle(0, 0, Ring - 5);
        using var ring = outer.Op(inner, SKPathOp.Difference);
        brush.Shape(ring, colour, 2.5f);
    }

    static void Studs(Brush brush, int count, SKColor colour, float size = 3.6f)
    {
        for (var stud = 0; stud < count; stud++)
        {
            // Spreads the studs evenly from -90 degrees on: 8 studs stand 45 degrees apart, 12
            // stand 30 apart. The float 360f keeps fractions for counts that do not divide 360.
            var place = Shapes.Polar(stud * 360f / count - 90, Ring + .8f);
            using var head = Shapes.Circle(place.X, place.Y, size);
            brush.Line(head, Palette.Outline, 2.5f);
            brush.Fill(head, colour);
        }
    }

    static void Mirrored(Brush brush, Action<Brush> draw)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Canvas.Save();
            // A scale of -1 flips the drawing to the left, 1 leaves it as written; the restore
            // keeps the two sides from adding up.
            brush.Canvas.Scale(side, 1);
            draw(brush);
            brush.Canvas.Restore();
        }
    }

    static void Horns(Brush brush) =>
        Mirrored(brush, half => half.Shape("M34,-33 Q52,-35 55,-66 Q69,-45 60,-30 Q54,-19 43,-20 Z", Palette.Horn, 4));

    static void Wooden(Brush brush)
    {
        Circle(brush, Palette.Oak);
        Studs(brush, 8, Palette.Steel);
    }

    static void Bronze(Brush brush)
    {
        // The horns start at about 47 from the middle, inside the band, so the circle drawn after
        // them hides their roots.
        Horns(brush);
        Circle(brush, Metals.Bronze);
        Studs(brush, 12, Metals.Bronze.Mixed(SKColors.White, .5f), 3);
    }

    static void Silver(Brush brush)
    {
        Horns(brush);
        Axes(brush);
        Circle(brush, Metals.Silver);
        Studs(brush, 8, Tints.Blue, 4.4f);
    }

    static void Golden(Brush brush)
    {
        Horns(brush);
        Axes(brush);
        Circle(brush, Metals.Gold);
        Studs(brush, 8, Tints.Red, 4.8f);
        Peak(brush, Tints.Red);
    }

    static void Crystal(Brush brush)
    {
        Mirrored(brush, half => half.Shape("M42,-24 L66,-30 L62,-14 L68,-2 L61,6 L64,22 L44,14 Z", Metals.Crystal, 5));
        Horns(brush);
        // The band stays gold here; crystal appears in the spikes, the studs and the gem of the
        // peak.
        Circle(brush, Metals.Gold);
        Studs(brush, 12, Metals.Crystal, 4.8f);
        Peak(brush, Metals.Crystal);
    }

    /// <summary>Axe blades that stick out to both sides.</summary>
    static void Axes(Brush brush) => Mirrored(brush, half => half.Shape("M46,4 L58,-14 Q72,4 58,24 L46,14 Z", Palette.Steel, 4));

    static void Peak(Brush brush, SKColor gem)
    {
        brush.Shape("M-17,-42 L-20,-60 L-9,-53 L0,-69 L9,-53 L20,-60 L17,-42 Q0,-50 -17,-42 Z", Metals.Gold, 3);
        using var stone = Shapes.Circle(0, -54, 4.5f);
        brush.Line(stone, Palette.Outline, 2.5f);
        brush.Fill(stone, gem);
    }

    static void Plate(SKCanvas canvas, SKColor colour, int level)
    {
        using var brush = new Brush(canvas, 3);
        // The steps add up: level 20 has wings, 30 also a silver rim, and 40 wings and a gold rim.
        // The wings start at 30 and the box reaches 38, so the box must come later to cover their
        // inner ends.
        if (level >= 20)
            Mirrored(brush, half => half.Shape("M30,-9 H47 L41,2 L47,13 H30 Z", colour.Times(.7f), 2));
        new Box(colour, 9, 4).Draw(canvas, new(-38, -17, 38, 17));
        if (level >= 30)
        {
            using var rim = Shapes.RoundBox(new(-33, -12, 33, 8), 6);
            brush.Line(rim, level >= 40 ? Metals.Gold : Metals.Silver, 2.2f);
        }
    }
}
