/*
 * Paints the equipment of the training island: a watchtower, hay bales, two targets and a weapon
 * rack. IslandThings.Draw calls Add, which registers each picture with its outline width and
 * callback. The callbacks paint on a Brush from back to front, around a pivot on the ground with
 * negative y pointing up. Joints are mostly hidden by a later shape, so reordering the calls would
 * expose loose ends.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The things that recruits run around, hit and shoot at.</summary>
static class TrainingThings
{
    static readonly SKColor Straw = new(0xE8, 0xC4, 0x64);

    public static void Add(Atlas atlas)
    {
        atlas.AddLandmark("watchtower", 3.2f, DrawTower);
        atlas.AddLandmark("hay", 2.8f, DrawHay);
        atlas.AddStanding("dummy/0", 2.6f, brush => DrawDummy(brush, Tints.Blue));
        // The second dummy isn't a figure but a round board with rings, on two legs.
        atlas.AddStanding("dummy/1", 2.6f, DrawButt);
        atlas.AddStanding("weapon-rack", 2.6f, DrawRack);
    }

    static void DrawTower(Brush brush)
    {
        brush.Shadow(new(8, 8), 74, 48);
        DrawLeg(brush, -34, -24);
        DrawLeg(brush, 34, -24);
        // The braces belong between the rear legs, so they're painted before the front ones.
        brush.Pole("M-34,-40 L34,-100 M34,-40 L-34,-100", Palette.Oak.Times(.7f), 4);
        DrawLeg(brush, -46, 22);
        DrawLeg(brush, 46, 22);
        brush.Pole("M-12,40 L-8,-108 M14,40 L10,-108", Palette.Oak, 3.6f);
        // Eight rungs from 28 to -91. The next would be at -108, behind the platform's beam.
        for (var y = 28; y > -104; y -= 17)
            brush.Line($"M-11,{y} H12", Palette.Outline, 5);
        // The beam spans -112 to -94 and hides the upper ends of the legs at -104 and of the
        // ladder at -108.
        brush.Shape("M-62,-112 H62 L56,-94 H-56 Z", Palette.Oak.Times(.86f), 6);
        brush.Shape("M-58,-144 H58 V-112 H-58 Z", Palette.Oak, 7);
        brush.Line("M-38,-142 V-114 M-18,-142 V-114 M2,-142 V-114 M22,-142 V-114 M42,-142 V-114", Palette.Oak.Times(.68f), 3);
        brush.Pole("M-50,-140 V-186 M50,-140 V-186", Palette.Oak, 5);
        // The roof follows its posts, since they reach up to -186, behind its lower edge.
        brush.Shape("M-74,-178 Q-30,-196 0,-236 Q30,-196 74,-178 Q0,-160 -74,-178 Z", Palette.Cloth, 12);
        brush.Pole("M0,-234 V-286", Palette.Wood, 3.6f);
        brush.Shape("M2,-284 Q16,-292 28,-282 Q38,-276 50,-282 L42,-268 L48,-254 Q36,-250 24,-256 Q12,-262 2,-256 Z", Palette.Gold, 4);
    }

    /// <summary>
    /// Legs lean inwards by 8 percent: a foot at -46 ends at -42.3.
    /// </summary>
    static void DrawLeg(Brush brush, float x, float y) => brush.Pole($"M{x},{y} L{x * .92f},-104", Palette.Oak, 8);

    static void DrawHay(Brush brush)
    {
        brush.Shadow(new(6, 6), 56, 34);
        DrawBale(brush, -24, 6);
        DrawBale(brush, 26, 8);
        // The upper bale is last because it rests on the other two. It reaches down to -19, and
        // their tops are at -33 and -31.
        DrawBale(brush, 0, -30);
    }

    /// <summary>A rolled-up bale with its round side towards the viewer.</summary>
    static void DrawBale(Brush brush, float x, float y)
    {
        using var bale = Shapes.Oval(x, y - 14, 26, 25);
        brush.Shape(bale, Straw, 7);
        // Both arcs take the long way round. The outer one makes three quarters of a turn, from
        // the left over the top to the bottom, and suggests rolled straw.
        brush.Line($"M{x - 13},{y - 14} A13,12 0 1 1 {x},{y - 2} M{x - 6},{y - 15} A6,6 0 1 1 {x + 2},{y - 9}", Straw.Times(.74f), 2.6f);
    }

    static void DrawDummy(Brush brush, SKColor shield)
    {
        brush.Shadow(new(3, 0), 22, 8);
        brush.Pole("M0,0 V-40 M-28,-46 H28", Palette.Wood, 5);
        brush.Shape("M-14,-56 Q-18,-36 -13,-18 Q0,-12 13,-18 Q18,-36 14,-56 Z", Straw, 5);
        brush.Line("M-15,-34 H15", Palette.Cloth, 5);
        using var head = Shapes.Oval(0, -68, 13, 14);
        brush.Shape(head, new(0xE6, 0xD0, 0xA0), 4);
        brush.Line("M-7,-72 l5,5 m0,-5 l-5,5 M3,-72 l5,5 m0,-5 l-5,5 M-4,-60 H5", Palette.Outline, 2);
        // The shield covers the end of the left arm at -28. The boss has the same centre and must
        // move with it.
        using var board = Shapes.Circle(-27, -42, 13);
        brush.Shape(board, shield, 3);
        using var boss = Shapes.Circle(-27, -42, 4);
        brush.Shape(boss, Palette.Steel, 1.5f);
    }

    static void DrawButt(Brush brush)
    {
        brush.Shadow(new(4, 0), 28, 9);
        brush.Pole("M-18,2 L-6,-56 M18,2 L6,-56", Palette.Wood, 4);
        using var board = Shapes.Circle(0, -42, 27);
        brush.Shape(board, Palette.White, 4);
        // Rings go from large to small, because each covers the middle of the one before.
        foreach (var (radius, colour) in (ReadOnlySpan<(float, SKColor)>)[(19, Palette.Cloth), (11, Palette.White), (5, Palette.Cloth)])
            brush.Oval(new(0, -42), radius, radius, colour);
        brush.Line("M4,-46 L24,-60", Palette.Outline, 3.4f);
        brush.Shape("M22,-62 L32,-66 L30,-56 Z", Tints.Yellow, 1);
    }

    static void DrawRack(Brush brush)
    {
        brush.Shadow(new(4, 0), 42, 10);
        foreach (var x in (ReadOnlySpan<int>)[-20, 0, 20])
        {
            brush.Pole($"M{x},-2 V-58", Palette.Leather, 3);
            brush.Shape($"M{x - 6},-56 L{x},-74 L{x + 6},-56 Z", Palette.Steel, 3);
        }
        // The frame comes after the weapons, so that its bar at -32 crosses their shafts and seems
        // to hold them.
        brush.Pole("M-34,2 V-44 M34,2 V-44 M-34,-32 H34", Palette.Oak, 5);
    }
}
