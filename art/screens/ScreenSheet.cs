using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The pieces that screens are built from. Pictures with borders stretch between them.</summary>
static class ScreenSheet
{
    // The pictures are designed for a screen 640 high, canvases are 960 high.
    const float Zoom = 1.5f;

    public static void Draw(Atlas atlas)
    {
        Panels.Add(atlas);
        Buttons.Add(atlas);
        Cards.Add(atlas);
        Gauges.Add(atlas);
        Marks.Add(atlas);
        Emblems.Add(atlas);
    }

    /// <summary>Adds a picture that stretches between its borders; it is drawn with its upper left corner at (0, 0).</summary>
    public static void AddStretched(this Atlas atlas, string name, SKSizeI size, SKRectI borders, Action<SKCanvas, SKRect> draw) =>
        atlas.AddFixed(name, new(0, 0, size.Width, size.Height), canvas => draw(canvas, SKRect.Create(size.Width, size.Height)), borders);

    public static void AddFixed(this Atlas atlas, string name, SKRectI bounds, Action<SKCanvas> draw, SKRectI? borders = null) =>
        atlas.AddWhole(name, Zoomed(bounds), canvas =>
        {
            canvas.Scale(Zoom);
            draw(canvas);
        }, borders is { } b ? Zoomed(b) : null);

    static SKRectI Zoomed(SKRectI area) => SKRectI.Ceiling(new(area.Left * Zoom, area.Top * Zoom, area.Right * Zoom, area.Bottom * Zoom));
}
