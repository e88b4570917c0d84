/*
 * Adds the six frames of a wing beat to the atlas. Add turns each spread into a reach in units,
 * and DrawGull paints the wings first so that the body covers their roots.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Gulls seen from above, flying to the right.</summary>
static class Birds
{
    static readonly SKColor Feathers = new(0xF7, 0xF6, 0xF0), Wing = new(0xC3, 0xCD, 0xD8), Tip = new(0x4A, 0x4A, 0x58),
        Beak = new(0xF0, 0x9A, 0x2E);

    public static void Add(Atlas atlas)
    {
        // How far the wings are spread as they beat down and up.
        var spread = (ReadOnlySpan<float>)[1, .86f, .6f, .42f, .6f, .86f];
        for (var frame = 0; frame < spread.Length; frame++)
        {
            // The reach runs from 34 down to 34 * .42 = 14.28 and back. The last frame equals the
            // second, so the beat can repeat without a jump.
            var reach = 34 * spread[frame];
            atlas.AddCentred($"gull/{frame}", 1.8f, brush => DrawGull(brush, reach));
        }
    }

    static void DrawGull(Brush brush, float reach)
    {
        // The sign of side mirrors the wing across the x axis, the line of flight.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Shape($"M8,{side * 3} Q10,{side * reach * .5f} -8,{side * reach} Q-12,{side * reach * .5f} -6,{side * 3} Z", Wing, 2);
            brush.Fill($"M-1,{side * reach * .78f} L-8,{side * reach} L-8.6,{side * reach * .74f} Z", Tip);
        }
        brush.Shape("M-9,0 L-20,-5 L-18,0 L-20,5 Z", Feathers, 1);
        brush.Shape("M19,0 L13,-3 V3 Z", Beak, 1);
        brush.Shape("M15,0 Q14,-5 6,-5 Q-6,-6 -13,0 Q-6,6 6,5 Q14,5 15,0 Z", Feathers, 2);
        brush.Oval(new(11, -2.4f), 1, 1, Palette.Outline);
        brush.Oval(new(11, 2.4f), 1, 1, Palette.Outline);
    }
}
