/*
 * Registers six signs and provides AddSign, the extension through which DeedSigns and Treasure add
 * theirs too. AddSign opens a brush on the canvas for each drawing and passes it to the sign's
 * method, so those methods need only a brush. That is also how WindowSigns can reuse Cloud and
 * CrossedSwords at a larger size. Within a method, later shapes cover earlier ones.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The signs of battle, victory and weather: "icon/NAME", as large as those of the icon sheet.</summary>
static class Signs
{
    static readonly SKRectI Bounds = new(-32, -32, 32, 32);
    static readonly SKColor Lightning = new(0xFF, 0xD2, 0x3A);

    public static void Add(Atlas atlas)
    {
        atlas.AddSign("crossed-swords", CrossedSwords);
        atlas.AddSign("crown", Crown);
        atlas.AddSign("cloud-with-lightning", Cloud);
        atlas.AddSign("lock", Lock);
        atlas.AddSign("volcano", Volcano);
        atlas.AddSign("evergreen-tree", Fir);
    }

    public static void AddSign(this Atlas atlas, string name, Action<Brush> draw) => atlas.AddWhole($"icon/{name}", Bounds, canvas =>
    {
        using var brush = new Brush(canvas, 2.5f);
        draw(brush);
    });

    public static void CrossedSwords(Brush brush)
    {
        foreach (var angle in (ReadOnlySpan<int>)[-45, 45])
        {
            brush.Canvas.Save();
            // Each sword is drawn upright and tilted by the canvas; the one at 45 degrees lies on
            // top.
            brush.Canvas.RotateDegrees(angle);
            brush.Pole("M0,21 V30", Palette.Leather, 4.5f);
            brush.Shape("M-5,17 V-28 L0,-36 L5,-28 V17 Z", Palette.Steel.Mixed(SKColors.White, .3f), 0);
            // Darkens only the half from 0 to 5, which gives the blade a ridge. It must follow the
            // blade and precede the guard, which covers the end of both at 17.
            brush.Fill("M0,17 V-35 L5,-28 V17 Z", Palette.Steel.Times(.82f));
            brush.Shape("M-11,15 H11 V20.5 H-11 Z", Palette.Gold, 1.5f);
            using var pommel = Shapes.Circle(0, 32, 3.6f);
            brush.Shape(pommel, Palette.Gold, 1);
            brush.Canvas.Restore();
        }
    }

    public static void Crown(Brush brush)
    {
        // The outer gems reach 31.2, almost the bounds at 32; scaled, they end at about 28, which
        // leaves room for outlines.
        brush.Canvas.Scale(.9f);
        brush.Shape("M-23,20 L-28,-10 L-13,3 L0,-21 L13,3 L28,-10 L23,20 Z", Palette.Gold, 4);
        brush.Fill("M-22,11 H22 L21,17 H-21 Z", Palette.Gold.Times(.74f));
        foreach (var (x, y, colour) in (ReadOnlySpan<(int, int, SKColor)>)[(-27, -11, Tints.Red), (0, -22, Tints.Blue), (27, -11, Tints.Red)])
        {
            using var gem = Shapes.Circle(x, y, 4.2f);
            brush.Shape(gem, colour, 1.5f);
        }
        brush.Oval(new(0, 3), 4, 5, Tints.Red);
        brush.Oval(new(-1.2f, 1), 1.2f, 1.6f, SKColors.White);
    }

    public static void Cloud(Brush brush)
    {
        using var cloud = Shapes.Cloud([(-15, -4, 11), (-3, -13, 13), (12, -7, 11), (18, -1, 9), (-6, -1, 10), (7, 0, 9)]);
        // The bolt goes first so that the cloud covers its upper end.
        brush.Shape("M4,-2 L-8,14 H-1 L-6,29 L12,9 H4 L11,-2 Z", Lightning, 2);
        brush.Shape(cloud, new(0x8C, 0xA2, 0xBA), 5);
        brush.Oval(new(-6, -16), 6, 3.4f, new(0xC2, 0xD2, 0xE0));
    }

    static void Lock(Brush brush)
    {
        const string bow = "M-13,0 V-11 A13,13 0 0 1 13,-11 V0";
        // The same bow is drawn wide and dark, then narrower in steel, which leaves an edge of
        // 2.75 on each side. The body then hides its open ends.
        brush.Line(bow, Palette.Outline, 13);
        brush.Line(bow, Palette.Steel, 7.5f);
        using var body = Shapes.RoundBox(new(-23, -4, 23, 28), 7);
        brush.Shape(body, Palette.Gold, 5);
        brush.Oval(new(0, 8), 5, 5, Palette.Outline);
        brush.Line("M0,9 V18", Palette.Outline, 5);
    }

    static void Volcano(Brush brush)
    {
        var rock = new SKColor(0x8E, 0x6A, 0x58);
        using var smoke = Shapes.Cloud([(-5, -21, 6), (4, -24, 6), (9, -18, 5)]);
        brush.Shape(smoke, new(0xB8, 0xB2, 0xB4), 2);
        brush.Shape("M-11,-13 H11 L28,26 H-28 Z", rock, 5);
        // The polygon repeats the corners of the rock above and must change with it. It trims the
        // lava, which starts one unit higher and wider than the crater.
        brush.Inside(Shapes.Polygon([new(-11, -13), new(11, -13), new(28, 26), new(-28, 26)]), () =>
        {
            brush.Fill("M-12,-14 H12 L14,2 Q11,8 8,1 L6,12 Q2,19 -1,11 L-3,0 Q-7,7 -10,-1 Z", new(0xFF, 0x7A, 0x1E));
            brush.Fill("M-6,-14 H7 L5,0 Q2,4 0,-2 L-3,-8 Z", Lightning);
        });
    }

    static void Fir(Brush brush)
    {
        var green = new SKColor(0x3E, 0x9A, 0x5A);
        brush.Shape("M-4,18 H5 V29 H-4 Z", Palette.Wood, 2);
        // Goes from the lowest tier to the top, each foot overlapping the tier below: the second
        // ends at 8, while the first starts at -4. The control point 5 below the foot makes the
        // edge sag by 2.5.
        foreach (var (top, foot, width) in (ReadOnlySpan<(int, int, int)>)[(-4, 21, 23), (-17, 8, 18), (-29, -6, 13)])
            brush.Shape($"M0,{top} L{width},{foot} Q0,{foot + 5} {-width},{foot} Z", green, 4);
    }
}
