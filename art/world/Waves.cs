using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The moving marks on the water around the island, seen straight from above.</summary>
static class Waves
{
    const int Frames = 8;

    public static void Add(Atlas atlas)
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            var time = (frame + .5f) / Frames;
            atlas.AddCentred($"water/wave/{frame}", 0, brush => DrawWave(brush, time));
            atlas.AddCentred($"water/surf/{frame}", 0, brush => DrawSurf(brush, time));
            atlas.AddCentred($"water/ripple/{frame}", 0, brush => DrawRipple(brush, time));
        }
        atlas.Add("water/deep/0", new(-200, -100, 200, 100), outline: 0, brush => DrawDeep(brush, 170, 52));
        atlas.Add("water/deep/1", new(-200, -100, 200, 100), outline: 0, brush => DrawDeep(brush, 110, 40));
    }

    /// <summary>A crest that widens, wanders down a little and fades.</summary>
    static void DrawWave(Brush brush, float time)
    {
        var strength = MathF.Sin(time * MathF.PI);
        var half = 6 + 13 * time;
        var y = 8 * time - 4;
        brush.Line($"M{-2 * half},{y + 5} Q{-half},{y - 5} 0,{y + 2} Q{half},{y - 5} {2 * half},{y + 5}",
            SKColors.White.WithAlpha((byte)(200 * strength)), 1.5f + 2.5f * strength);
    }

    /// <summary>A roller on its way up the picture, where the beach is.</summary>
    static void DrawSurf(Brush brush, float time)
    {
        var strength = MathF.Sin(time * MathF.PI);
        var half = 24 + 26 * time;
        brush.Line($"M{-half},7 Q{-half * .4f},-3 0,0 T{half},5", SKColors.White.WithAlpha((byte)(230 * strength)), 2 + 7 * strength);
    }

    static void DrawRipple(Brush brush, float time)
    {
        using var ring = Shapes.Circle(0, 0, 8 + 44 * time);
        brush.Line(ring, SKColors.White.WithAlpha((byte)(210 * (1 - time))), 5 * (1 - time) + 1);
    }

    static void DrawDeep(Brush brush, float width, float height)
    {
        brush.Oval(default, width, height, new SKColor(0x0E, 0x5E, 0x92).WithAlpha(38));
        brush.Oval(new(width * .1f, height * .08f), width * .7f, height * .6f, new SKColor(0x0E, 0x5E, 0x92).WithAlpha(30));
    }
}
