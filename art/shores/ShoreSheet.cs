using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The sights along the coasts. Anything that stands in the sea has its foot at the waterline.</summary>
static class ShoreSheet
{
    public static void Draw(Atlas atlas)
    {
        atlas.Room = 8;
        ShoreThings.Add(atlas);
        FireIslet.Add(atlas);
        SeaStacks.Add(atlas);
        SunkenThings.Add(atlas);
        FishingThings.Add(atlas);
        Whale.Add(atlas);
    }

    /// <summary>The foam around anything that stands in the water.</summary>
    public static void Foam(this Brush brush, float x, float y, float halfWidth, float halfDepth)
    {
        brush.Oval(new(x, y), halfWidth + 12, halfDepth + 9, SKColors.White.WithAlpha(80));
        brush.Oval(new(x, y), halfWidth + 5, halfDepth + 4, SKColors.White.WithAlpha(190));
    }
}
