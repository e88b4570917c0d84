/*
 * Builds the island's picture as a stack of flat layers and hands it to the atlas. Paint works
 * from the outermost water band inwards, so each layer hides the middle of the one below and
 * leaves a border showing. Blotches, tufts, flowers and pebbles are then scattered over beach and
 * meadow. They share one seeded Random, so one draw more or less shifts everything scattered after
 * it.
 */
using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The ground of the island, seen straight from above: shallow water, beach and meadow. Around it the picture is empty.</summary>
static class IslandSheet
{
    const int PixelsPerUnit = 12, HalfWidth = 146, HalfHeight = 116;

    static readonly SKColor Shallow = new(0x4A, 0xB4, 0xD8), Shore = new(0x86, 0xD6, 0xE6), Foam = new(0xDF, 0xF6, 0xF4),
        WetSand = new(0xB4, 0x8C, 0x52), Sand = new(0xEF, 0xD9, 0x9C), LightSand = new(0xF6, 0xE6, 0xB4), DarkSand = new(0xDD, 0xC2, 0x80),
        Meadow = new(0x86, 0xBF, 0x4F), LightMeadow = new(0x95, 0xCC, 0x5B), DarkMeadow = new(0x78, 0xB1, 0x44),
        MeadowEdge = new(0x5F, 0x95, 0x38);

    static readonly SKColor[] FlowerColours = [new(0xFF, 0xF7, 0xE8), new(0xFF, 0xE0, 0x6A), new(0xF4, 0xB4, 0xC8)];

    public static void Draw(Atlas atlas)
    {
        atlas.PixelsPerUnit = PixelsPerUnit;
        // The origin is the middle of the picture: 146 * 12 = 1752 pixels to either side and 116 *
        // 12 = 1392 up and down.
        const int right = HalfWidth * PixelsPerUnit, bottom = HalfHeight * PixelsPerUnit;
        atlas.AddWhole("ground/volcano-island", new(-right, -bottom, right, bottom), canvas =>
        {
            canvas.Scale(PixelsPerUnit);
            Paint(canvas);
        });
    }

    static void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 0);
        Band(brush, 15, 1.6f, 1, Shallow);
        Band(brush, 7.5f, 1.1f, 2, Shore);
        Band(brush, 2.2f, .5f, 3, Foam, down: 1.6f);
        // Same outline as the sand on the next line, but 2.4 units lower, so wet sand shows only
        // along edges that face down the picture.
        Band(brush, 0, 0, 0, WetSand, down: 2.4f);
        Band(brush, 0, 0, 0, Sand);

        var random = new Random(7);
        using var beach = Path(Coast.Line);
        brush.Inside(beach, () =>
        {
            Blotches(brush, random, 90, 2, 6, [LightSand, DarkSand]);
            Pebbles(brush, random);
        });

        // Distance, waves and seed must match the meadow's path below, or the dark edge would no
        // longer follow the grass.
        Band(brush, -9, 1.9f, 4, MeadowEdge, down: 1.1f);
        using var meadow = Path(Coast.Moved(-9, 1.9f, 4));
        brush.Fill(meadow, Meadow);
        brush.Inside(meadow, () =>
        {
            Blotches(brush, random, 110, 5, 19, [LightMeadow, DarkMeadow]);
            Tufts(brush, random);
            Flowers(brush, random);
        });
    }

    static void Band(Brush brush, float distance, float waves, int seed, SKColor colour, float down = 0)
    {
        using var path = Path(Coast.Moved(distance, waves, seed), down);
        brush.Fill(path, colour);
    }

    /// <summary>
    /// Coast points have Y pointing up and the canvas has it pointing down, hence the minus: a Y of
    /// 30 with a down of 1.6 lands at -28.4.
    /// </summary>
    static SKPath Path(Vector2[] line, float down = 0) => Shapes.Rounded([.. line.Select(point => new SKPoint(point.X, down - point.Y))]);

    /// <summary>Soft patches of another tone, longer than high, that keep apart from each other.</summary>
    static void Blotches(Brush brush, Random random, int count, float smallest, float largest, SKColor[] tones)
    {
        var taken = new List<(SKPoint Centre, float Radius)>();
        // The limit on tries ends the loop when the ground is too full, so fewer than count
        // blotches may result.
        for (var tries = 0; tries < count * 8 && taken.Count < count; tries++)
        {
            var centre = AnyPoint(random);
            // Squaring favours small patches: for 5 to 19, a draw of .5 gives 5 + 14 * .25 = 8.5,
            // not 12.
            var radius = smallest + (largest - smallest) * MathF.Pow(random.NextSingle(), 2);
            if (taken.Any(other => SKPoint.Distance(other.Centre, centre) < (other.Radius + radius) * .95f))
                continue;
            taken.Add((centre, radius));
            using var blotch = Shapes.Patch(random, centre, radius, radius * .62f);
            brush.Fill(blotch, tones[taken.Count % tones.Length]);
        }
    }

    static void Tufts(Brush brush, Random random)
    {
        for (var i = 0; i < 620; i++)
        {
            var at = AnyPoint(random);
            var height = .7f + .5f * random.NextSingle();
            // Three blades whose feet stand at -.25, 0 and .25 beside the point, all on its
            // height; negative Y points up.
            brush.Line($"""
                M{at.X},{at.Y} m-.6,{-height * .8f} l.35,{height * .8f}
                m.25,{-height} v{height} m.65,{-height * .7f} l-.4,{height * .7f}
                """, i % 3 == 0 ? LightMeadow.Mixed(SKColors.White, .12f) : MeadowEdge.Mixed(Meadow, .35f), .24f);
        }
    }

    static void Flowers(Brush brush, Random random)
    {
        for (var cluster = 0; cluster < 70; cluster++)
        {
            var centre = AnyPoint(random);
            var colour = FlowerColours[cluster % FlowerColours.Length];
            for (var flower = 0; flower < 5; flower++)
            {
                var at = centre + new SKPoint(4 * random.NextSingle(), 3 * random.NextSingle());
                brush.Oval(at + new SKPoint(.08f, .12f), .34f, .3f, DarkMeadow.Times(.9f));
                brush.Oval(at, .32f, .28f, colour);
                brush.Oval(at, .12f, .1f, Palette.Gold);
            }
        }
    }

    static void Pebbles(Brush brush, Random random)
    {
        for (var i = 0; i < 900; i++)
            brush.Oval(AnyPoint(random), .2f + .25f * random.NextSingle(), .16f + .1f * random.NextSingle(), DarkSand.Times(.9f));
    }

    /// <summary>
    /// Covers a rectangle, not the island's shape, so some points miss the ground and the counts
    /// above are upper limits.
    /// </summary>
    static SKPoint AnyPoint(Random random) => new((random.NextSingle() * 2 - 1) * 126, (random.NextSingle() * 2 - 1) * 96);
}
