using SkiaSharp;

namespace Skirmora.Art;

/// <summary>What screens are built from. Pictures with borders stretch between them.</summary>
static class ScreenSheet
{
    public static void Draw(Atlas atlas)
    {
        Panels.Add(atlas);
        Buttons.Add(atlas);
        Cards.Add(atlas);
        Gauges.Add(atlas);
        Marks.Add(atlas);
    }

    /// <summary>Adds a picture that stretches between its borders; it is drawn with its upper left corner at (0, 0).</summary>
    public static void AddStretched(this Atlas atlas, string name, SKSizeI size, SKRectI borders, Action<SKCanvas, SKRect> draw) =>
        atlas.AddWhole(name, new(0, 0, size.Width, size.Height), canvas => draw(canvas, SKRect.Create(size.Width, size.Height)), borders);
}
