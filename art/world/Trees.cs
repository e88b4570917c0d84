using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Firs, leaf trees and palms, several of each so that a forest looks grown.</summary>
static class Trees
{
    static readonly SKColor Bark = new(0x8A, 0x5A, 0x36), Fir = new(0x3F, 0x9E, 0x58), DarkFir = new(0x35, 0x8C, 0x57),
        Leaf = new(0x5F, 0xB0, 0x3E), YellowLeaf = new(0x8C, 0xBC, 0x3A), Palm = new(0x4F, 0xB3, 0x4E);

    /// <summary>The leaves of a palm, from back to front.</summary>
    static readonly (string Path, float Shade)[] PalmLeaves =
    [
        ("M18,-90 Q4,-124 -26,-124 Q-14,-116 -12,-108 Q-2,-108 2,-98 Q10,-98 18,-90 Z", .86f),
        ("M18,-90 Q38,-126 66,-118 Q54,-112 52,-104 Q42,-106 36,-96 Q26,-98 18,-90 Z", .86f),
        ("M18,-92 Q-14,-106 -36,-74 Q-24,-80 -18,-74 Q-10,-84 -2,-78 Q6,-88 18,-92 Z", 1),
        ("M18,-92 Q54,-104 74,-70 Q62,-78 56,-72 Q48,-84 40,-78 Q30,-88 18,-92 Z", 1),
        ("M16,-93 Q38,-84 42,-54 Q32,-62 26,-58 Q24,-72 18,-72 Q20,-84 16,-93 Z", 1.08f),
    ];

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("tree/fir/0", 2.8f, brush => DrawFir(brush, 38, 118, 4, Fir));
        atlas.AddStanding("tree/fir/1", 2.8f, brush => DrawFir(brush, 33, 96, 3, DarkFir));
        atlas.AddStanding("tree/fir/2", 2.8f, brush => DrawFir(brush, 43, 136, 4, DarkFir));
        atlas.AddStanding("tree/fir/3", 2.4f, brush => DrawFir(brush, 24, 66, 3, Fir));
        atlas.AddStanding("tree/leaf/0", 2.8f, brush =>
            DrawLeafTree(brush, 112, Leaf, [(-20, -52, 23), (21, -54, 22), (0, -46, 22), (-10, -78, 24), (13, -76, 22)]));
        atlas.AddStanding("tree/leaf/1", 2.8f, brush =>
            DrawLeafTree(brush, 96, YellowLeaf, [(-17, -48, 20), (17, -50, 21), (0, -44, 18), (2, -70, 23)]));
        atlas.AddStanding("tree/leaf/2", 2.8f, brush =>
            DrawLeafTree(brush, 126, Leaf.Times(.9f),
                [(-25, -58, 23), (25, -56, 24), (0, -50, 24), (-15, -86, 24), (17, -84, 25), (0, -100, 20)]));
        atlas.AddStanding("tree/palm/0", 2.6f, brush => DrawPalm(brush, 1));
        atlas.AddStanding("tree/palm/1", 2.6f, brush =>
        {
            brush.Canvas.Scale(.86f);
            DrawPalm(brush, -1);
        });
    }

    static void DrawFir(Brush brush, float halfWidth, float height, int tiers, SKColor colour)
    {
        brush.Shadow(new(4, 0), halfWidth * .9f, halfWidth * .34f);
        brush.Shape($"M-6,{-height * .2f} L-7,1 Q0,5 7,1 L6,{-height * .2f} Z", Bark, 4);
        for (var tier = 0; tier < tiers; tier++)
        {
            var rise = (float)tier / tiers;
            var width = halfWidth * (1 - .62f * rise);
            var foot = -height * (.13f + .74f * rise);
            using var skirt = Skirt(foot, width, height * (.44f - .05f * tier));
            brush.Shape(skirt, colour, width * .42f);
        }
    }

    /// <summary>One storey of a fir: two hanging sides and a hem of five points.</summary>
    static SKPath Skirt(float foot, float halfWidth, float height)
    {
        const int points = 5;
        float Hem(float x) => foot + halfWidth * .2f * (1 - x * x / (halfWidth * halfWidth));
        using var path = new SKPathBuilder();
        path.MoveTo(0, foot - height);
        path.QuadTo(-halfWidth * .28f, foot - height * .32f, -halfWidth, foot);
        for (var i = 1; i <= points; i++)
        {
            var x = halfWidth * (2f * i / points - 1);
            var middle = x - halfWidth / points;
            path.QuadTo(middle, Hem(middle) + halfWidth * .17f, x, Hem(x));
        }
        path.QuadTo(halfWidth * .28f, foot - height * .32f, 0, foot - height);
        path.Close();
        return path.Detach();
    }

    static void DrawLeafTree(Brush brush, float height, SKColor colour, (float X, float Y, float Radius)[] clouds)
    {
        brush.Shadow(new(5, 0), height * .32f, height * .12f);
        brush.Shape("M-7,-46 Q-5,-14 -13,2 Q0,7 13,2 Q5,-14 8,-46 Z", Bark, 5);
        DrawCrown(brush, colour, clouds);
    }

    public static void DrawCrown(Brush brush, SKColor colour, (float X, float Y, float Radius)[] clouds)
    {
        using var crown = Shapes.Cloud(clouds);
        brush.Shape(crown, colour, 13);
        foreach (var (x, y, radius) in clouds)
            brush.Oval(new(x - radius * .3f, y - radius * .36f), radius * .42f, radius * .32f, colour.Mixed(SKColors.White, .2f));
    }

    static void DrawPalm(Brush brush, int side)
    {
        brush.Canvas.Scale(side, 1);
        brush.Shadow(new(3, 0), 30, 11);
        brush.Shape("M-8,1 Q-3,-44 14,-88 L24,-86 Q8,-42 8,1 Q0,6 -8,1 Z", new(0xB0, 0x80, 0x4C), 5);
        brush.Line("M-6,-16 Q1,-13 8,-16 M-2,-36 Q4,-33 10,-35 M4,-58 Q10,-55 15,-57", Palette.Outline.WithAlpha(110), 2.2f);
        foreach (var (path, shade) in PalmLeaves)
            brush.Shape(path, Palm.Times(shade), 5);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(14, -82), (24, -80)])
        {
            using var nut = Shapes.Circle(x, y, 5.5f);
            brush.Shape(nut, new(0x8E, 0x5A, 0x32));
        }
    }
}
