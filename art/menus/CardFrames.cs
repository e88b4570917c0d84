/*
 * Draws the frame, health tube and battle ring of a card once for each metal in Metals.OfStars, so
 * the length of that array decides how many versions the atlas gets. Add hands the atlas drawing
 * callbacks and names that end in the star count; the ring's back has no stars. Frame and Ring cut
 * their bands out of two nested shapes, while Tube paints smaller boxes over larger ones.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The bronze, silver and gold frames that show how many stars a card has, and the tubes for its health.</summary>
static class CardFrames
{
    public static void Add(Atlas atlas)
    {
        for (var star = 1; star <= Metals.OfStars.Length; star++)
        {
            // A for loop has one variable for all its rounds, so a callback that ran after the
            // loop would see star as 4. These copies belong to a single round.
            var (stars, metal) = (star, Metals.OfStars[star - 1]);
            atlas.AddStretched($"card-frame/{stars}", new(120, 120), new(40, 40, 40, 40), (canvas, area) => Frame(canvas, area, metal, stars));
            atlas.AddStretched($"card-health/{stars}", new(56, 30), new(22, 14, 22, 14), (canvas, area) => Tube(canvas, area, metal));
            atlas.AddFixed($"card-ring/{stars}", new(-52, -52, 52, 52), canvas => Ring(canvas, metal, stars));
        }
        atlas.AddFixed("card-ring/back", new(-52, -52, 52, 52), canvas =>
        {
            using var brush = new Brush(canvas, 0);
            brush.Oval(default, 44, 44, Tints.Night);
        });
    }

    static void Frame(SKCanvas canvas, SKRect area, SKColor metal, int stars)
    {
        using var brush = new Brush(canvas, 3);
        using var outer = Shapes.RoundBox(SKRect.Inflate(area, -6, -6), 21);
        using var inner = Shapes.RoundBox(SKRect.Inflate(area, -13, -13), 14);
        // The insets 6 and 13 and the radii 21 and 14 both differ by 7, which keeps the band
        // equally wide around the corners.
        using var frame = outer.Op(inner, SKPathOp.Difference);
        brush.Shape(frame, metal, 2);
        for (var corner = 0; corner < 4; corner++)
        {
            canvas.Save();
            // Corner draws at fixed points near the upper left; quarter turns about the middle
            // reach the other corners only if the area is square.
            canvas.RotateDegrees(90 * corner, area.MidX, area.MidY);
            Corner(brush, metal, stars);
            canvas.Restore();
        }
    }

    /// <summary>A nail, a plate, or a plate with a gem.</summary>
    static void Corner(Brush brush, SKColor metal, int stars)
    {
        if (stars > 1)
            brush.Shape("M4,10 Q4,4 10,4 H32 L26,17 L17,26 L4,32 Z", metal.Mixed(SKColors.White, .2f), 3);
        using var nail = Shapes.Circle(15, 15, stars > 2 ? 5 : 3.2f);
        brush.Line(nail, Palette.Outline, 2.5f);
        brush.Fill(nail, stars > 2 ? Tints.Red : metal.Mixed(SKColors.White, .6f));
    }

    /// <summary>The bars "bar/…" fit into it, five pixels from its edge.</summary>
    static void Tube(SKCanvas canvas, SKRect area, SKColor metal)
    {
        Box.Fill(canvas, area, area.Height / 2, Palette.Outline);
        var rim = SKRect.Inflate(area, -2, -2);
        Box.Fill(canvas, rim, rim.Height / 2, metal.Times(.74f));
        // Two pixels less height need a radius smaller by one: 26 and 13 become 24 and 12, so the
        // ends stay round.
        Box.Fill(canvas, rim with { Bottom = rim.Bottom - 2 }, rim.Height / 2 - 1, metal);
        var hollow = SKRect.Inflate(area, -5, -5);
        Box.Fill(canvas, hollow, hollow.Height / 2, Tints.Night.Times(.7f));
    }

    /// <summary>The ring around a card that is used in battle.</summary>
    static void Ring(SKCanvas canvas, SKColor metal, int stars)
    {
        using var brush = new Brush(canvas, 3);
        using var outer = Shapes.Circle(0, 0, 48);
        using var inner = Shapes.Circle(0, 0, 41);
        using var ring = outer.Op(inner, SKPathOp.Difference);
        brush.Shape(ring, metal, 2);
        for (var stud = 0; stud < stars; stud++)
        {
            // Studs sit 22 degrees apart around 90: two at 79 and 101, three at 68, 90 and 112.
            // The radius 44.5 is the middle of the band from 41 to 48.
            var place = Shapes.Polar(90 + 22 * (stud - (stars - 1) / 2f), 44.5f);
            using var head = Shapes.Circle(place.X, place.Y, 4.4f);
            brush.Line(head, Palette.Outline, 2.5f);
            brush.Fill(head, Palette.White);
        }
    }
}
