using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Chests, heaps of gold, and the crown above the leader's army.</summary>
static class Treasures
{
    public static readonly SKColor Oak = new(0xA9, 0x68, 0x3A), Coin = new(0xFA, 0xCB, 0x3E);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("chest/closed", 2.8f, brush =>
        {
            DrawBody(brush);
            brush.Shape("M-43,-32 Q-43,-64 -24,-64 H24 Q43,-64 43,-32 Z", Oak.Mixed(SKColors.White, .12f), 7);
            foreach (var x in (ReadOnlySpan<int>)[-28, 19])
                brush.Shape($"M{x},-32 V-64 H{x + 9} V-32 Z", Coin, 3);
            brush.Shape("M-10,-40 H10 V-22 L0,-15 L-10,-22 Z", Coin, 3);
            brush.Oval(new(0, -30), 3, 3.4f, Palette.Outline);
            brush.Line("M0,-29 V-24", Palette.Outline, 2.6f);
        });
        atlas.AddStanding("chest/open", 2.8f, brush =>
        {
            brush.Shadow(new(5, 1), 50, 14);
            brush.Shape("M-43,-34 L-38,-76 Q0,-88 38,-76 L43,-34 Z", Oak.Times(.72f), 5);
            foreach (var x in (ReadOnlySpan<int>)[-28, 19])
                brush.Shape($"M{x},-34 V-80 H{x + 9} V-34 Z", Coin.Times(.85f), 3);
            DrawCoins(brush, [(-25, -40), (25, -40), (-12, -45), (13, -45), (0, -51), (-6, -38), (9, -38)]);
            DrawBody(brush);
        });
        atlas.AddStanding("treasure", 2.8f, brush =>
        {
            brush.Shadow(new(5, 2), 74, 20);
            DrawCoins(brush, [(-48, -10), (48, -10), (-32, -18), (33, -18)]);
            brush.Canvas.Save();
            brush.Canvas.Translate(0, -10);
            brush.Shape("M-43,-34 L-38,-76 Q0,-88 38,-76 L43,-34 Z", Oak.Times(.72f), 5);
            DrawCoins(brush, [(-25, -40), (25, -40), (-12, -46), (13, -46), (0, -54)]);
            brush.Shape("M-17,-50 L-21,-68 L-11,-60 L-3,-72 L5,-60 L15,-67 L12,-49 Q-2,-44 -17,-50 Z", Coin.Mixed(SKColors.White, .2f), 3);
            brush.Oval(new(-3, -54), 3, 3, Tints.Red);
            DrawBody(brush);
            brush.Canvas.Restore();
            DrawCoins(brush, [(-60, 0), (-42, 2), (60, 0), (43, 2), (-51, -7), (52, -7)]);
            brush.Shape("M18,-5 L26,-13 H36 L43,-5 L30,9 Z", new(0x52, 0xC8, 0xF4), 4);
            brush.Shape("M-30,0 L-24,-7 H-15 L-9,0 L-20,12 Z", new(0xF0, 0x5A, 0x78), 4);
        });
        atlas.AddStanding("gold/0", 2.3f, brush => DrawHeap(brush, 18, [(-8, -4), (8, -4), (0, -11)]));
        atlas.AddStanding("gold/1", 2.3f, brush => DrawHeap(brush, 32, [(-17, -5), (17, -5), (0, -3), (-9, -14), (9, -14), (0, -23)]));
        atlas.AddStanding("gold/2", 2.3f, brush => DrawHeap(brush, 44,
            [(-29, -5), (29, -5), (-11, -3), (12, -3), (-20, -14), (20, -14), (0, -13), (-11, -23), (11, -23), (0, -32)]));
    }

    public static void DrawBody(Brush brush) => DrawBody(brush, Oak, Coin);

    public static void DrawBody(Brush brush, SKColor wood, SKColor metal)
    {
        brush.Shadow(new(5, 1), 50, 14);
        brush.Shape("M-43,-34 H43 L40,3 Q0,9 -40,3 Z", wood, 7);
        brush.Line("M-38,-16 Q0,-11 38,-16", wood.Times(.7f), 2.4f);
        foreach (var x in (ReadOnlySpan<int>)[-28, 19])
            brush.Shape($"M{x},-34 V5 H{x + 9} V-34 Z", metal, 3);
    }

    public static void DrawHeap(Brush brush, float width, (float X, float Y)[] coins)
    {
        brush.Shadow(new(3, 0), width, width * .32f);
        DrawCoins(brush, coins);
    }

    public static void DrawCoins(Brush brush, (float X, float Y)[] coins)
    {
        foreach (var (x, y) in coins)
        {
            using var coin = Shapes.Oval(x, y, 11.5f, 7.5f);
            brush.Shape(coin, Coin, 3);
            brush.Oval(new(x - 1, y - 1.5f), 5.5f, 3, Coin.Mixed(SKColors.White, .35f));
        }
    }
}
