/*
 * Adds flat marks to the atlas, which pass through AddMark to get the same square around the pivot
 * and no outline. Some are plain circles and paths; scorch, shade and clearing are irregular and
 * draw from a Random with a fixed seed. Their pictures therefore stay the same from run to run, as
 * long as the number and order of the random calls do.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Marks that lie flat on the ground, seen straight from above. The game colours the white ones.</summary>
static class GroundMarks
{
    /// <summary>
    /// Half the side of the square around a mark. The ring needs 120 + 4.5 of it, and the stones of
    /// a clearing up to 98 + 8 + 12 = 118 plus their shadow.
    /// </summary>
    const int Reach = 140;

    static readonly SKColor Earth = new(0xDA, 0xC3, 0x8E), Stone = new(0x9C, 0x97, 0x8A);

    public static void Add(Atlas atlas)
    {
        AddMark(atlas, "ground/shadow", brush =>
        {
            var dark = Palette.Shadow;
            // Opacity reaches 0 at 64, the radius of the circle drawn below, so the shadow has no
            // hard edge.
            using var soft = SKShader.CreateRadialGradient(default, 64,
                [dark.WithAlpha(120), dark.WithAlpha(95), dark.WithAlpha(0)], [0, .6f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = soft };
            brush.Canvas.DrawCircle(0, 0, 64, paint);
        });
        AddMark(atlas, "ground/ring", brush =>
        {
            using var ring = Shapes.Circle(0, 0, 120);
            brush.Line(ring, SKColors.White, 9);
        });
        AddMark(atlas, "ground/target", DrawTarget);
        AddMark(atlas, "ground/goal", brush =>
        {
            using var ring = Shapes.Circle(0, 0, 28);
            // Ring and dot both keep 4.5 dark units beyond their white: (17 - 8) / 2 for the ring
            // and 14 - 9.5 for the dot.
            brush.Line(ring, Palette.Outline, 17);
            brush.Line(ring, SKColors.White, 8);
            brush.Oval(default, 14, 14, Palette.Outline);
            brush.Oval(default, 9.5f, 9.5f, SKColors.White);
        });
        AddMark(atlas, "ground/way", brush =>
        {
            const string arrow = "M0,-36 L31,-2 L12,-2 L12,30 L-12,30 L-12,-2 L-31,-2 Z";
            brush.Line(arrow, Palette.Outline, 10);
            brush.Fill(arrow, SKColors.White);
        });
        AddMark(atlas, "ground/heading", brush => brush.Fill("M-21,13 L0,-15 L21,13 Q0,3 -21,13 Z", SKColors.White));
        AddMark(atlas, "ground/scorch", brush =>
        {
            // Made inside the callback, so that a repeated call would start the sequence anew.
            var random = new Random(5);
            using var black = Shapes.Patch(random, default, 62, 62);
            brush.Fill(black, new(0x4A, 0x3A, 0x30, 120));
            using var heart = Shapes.Patch(random, default, 38, 38);
            brush.Fill(heart, new(0x3A, 0x2A, 0x26, 130));
        });
        for (var number = 0; number < 3; number++)
        {
            // A copy for the callbacks, since number is shared by all rounds. The shade and the
            // clearing of one number start from the same seed, 11 to 13.
            var seed = 11 + number;
            AddMark(atlas, $"ground/shade/{number}", brush => DrawPatch(brush, seed, new(0x1E, 0x32, 0x28)));
            AddMark(atlas, $"ground/clearing/{number}", brush => DrawClearing(brush, new Random(seed)));
        }
    }

    static void AddMark(Atlas atlas, string name, Action<Brush> draw) =>
        atlas.Add(name, new(-Reach, -Reach, Reach, Reach), outline: 0, draw);

    /// <summary>Where an attack will land: a broken ring with four wedges that point inwards.</summary>
    static void DrawTarget(Brush brush)
    {
        using var disc = Shapes.Circle(0, 0, 112);
        brush.Fill(disc, SKColors.White.WithAlpha(46));
        for (var quarter = 0; quarter < 4; quarter++)
        {
            // The arc covers about 75 of its 90 degrees, which leaves the gaps in the ring. Four
            // quarter turns bring the canvas back to where it began.
            brush.Line("M-72,-93 A118,118 0 0 1 72,-93", SKColors.White, 11);
            brush.Fill("M-15,-100 H15 L0,-72 Z", SKColors.White);
            brush.Canvas.RotateDegrees(90);
        }
    }

    /// <summary>Tints any ground, its middle twice.</summary>
    static void DrawPatch(Brush brush, int seed, SKColor colour)
    {
        var random = new Random(seed);
        using var outer = Shapes.Patch(random, default, 104, 104);
        brush.Fill(outer, colour.WithAlpha(38));
        using var inner = Shapes.Patch(random, default, 84, 84);
        // Where both patches lie, the opacity is 38 + 38 * (1 - 38 / 255), about 70 of 255.
        brush.Fill(inner, colour.WithAlpha(38));
    }

    /// <summary>Bare earth that many feet have trodden, with stones around it.</summary>
    static void DrawClearing(Brush brush, Random random)
    {
        using var edge = Shapes.Patch(random, default, 108, 108);
        brush.Fill(edge, Earth.Times(.6f).WithAlpha(60));
        using var earth = Shapes.Patch(random, default, 96, 96);
        brush.Fill(earth, Earth.WithAlpha(115));
        using var middle = Shapes.Patch(random, default, 62, 62);
        brush.Fill(middle, Earth.Mixed(SKColors.White, .3f).WithAlpha(90));
        for (var i = 0; i < 30; i++)
        {
            // The distance is spread evenly, not the area, so the specks crowd towards the middle.
            var at = Shapes.Polar(360 * random.NextSingle(), 88 * random.NextSingle());
            brush.Oval(at, 3 + 3 * random.NextSingle(), 2.5f, Earth.Times(.8f).WithAlpha(120));
        }
        // Steps of 16 to 60 degrees give about 7 to 23 stones. The step is drawn after the random
        // values of the body, so one more draw in there would move all later stones.
        for (var angle = 0f; angle < 360; angle += 16 + 44 * random.NextSingle())
        {
            var at = Shapes.Polar(angle, 98 + 8 * random.NextSingle());
            var size = 6 + 6 * random.NextSingle();
            brush.Oval(at + new SKPoint(1, 3), size, size, Palette.Shadow);
            brush.Oval(at, size, size * .9f, Stone);
            brush.Oval(at - new SKPoint(size * .25f, size * .3f), size * .55f, size * .4f, Stone.Mixed(SKColors.White, .35f));
        }
    }
}
