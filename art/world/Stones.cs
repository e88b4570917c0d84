using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Rocks, the rune stone, the power-up shrine and the tombstone.</summary>
static class Stones
{
    static readonly SKColor Light = new(0xB4, 0xBD, 0xC6), Dark = new(0x83, 0x8D, 0x98),
        Moss = new(0x7F, 0xB3, 0x4A), Glow = new(0x5C, 0xDC, 0xFF);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("rock/0", 2.8f, brush =>
            DrawRock(brush, 42, "M-40,2 L-36,-24 L-16,-40 L12,-37 L34,-20 L41,2 Q0,11 -40,2 Z",
                "M-36,-24 L-16,-40 L12,-37 L18,-24 L-10,-18 Z"));
        atlas.AddStanding("rock/1", 2.6f, brush =>
            DrawRock(brush, 28, "M-26,1 L-24,-17 L-6,-28 L16,-24 L27,1 Q0,8 -26,1 Z", "M-24,-17 L-6,-28 L16,-24 L8,-14 L-12,-11 Z"));
        atlas.AddStanding("rock/2", 2.8f, brush =>
        {
            DrawRock(brush, 46, "M-34,1 L-34,-36 L-20,-62 L2,-66 L18,-40 L22,2 Q0,9 -34,1 Z", "M-34,-36 L-20,-62 L2,-66 L6,-48 L-16,-34 Z");
            brush.Shape("M8,4 L10,-17 L26,-24 L42,-14 L44,3 Q26,10 8,4 Z", Palette.Stone, 6);
        });
        atlas.AddStanding("rune-stone/on", 2.8f, brush => DrawRuneStone(brush, lit: true));
        atlas.AddStanding("rune-stone/off", 2.8f, brush => DrawRuneStone(brush, lit: false));
        atlas.AddStanding("shrine/full", 2.8f, brush => DrawShrine(brush, full: true));
        atlas.AddStanding("shrine/empty", 2.8f, brush => DrawShrine(brush, full: false));
        atlas.AddStanding("tombstone", 2.4f, brush =>
        {
            brush.Shadow(new(4, 0), 24, 8);
            brush.Shape("M-17,2 V-26 Q-17,-44 0,-44 Q17,-44 17,-26 V2 Z", Palette.Stone, 5);
            brush.Line("M-4,-14 V-36 L5,-31 L-4,-25 L6,-14", Dark.Times(.7f), 3.6f);
            brush.Shape("M-25,4 Q-22,-5 -10,-2 Q0,-8 11,-2 Q23,-4 25,4 Q0,10 -25,4 Z", Moss, 3);
        });
    }

    static void DrawRock(Brush brush, float shadow, string shape, string top)
    {
        brush.Shadow(new(4, 1), shadow, shadow * .3f);
        brush.Shape(shape, Palette.Stone, 8);
        brush.Fill(top, Light);
    }

    static void DrawRuneStone(Brush brush, bool lit)
    {
        brush.Shadow(new(5, 0), 44, 14);
        brush.Shape("M-28,2 L-33,-52 L-22,-94 L4,-108 L26,-88 L33,-44 L28,2 Q0,11 -28,2 Z", Palette.Stone, 11);
        brush.Fill("M-33,-52 L-22,-94 L4,-108 L8,-101 L-15,-88 L-25,-50 Z", Light);
        const string rune = "M-7,-84 V-24 M-7,-80 L14,-66 M-7,-60 L14,-46";
        if (lit)
        {
            brush.Line(rune, Glow.WithAlpha(70), 18);
            brush.Line(rune, Glow.WithAlpha(130), 12);
            brush.Line(rune, new(0xE4, 0xFB, 0xFF), 5.5f);
        }
        else
            brush.Line(rune, Dark.Times(.66f), 5.5f);
        brush.Shape("M-46,6 L-43,-11 L-27,-16 L-17,-6 L-17,7 Q-32,11 -46,6 Z", Dark, 4);
        brush.Shape("M17,8 L21,-9 L36,-12 L46,-1 L45,8 Q30,13 17,8 Z", Dark, 4);
        brush.Fill("M-27,-12 Q-17,-21 -9,-9 Q-1,-13 5,-3 Q0,5 -27,1 Z", Moss);
    }

    /// <summary>A round altar of two steps, with a potion on it while there is power to be won.</summary>
    static void DrawShrine(Brush brush, bool full)
    {
        brush.Shadow(new(5, 1), 56, 19);
        Step(brush, 50, 14, -2, 12);
        Step(brush, 34, 10, -16, 12);
        using var bowl = Shapes.Oval(0, -29, 22, 6);
        brush.Fill(bowl, Dark.Times(.72f));
        if (!full)
            return;
        brush.Oval(new(0, -55), 38, 38, new SKColor(0x8C, 0xFF, 0xC0).WithAlpha(46));
        brush.Shape("M-8,-84 H8 V-71 Q27,-62 26,-44 Q24,-27 0,-27 Q-24,-27 -26,-44 Q-27,-62 -8,-71 Z", new(0xD6, 0xF4, 0xEC), 5);
        brush.Fill("M-24,-50 Q-12,-54 0,-50 Q12,-46 24,-50 Q27,-30 0,-29 Q-27,-30 -24,-50 Z", new(0x3F, 0xD0, 0x86));
        brush.Oval(new(-11, -57), 4, 6, SKColors.White.WithAlpha(210));
        brush.Oval(new(8, -41), 3.2f, 3, SKColors.White.WithAlpha(150));
        brush.Oval(new(-4, -36), 2.2f, 2, SKColors.White.WithAlpha(150));
        brush.Shape("M-11,-93 H11 L9,-82 H-9 Z", new(0xB5, 0x7A, 0x46), 3);
    }

    static void Step(Brush brush, float radiusX, float radiusY, float y, float height)
    {
        brush.Shape($"M{-radiusX},{y - height} V{y} A{radiusX},{radiusY} 0 0 0 {radiusX},{y} V{y - height} Z", Dark, 0);
        using var top = Shapes.Oval(0, y - height, radiusX, radiusY);
        brush.Shape(top, Light, 3);
    }
}
