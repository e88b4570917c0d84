using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The ground of a map, seen straight from above. Around it the picture is empty.</summary>
/// <param name="Name">Names its picture, ground/NAME.</param>
/// <param name="Paint">Paints it from the water inwards.</param>
sealed record Island(string Name, Coast Coast, Action<GroundPainter> Paint)
{
    /// <summary>Fewer than for things that stand on it: ground is large, and soft edges suit it.</summary>
    const int PixelsPerUnit = 12;

    /// <summary>Room around the coast for shallow water.</summary>
    const float Shallows = 20;

    public static readonly Island[] All = [VolcanoIsland.Island, MagicForest.Island, ThunderIsland.Island, TrainingGround.Island];

    public void Draw(Atlas atlas)
    {
        atlas.PixelsPerUnit = PixelsPerUnit;
        var (left, right) = (Coast.Line.Min(point => point.X), Coast.Line.Max(point => point.X));
        var (top, bottom) = (-Coast.Line.Max(point => point.Y), -Coast.Line.Min(point => point.Y));
        var bounds = new SKRect(left - Shallows, top - Shallows, right + Shallows, bottom + Shallows);
        atlas.AddWhole($"ground/{Name}", SKRectI.Round(SKMatrix.CreateScale(PixelsPerUnit, PixelsPerUnit).MapRect(bounds)), canvas =>
        {
            canvas.Scale(PixelsPerUnit);
            using var brush = new Brush(canvas, 0);
            Paint(new(brush, Coast, bounds));
        });
    }
}
