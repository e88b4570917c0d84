/*
 * Draws signs at three times the icon size, partly with methods borrowed from Signs, Treasure and
 * SettingIcons, partly from IconSheet. Both Add overloads end in the one that takes a canvas,
 * which applies Zoom before drawing. The shapes are therefore enlarged as vectors and keep icon
 * coordinates.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The signs in small windows, "sign/NAME", three times as large as the icons in rows and on buttons.</summary>
static class WindowSigns
{
    const int Zoom = 3;

    static readonly SKRectI Bounds = new(-32 * Zoom, -32 * Zoom, 32 * Zoom, 32 * Zoom);

    public static void Draw(Atlas atlas)
    {
        Add(atlas, "waving-hand", WavingHand);
        Add(atlas, "cloud-with-lightning", Signs.Cloud);
        Add(atlas, "crossed-swords", Signs.CrossedSwords);
        Add(atlas, "coin", Treasure.Coin);
        Add(atlas, "ruby", Treasure.Gem);
        Add(atlas, "mana", Treasure.Globe);
        Add(atlas, "language", brush =>
        {
            // With Zoom this makes a scale of 4. The f matters: 4 / 3 in whole numbers would be 1.
            brush.Canvas.Scale(4 / 3f);
            SettingIcons.Speech(brush);
        });
        // The name serves twice, as the icon to fetch and as the end of the atlas name.
        foreach (var name in (string[])["bell", "clapper-board", "desert-island", "envelope", "key", "scroll"])
            Add(atlas, name, canvas => IconSheet.DrawColoured(canvas, name));
    }

    /// <summary>
    /// The type of the lambda's parameter selects the overload; this one wraps a brush around the
    /// canvas and passes the work on.
    /// </summary>
    static void Add(Atlas atlas, string name, Action<Brush> draw) => Add(atlas, name, canvas =>
    {
        using var brush = new Brush(canvas, 2.5f);
        draw(brush);
    });

    static void Add(Atlas atlas, string name, Action<SKCanvas> draw) => atlas.AddWhole($"sign/{name}", Bounds, canvas =>
    {
        canvas.Scale(Zoom);
        draw(canvas);
    });

    /// <summary>A raised hand in a sleeve, between two strokes that show its movement.</summary>
    static void WavingHand(Brush brush)
    {
        const string fingers = "M-9,4 L-13,-13 M-2,1 L-3,-20 M5,2 L7,-18 M11,6 L17,-9 M-9,10 L-18,3";
        brush.Canvas.Scale(.92f);
        brush.Canvas.RotateDegrees(8);
        brush.Shape("M-9,17 L10,17 L12,31 L-11,31 Z", Tints.Blue, 2);
        brush.Line(fingers, Palette.Outline, 12);
        using var palm = Shapes.RoundBox(new(-12, -2, 14, 20), 10);
        brush.Shape(palm, Palette.Skin, 3);
        // The skin strokes come after the palm to cover its outline where the fingers join it.
        // They are 5 narrower than the dark ones, so 2.5 of edge remains on each side.
        brush.Line(fingers, Palette.Skin, 7);
        brush.Shape("M-12,16 H13 V22 H-12 Z", Palette.White, 1.5f);
        foreach (var wave in (ReadOnlySpan<string>)["M-20,-10 Q-25,-18 -19,-25", "M24,-10 Q28,-17 23,-24"])
        {
            brush.Line(wave, Palette.Outline, 7);
            brush.Line(wave, Palette.White, 3);
        }
    }
}
