/*
 * Adds a wide and a round button for each colour in Tints.Buttons and each state that States
 * lists. Wide and Round both leave the layers to Box and add their own light on top.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Wide buttons that stretch, and round ones of a fixed size, each normal, pressed and disabled.</summary>
static class Buttons
{
    const float Depth = 6;
    const int RoundSize = 72;

    public static void Add(Atlas atlas)
    {
        foreach (var (name, colour) in Tints.Buttons)
            foreach (var (state, tint, pressed) in States(colour))
            {
                atlas.AddStretched($"button/{name}/{state}", new(80, 68), new(28, 25, 28, 27),
                    (canvas, area) => Wide(canvas, area, tint, pressed));
                atlas.AddFixed($"round/{name}/{state}", new(-RoundSize / 2, -RoundSize / 2, RoundSize / 2, RoundSize / 2),
                    canvas => Round(canvas, tint, pressed));
            }
    }

    /// <summary>
    /// Pressed alone changes the shape; the others differ just in tint, and disabled goes .78 of
    /// the way to grey.
    /// </summary>
    static (string State, SKColor Tint, bool Pressed)[] States(SKColor colour) =>
    [
        ("normal", colour, false),
        ("pointed", colour.Times(1.12f), false),
        ("pressed", colour.Times(.9f), true),
        ("disabled", colour.Mixed(new(0x8C, 0x8A, 0x88), .78f), false),
    ];

    /// <summary>A pressed button sinks by most of its depth; the picture keeps its size, so nothing around it moves.</summary>
    static void Wide(SKCanvas canvas, SKRect area, SKColor colour, bool pressed)
    {
        // Pressing lowers the top by 4 and thins the edge from 6 to 2, so the face keeps its
        // height: 68 high gives 56 both times, 4 lower when pressed.
        var box = new Box(colour, 17, pressed ? 2 : Depth);
        var face = box.Draw(canvas, pressed ? area with { Top = area.Top + Depth - 2 } : area);
        box.Gloss(canvas, face, 15);
    }

    static void Round(SKCanvas canvas, SKColor colour, bool pressed)
    {
        const float radius = RoundSize / 2f;
        var area = new SKRect(-radius, -radius + (pressed ? Depth - 2 : 0), radius, radius);
        // Box adds its line of 3 to the radius, so radius - 3 makes the outer corners 36, a full
        // circle.
        var face = new Box(colour, radius - 3, pressed ? 2 : Depth).Draw(canvas, area);
        using var brush = new Brush(canvas, 0);
        using var inner = Shapes.Oval(face.MidX, face.MidY, face.Width / 2 - 5, face.Height / 2 - 5);
        // The light's middle lies near the face's top, and the clip, 5 inside the face, trims it
        // to a curved highlight.
        brush.Inside(inner, () =>
            brush.Oval(new(face.MidX, face.Top + 2), face.Width * .62f, face.Height * .42f, colour.Mixed(SKColors.White, .22f)));
    }
}
