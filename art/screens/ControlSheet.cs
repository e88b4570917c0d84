/*
 * Registers the pictures of drop-downs, lists, the focus ring and the scroll bar under fixed
 * names, after SettingIcons has put its icons into the same atlas. The drawing sits in callbacks
 * that get a canvas and an area starting at (0, 0), in units that ScreenSheet enlarges by 1.5.
 * State names such as "pressed" end the keys, so renaming one changes the key.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Drop-downs with their lists, and the bar beside lists that scroll. Fields, switches and tabs are among the other pieces of screens.</summary>
static class ControlSheet
{
    static readonly SKColor Cream = new(0xFF, 0xF3, 0xD8);

    public static void Draw(Atlas atlas)
    {
        SettingIcons.Add(atlas);
        // For "pressed" the top edge moves down by 4 while the box's third value drops from 5 to
        // 1, the same 4; the lower edge stays put.
        foreach (var (state, colour, pressed) in ((string, SKColor, bool)[])
            [("normal", Cream, false), ("pointed", SKColors.White, false), ("pressed", Cream.Times(.9f), true), ("disabled", Tints.Grey.Mixed(Cream, .5f), false)])
            atlas.AddStretched($"choice/{state}", new(48, 48), new(16, 16, 16, 18),
                (canvas, area) => new Box(colour, 10, pressed ? 1 : 5).Draw(canvas, pressed ? area with { Top = area.Top + 4 } : area));
        atlas.AddFixed("choice/arrow", new(-14, -12, 14, 12), canvas =>
        {
            using var brush = new Brush(canvas, 2.5f);
            brush.Shape("M-9,-5 H9 L0,7 Z", Tints.Orange, 2);
        });
        atlas.AddStretched("choice/list", new(48, 48), new(16, 16, 16, 16), (canvas, area) =>
        {
            // The outer radius 13 less the inset of 3 gives the inner 10, which keeps the rim
            // equally wide round the corners.
            Box.Fill(canvas, area, 13, Palette.Outline);
            Box.Fill(canvas, SKRect.Inflate(area, -3, -3), 10, Cream);
        });
        foreach (var (state, colour) in ((string, SKColor)[])
            [("normal", Cream), ("pointed", Tints.Yellow.Mixed(Cream, .35f)), ("pressed", Tints.Yellow), ("disabled", Cream)])
            atlas.AddStretched($"choice/row/{state}", new(24, 24), new(8, 8, 8, 8), (canvas, area) => Box.Fill(canvas, area, 7, colour));
        atlas.AddStretched("focus", new(48, 48), new(18, 18, 18, 18), (canvas, area) =>
        {
            using var brush = new Brush(canvas, 0);
            using var ring = Shapes.RoundBox(SKRect.Inflate(area, -3, -3), 15);
            brush.Line(ring, Palette.Outline, 6);
            brush.Line(ring, Tints.Yellow, 3.5f);
        });
        // Enlarged and rounded up, the width 11 becomes 17 and each side border 8, so a single
        // column of pixels is left to stretch.
        atlas.AddStretched("scroll/bar", new(11, 24), new(5, 6, 5, 6), (canvas, area) =>
        {
            Box.Fill(canvas, area, 5, Palette.Outline);
            Box.Fill(canvas, SKRect.Inflate(area, -2, -2), 3.5f, Tints.Wood.Mixed(SKColors.White, .25f));
        });
    }
}
