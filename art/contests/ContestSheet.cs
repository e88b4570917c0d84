/*
 * Draws a round emblem for each contest and registers it in the atlas as "contest/NAME". Draw
 * pairs each name with a colour, a scale, a place and a drawing function, some of them borrowed
 * from other sheets. Add wraps that function in a closure which paints the shield first and the
 * sign over it. The functions draw around their own origin, so place says where that origin falls
 * on the shield.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>An emblem for each contest in a battle, "contest/NAME": what it is about, on a round shield of its own colour.</summary>
static class ContestSheet
{
    const float Radius = 44;

    /// <summary>
    /// The shield's centre is the origin. Its radius of 44 leaves 12 at the sides, 8 below and 16
    /// above, where a sign may stick out.
    /// </summary>
    static readonly SKRectI Bounds = new(-56, -60, 56, 52);

    /// <summary>A goat from the side, its head turned a little to the viewer.</summary>
    const float GoatFacing = 1.15f;

    public static void Draw(Atlas atlas)
    {
        Add(atlas, "MineMarathon", Tints.Orange, scale: 0.86f, new(-4, 36), ZoneSheet.DrawBomb);
        Add(atlas, "LastManStanding", Tints.Grey.Mixed(Tints.Night, .35f), scale: 1, new(0, 0), LastMan);
        Add(atlas, "KillerKing", Tints.Red, scale: 1, new(0, 0), KillerKing);
        Add(atlas, "GoldRush", Tints.Purple, scale: 0.86f, new(0, 22), Gold);
        Add(atlas, "ArrowFestival", new(0x5D, 0xB5, 0x4A), scale: 1, new(0, 0), Arrows);
        Add(atlas, "CampRace", Tints.Blue, scale: 0.56f, new(-2, 30), Camps.DrawTent);
        // Without a Gallop the goat stands with its feet at rest. Its puppet draws with the brush
        // that Add has made for the scaled canvas.
        Add(atlas, "GoldenGoat", Tints.Night.Mixed(Tints.Blue, .3f), scale: 0.92f, new(-2, 28), brush =>
            new Goat(new Puppet(brush, GoatFacing), new(Sparkle: .8f), GoatCoat.Golden).Draw());
    }

    /// <summary>The lower half of the shield clips the sign, which may rise above the upper one.</summary>
    static void Add(Atlas atlas, string name, SKColor colour, float scale, SKPoint place, Action<Brush> draw) =>
        atlas.AddFixed($"contest/{name}", Bounds, canvas =>
        {
            using var rim = new Brush(canvas, 3);
            using var shield = Shapes.Circle(0, 0, Radius);
            rim.Shape(shield, Palette.Gold, 4);
            rim.Oval(default, Radius - 6, Radius - 6, Palette.Outline);
            rim.Oval(default, Radius - 8, Radius - 8, colour);
            rim.Oval(new(0, 8), Radius - 14, Radius - 20, colour.Times(.86f));
            // Joins the inner disc of radius 36 with a circle of radius 74 around (0, -70), which
            // reaches down to y = 4. The clip is set before Translate and Scale, so it keeps the
            // shield's units whatever the scale of the sign.
            using var inside = Shapes.Cloud([(0, 0, Radius - 8), (0, -70, 74)]);
            canvas.ClipPath(inside, antialias: true);
            canvas.Translate(place);
            canvas.Scale(scale);
            // Dividing by the scale undoes the canvas's scaling: at 0.56 the outline is set to
            // about 4.3 and comes out 2.4 wide again.
            using var brush = new Brush(canvas, 2.4f / scale);
            draw(brush);
        });

    /// <summary>One warrior between the graves of the others.</summary>
    static void LastMan(Brush brush)
    {
        // The graves come first so that the warrior overlaps them. Without Save and Restore, the
        // second would start from the place and tilt of the first.
        foreach (var (x, tilt) in (ReadOnlySpan<(int, int)>)[(-25, -8), (25, 8)])
        {
            brush.Canvas.Save();
            brush.Canvas.Translate(x * 1.15f, -5);
            brush.Canvas.RotateDegrees(tilt);
            brush.Shape("M-10,20 V-6 Q-10,-17 0,-17 Q10,-17 10,-6 V20 Z", Palette.Stone, 3);
            brush.Line("M0,-9 V6 M-5,-4 H5", Palette.Stone.Times(.6f), 3);
            brush.Canvas.Restore();
        }
        brush.Canvas.Save();
        Portraits.DrawBust(brush.Canvas, scale: .95f, height: 52, (puppet, pose) =>
            new Soldier(puppet, pose, Palette.Armies[0].Colour, Palette.Armies[0].Border));
        brush.Canvas.Restore();
    }

    /// <summary>The skulls of several armies, because the one who beats the most wins.</summary>
    static void KillerKing(Brush brush)
    {
        // The upper skull comes first, so the lower two overlap it.
        foreach (var (x, y, scale) in (ReadOnlySpan<(int, int, float)>)[(0, -17, .62f), (-16, 11, .62f), (16, 11, .62f)])
        {
            brush.Canvas.Save();
            brush.Canvas.Translate(x, y);
            brush.Canvas.Scale(scale);
            IconSheet.DrawColoured(brush.Canvas, "skull");
            brush.Canvas.Restore();
        }
    }

    /// <summary>
    /// The places form rows of four, three, two and one from the bottom up; y is negative upwards.
    /// </summary>
    static void Gold(Brush brush) => Treasures.DrawHeap(brush, 44,
        [(-29, -5), (29, -5), (-11, -3), (12, -3), (-20, -14), (20, -14), (0, -13), (-11, -23), (11, -23), (0, -32)]);

    /// <summary>Three arrows that have hit the ground.</summary>
    static void Arrows(Brush brush)
    {
        // The long middle arrow comes last and covers the others. Its head ends at 24 + 12 = 36,
        // the radius of the clip, and its feathers rise to 24 - 66 - 8 = -50, above the shield but
        // within Bounds.
        foreach (var (x, tilt, length) in (ReadOnlySpan<(int, int, int)>)[(-15, -24, 54), (16, 22, 54), (0, -2, 66)])
        {
            brush.Canvas.Save();
            brush.Canvas.Translate(x, 24);
            brush.Canvas.RotateDegrees(tilt);
            brush.Pole($"M0,0 V{-length}", Palette.Oak, 4.5f);
            brush.Shape($"M0,{-length + 20} L-9,{-length + 12} V{-length - 8} L0,{-length} L9,{-length - 8} V{-length + 12} Z", Tints.Red, 2);
            brush.Shape("M-7,-6 L0,12 L7,-6 Z", Palette.Steel, 2);
            brush.Canvas.Restore();
        }
    }
}
