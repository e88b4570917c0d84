/*
 * Paints what is seen flat on the sea: reefs, kelp, a shoal and mist, with the islets added by
 * Islets. Draw is the way in; it sets the atlas's Room before anything is added. Most of the
 * colours are translucent, so overlapping layers grow stronger and the number of layers matters as
 * much as their alpha. Reefs and kelp take their variety from a seeded Random that is passed
 * along, so one more draw from it changes everything after that point.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What lies on or under the water, seen straight from above. As soft as the ground, it needs no double size.</summary>
static class Shallows
{
    static readonly SKColor Deep = new(0x0E, 0x4A, 0x6A), Weed = new(0x1E, 0x6E, 0x5A), Light = new(0xB8, 0xF2, 0xEE);

    static readonly SKColor[] Corals = [new(0xF2, 0x8C, 0x9C), new(0xF6, 0xB4, 0x62), new(0xC0, 0x90, 0xDC)];

    public static void Draw(Atlas atlas)
    {
        atlas.Room = 8;
        Islets.Add(atlas);
        for (var number = 0; number < 2; number++)
        {
            // A fresh variable for each turn, because the lambdas would share the loop's own
            // counter and see its last value if they ran after the loop. Creating the Random
            // inside the lambda makes a repeated drawing come out the same.
            var seed = 21 + number;
            atlas.AddLandmark($"reef/{number}", 0, brush => DrawReef(brush, new Random(seed)));
            atlas.AddLandmark($"kelp/{number}", 0, brush => DrawKelp(brush, new Random(seed)));
        }
        atlas.AddLandmark("shoal", 0, DrawShoal);
        atlas.AddLandmark("mist", 0, DrawMist);
    }

    static void DrawReef(Brush brush, Random random)
    {
        using var edge = Shapes.Patch(random, default, 122, 88);
        brush.Fill(edge, Light.WithAlpha(46));
        using var bed = Shapes.Patch(random, default, 98, 68);
        brush.Fill(bed, Light.WithAlpha(60));
        for (var i = 0; i < 11; i++)
        {
            // The first coral sits in the middle and the last about 79 away; the factor .7
            // flattens the spiral to fit the oval bed.
            var away = Shapes.Polar(i * 137.5f, 25 * MathF.Sqrt(i));
            DrawCoral(brush, random, new(away.X, away.Y * .7f), Corals[random.Next(Corals.Length)].WithAlpha(175));
        }
    }

    /// <summary>Forked branches, with their shadow on the seabed.</summary>
    static void DrawCoral(Brush brush, Random random, SKPoint at, SKColor colour)
    {
        var (branches, first, length) = (random.Next(5, 8), 360 * random.NextSingle(), 11 + 7 * random.NextSingle());
        // All branches go into one path, so that the translucent stroke doesn't darken where they
        // meet.
        using var coral = new SKPathBuilder();
        for (var i = 0; i < branches; i++)
        {
            // The five to seven branches share the full circle evenly: five stand 72 degrees
            // apart, turned together by a random first angle.
            var angle = first + i * 360f / branches;
            var fork = at + Shapes.Polar(angle, length * .6f);
            coral.MoveTo(at);
            coral.LineTo(fork);
            coral.LineTo(fork + Shapes.Polar(angle - 28, length * .6f));
            coral.MoveTo(fork);
            coral.LineTo(fork + Shapes.Polar(angle + 28, length * .6f));
        }
        using var path = coral.Detach();
        brush.Canvas.Translate(2, 5);
        brush.Line(path, Deep.WithAlpha(80), 6);
        // Undoes the shift for the shadow; otherwise this coral would cover its shadow exactly and
        // each later one would slip further.
        brush.Canvas.Translate(-2, -5);
        brush.Line(path, colour, 5.5f);
    }

    /// <summary>Clumps of weed, all bent by the same current.</summary>
    static void DrawKelp(Brush brush, Random random)
    {
        for (var bush = 0; bush < 7; bush++)
        {
            var root = Shapes.Polar(bush * 137.5f, 40 * MathF.Sqrt(bush));
            var size = 24 + 14 * random.NextSingle();
            using var bed = Shapes.Patch(random, new(root.X, root.Y * .6f), size * .9f, size * .5f);
            brush.Fill(bed, Deep.WithAlpha(30));
            for (var blade = -2; blade <= 2; blade++)
            {
                var (x, y) = (root.X + blade * size * .2f, root.Y * .6f);
                // Blades fan out by .24 of the size, and all lean right by .3 as well. At size 30
                // the middle one is 34.5 high and the outer ones 24.9, with tips 17.4 to the left
                // and 35.4 to the right of the root.
                var (tip, top) = (x + blade * size * .24f + size * .3f, y - size * (1.15f - .16f * Math.Abs(blade)));
                brush.Fill($"M{x - 4},{y} Q{x - 5},{(y + top) / 2} {tip},{top} Q{x + 9},{(y + top) / 2} {x + 4},{y} Z", Weed.WithAlpha(115));
            }
        }
    }

    /// <summary>Sand so close to the surface that waves break over it.</summary>
    static void DrawShoal(Brush brush)
    {
        foreach (var (radius, alpha) in (ReadOnlySpan<(float, byte)>)[(110, 50), (84, 70), (52, 80)])
        {
            // The repeated seed nests the three bands, so the sand looks brightest in the middle,
            // where all of them overlap.
            using var band = Shapes.Patch(new Random(6), default, radius * 1.6f, radius * .8f);
            brush.Fill(band, Light.WithAlpha(alpha));
        }
        brush.Line("M-120,-34 q30,-14 60,-6 M-44,-44 q24,-8 50,0 M60,-40 q24,2 44,14 M-96,30 q20,14 44,16", SKColors.White.WithAlpha(190), 5);
        brush.Line("M-50,-6 q14,-8 28,0 t28,0 M10,16 q14,-8 28,0 t28,0 M-40,22 q10,-6 20,0 t20,0", SKColors.White.WithAlpha(90), 3.4f);
    }

    /// <summary>A bank of fog that lies on the water.</summary>
    static void DrawMist(Brush brush)
    {
        foreach (var (rise, alpha) in (ReadOnlySpan<(float, byte)>)[(0, 40), (-9, 55)])
        {
            using var bank = Shapes.Cloud(
                [(-108, rise, 24), (-70, rise - 8, 34), (-24, rise - 4, 30), (20, rise - 12, 38), (66, rise - 4, 32), (106, rise, 22)]);
            brush.Fill(bank, SKColors.White.WithAlpha(alpha));
        }
    }
}
