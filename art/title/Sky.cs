/*
 * Registers three clouds in the atlas, each built from a row of overlapping circles that become
 * one shape. Add hands over a callback per cloud, and DrawCloud paints rim, shade and light in
 * that order.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Clouds that cover the screen while something loads; their pivot is their middle.</summary>
static class Sky
{
    static readonly SKColor Light = new(0xFF, 0xFF, 0xFF), Shade = new(0xCF, 0xE7, 0xF5), Rim = new(0x8F, 0xC3, 0xE2);

    static readonly (float X, float Y, float Radius)[][] Clouds =
    [
        [(-150, 30, 62), (-84, -16, 84), (12, -38, 104), (104, -4, 80), (166, 36, 56), (-40, 46, 70), (60, 50, 70)],
        [(-172, 24, 50), (-112, -8, 70), (-26, -24, 80), (52, -46, 92), (134, -2, 72), (186, 32, 44), (0, 44, 64), (84, 44, 60)],
        [(-96, 18, 58), (-28, -22, 78), (54, -8, 68), (104, 26, 46), (4, 34, 56)],
    ];

    public static void Add(Atlas atlas)
    {
        for (var i = 0; i < Clouds.Length; i++)
        {
            // The callback captures this local, because i is shared by all rounds and would have
            // moved on if the callback ran later.
            var circles = Clouds[i];
            atlas.Add($"cloud/{i}", new(-270, -170, 270, 150), outline: 0, brush => DrawCloud(brush, circles));
        }
    }

    static void DrawCloud(Brush brush, (float X, float Y, float Radius)[] circles)
    {
        using var cloud = Shapes.Cloud(circles);
        brush.Line(cloud, Rim, 10);
        brush.Fill(cloud, Shade);
        brush.Inside(cloud, () =>
        {
            // Moves the light copy 7 left and 22 up, so that a band of shade stays at the lower
            // right.
            brush.Canvas.Translate(-7, -22);
            brush.Fill(cloud, Light);
        });
    }
}
