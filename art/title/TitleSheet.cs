using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The game's name and the clouds that open in front of it, in units of a screen.</summary>
static class TitleSheet
{
    public static void Draw(Atlas atlas)
    {
        Letters.Add(atlas);
        Sky.Add(atlas);
        atlas.Add("title/axe/right", new(-150, -300, 150, 300), outline: 7, DrawAxe);
        atlas.Share("title/axe/left", "title/axe/right", mirrored: true);
    }

    /// <summary>A long axe, which crosses its mirror image behind the name.</summary>
    static void DrawAxe(Brush brush)
    {
        using var shaft = Shapes.RoundBox(new(-11, -215, 11, 235), 10);
        brush.Shape(shaft, Palette.Wood, 6);
        brush.Line("M-11,170 L11,182 M-11,188 L11,200 M-11,206 L11,218", Palette.Leather, 7);
        brush.Shape("M-14,-196 H14 Q52,-204 84,-246 Q128,-168 96,-70 Q58,-112 14,-118 H-14 Z", Palette.Steel, 9);
        brush.Line("M86,-230 Q118,-164 96,-92", SKColors.White.WithAlpha(170), 9);
        brush.Shape("M-20,-202 H18 V-112 H-20 Z", Palette.Gold, 6);
    }
}
