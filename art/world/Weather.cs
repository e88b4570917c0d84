using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What the air over an island is full of.</summary>
static class Weather
{
    static readonly SKColor[] Petals = [new(0xF2, 0xA6, 0xD0), new(0xC9, 0xA4, 0xF0), new(0xF8, 0xE2, 0xF0)];

    public static void Add(Atlas atlas)
    {
        for (var number = 0; number < 2; number++)
        {
            var half = 17 + 6 * number;
            atlas.AddCentred($"weather/rain/{number}", 0, brush =>
                brush.Line($"M{half * .29f},{-half} L{-half * .29f},{half}", new SKColor(0xCF, 0xE4, 0xFF).WithAlpha(165), 2));
        }
        foreach (var (number, colour) in Petals.Index())
            atlas.AddCentred($"weather/petals/{number}", 1, brush => brush.Shape("M-8,1 Q-4,-8 8,-2 Q5,8 -8,1 Z", colour, 1));
    }
}
