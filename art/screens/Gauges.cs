/*
 * Registers gauges in the atlas, most of them built from layered rounded boxes whose radius is
 * half their height, which makes the ends round. Sunken draws the hollow for bars, pills and
 * switches, and Filling the coloured part that goes into a bar. Each entry of Tints.Marks yields a
 * bar filling and a badge, so a new entry there adds both.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Progress bars, currency pills, badges with a number, switches and the slider's knob.</summary>
static class Gauges
{
    public static void Add(Atlas atlas)
    {
        atlas.AddStretched("bar/back", new(48, 30), new(15, 14, 15, 14), (canvas, area) => Sunken(canvas, area, Tints.Night.Times(.8f)));
        foreach (var (name, colour) in Tints.Marks)
        {
            atlas.AddStretched($"bar/{name}", new(36, 24), new(12, 11, 12, 11), (canvas, area) => Filling(canvas, area, colour));
            atlas.AddStretched($"badge/{name}", new(34, 34), new(16, 16, 16, 16),
                (canvas, area) => new Box(colour, 14, 3, 2.5f).Draw(canvas, area));
        }
        atlas.AddStretched("pill", new(56, 40), new(20, 19, 20, 19), (canvas, area) => Sunken(canvas, area, Tints.Night));
        atlas.AddFixed("switch/on", new(-40, -20, 40, 20), canvas => Switch(canvas, Tints.Green, 1));
        atlas.AddFixed("switch/off", new(-40, -20, 40, 20), canvas => Switch(canvas, Tints.Grey, -1));
        atlas.AddFixed("slider/knob", new(-18, -20, 18, 20), canvas => new Box(Palette.White, 15, 4).Draw(canvas, new(-18, -20, 18, 20)));
    }

    /// <summary>A hollow: dark along its upper edge, where the light doesn't reach.</summary>
    static void Sunken(SKCanvas canvas, SKRect area, SKColor colour)
    {
        var body = SKRect.Inflate(area, -3, -3);
        Box.Fill(canvas, area, area.Height / 2, Palette.Outline);
        Box.Fill(canvas, body, body.Height / 2, colour.Times(.72f));
        // The top moves down by 4, so the radius shrinks by 2 to stay half the height: in
        // "bar/back", 30 high, the body is 24 with radius 12 and this layer 20 with radius 10. The
        // strip left above it is the shadow.
        Box.Fill(canvas, body with { Top = body.Top + 4 }, body.Height / 2 - 2, colour);
    }

    /// <summary>Lies inside "bar/back", three pixels from its edge.</summary>
    static void Filling(SKCanvas canvas, SKRect area, SKColor colour)
    {
        Box.Fill(canvas, area, area.Height / 2, colour.Times(.76f));
        Box.Fill(canvas, area with { Bottom = area.Bottom - 5 }, area.Height / 2 - 2, colour);
        Box.Fill(canvas, new(area.Left + 7, area.Top + 4, area.Right - 7, area.Top + 8), 2, colour.Mixed(SKColors.White, .5f));
    }

    static void Switch(SKCanvas canvas, SKColor colour, int side)
    {
        Sunken(canvas, new(-40, -17, 40, 17), colour);
        // The side is 1 or -1 and mirrors the knob: it spans 5 to 39 when on and -39 to -5 when
        // off, within the picture's 40 either way.
        new Box(Palette.White, 14, 4).Draw(canvas, SKRect.Create(side * 22 - 17, -18, 34, 37));
    }
}
