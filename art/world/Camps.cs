/*
 * Adds the tent, two barrel pictures, a crate and a flag to the atlas as standing things, with the
 * ground near y = 0 and negative y upwards. Add passes one callback for each; the barrel pictures
 * share DrawBarrel, and the tent calls DrawShield. Shapes are painted from back to front, shadow
 * first.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The mercenary camp and the things that lie around in it.</summary>
static class Camps
{
    static readonly SKColor Linen = new(0xF0, 0xDD, 0xB0);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("camp", 2.8f, DrawTent);
        atlas.AddStanding("barrel/0", 2.4f, brush => DrawBarrel(brush, Palette.Oak));
        atlas.AddStanding("barrel/1", 2.4f, brush =>
        {
            brush.Canvas.Translate(-13, -4);
            DrawBarrel(brush, Palette.Oak);
            // Moves add up: the second barrel stands at -13 + 27 = 14 and -4 + 7 = 3. It is nearer
            // to the viewer, so it is drawn last and overlaps the first.
            brush.Canvas.Translate(27, 7);
            DrawBarrel(brush, Palette.Oak.Times(.92f));
        });
        atlas.AddStanding("crate", 2.4f, brush =>
        {
            brush.Shadow(new(4, 0), 28, 9);
            // Top, side and front meet at shared corners such as 21,-36, so moving a corner of one
            // means moving it in the others.
            brush.Shape("M-21,-36 L-17,-44 H25 L21,-36 Z", Palette.Oak.Mixed(SKColors.White, .2f), 0);
            brush.Shape("M21,-36 L25,-44 V-5 L21,3 Z", Palette.Oak.Times(.66f), 0);
            brush.Shape("M-21,-36 H21 V3 H-21 Z", Palette.Oak, 0);
            brush.Line("M-15,-30 H15 V-3 H-15 Z M-15,-3 L15,-30", Palette.Oak.Times(.68f), 4);
        });
        atlas.AddStanding("flag", 2.4f, brush =>
        {
            brush.Shadow(new(2, 0), 10, 4);
            brush.Pole("M0,0 V-82", Palette.Wood, 4);
            brush.Shape("M2,-80 Q18,-88 32,-78 Q42,-74 50,-80 L44,-66 L50,-52 Q40,-48 30,-53 Q16,-60 2,-52 Z", Palette.Cloth, 5);
        });
    }

    public static void DrawTent(Brush brush)
    {
        brush.Shadow(new(7, 2), 76, 21);
        brush.Pole("M0,0 V-128", Palette.Wood, 4);
        brush.Shape("M2,-126 Q14,-132 24,-124 Q34,-118 44,-122 L36,-112 L42,-101 Q30,-97 20,-103 Q10,-107 2,-103 Z", Palette.Cloth, 4);
        // The linen hides the pole from the tent's peak at -98 downwards; only the piece above it,
        // with the flag, still shows.
        brush.Shape("M0,-98 Q-24,-44 -70,2 Q-38,14 0,14 Q38,14 70,2 Q24,-44 0,-98 Z", Linen, 10);
        brush.Shape("M0,-98 Q-26,-44 -70,2 Q-56,8 -43,10 Q-18,-40 0,-98 Z", Palette.Cloth, 5);
        brush.Shape("M0,-98 Q26,-44 70,2 Q56,8 43,10 Q18,-40 0,-98 Z", Palette.Cloth.Times(.82f), 7);
        brush.Shape("M0,-62 Q-7,-24 -21,13 Q0,16 21,13 Q7,-24 0,-62 Z", new(0x4A, 0x30, 0x2A), 0);
        brush.Shape("M0,-62 Q-7,-24 -21,13 L-12,14 Q-13,-14 0,-62 Z", Linen.Times(.86f), 0);
        brush.Shape("M-8,-97 Q0,-106 8,-97 Q5,-90 0,-90 Q-5,-90 -8,-97 Z", Palette.Gold, 2);
        DrawShield(brush, -47, 2);
        brush.Shape("M50,16 L72,-22 L76,-20 L55,18 Z", Palette.Wood, 2);
        brush.Shape("M66,-14 Q82,-13 86,-28 Q77,-32 73,-26 Z", Palette.Steel, 3);
    }

    static void DrawShield(Brush brush, float x, float y)
    {
        using var shield = Shapes.Oval(x, y, 15, 16);
        brush.Shape(shield, Tints.Blue, 4);
        // The cross runs 1 unit past the oval of 15 by 16 on every side, and Inside trims it to
        // the rim.
        brush.Inside(shield, () => brush.Line($"M{x},{y - 17} V{y + 17} M{x - 16},{y} H{x + 16}", Palette.White, 5));
        using var boss = Shapes.Circle(x, y, 4);
        brush.Shape(boss, Palette.Gold, 1.5f);
    }

    static void DrawBarrel(Brush brush, SKColor colour)
    {
        brush.Shadow(new(3, 0), 20, 7);
        brush.Shape("M-14,-38 Q-21,-19 -14,0 Q0,7 14,0 Q21,-19 14,-38 Z", colour, 6);
        brush.Line("M-6,-34 Q-9,-17 -6,2 M6,-34 Q9,-17 6,2", colour.Times(.72f), 1.8f);
        // Each hoop is a dark stroke under a narrower steel one, which leaves (6.5 - 3) / 2 = 1.75
        // dark units on both edges. The control point 7 below the ends lowers the middle by 3.5.
        foreach (var y in (ReadOnlySpan<float>)[-29, -7])
        {
            brush.Line($"M-16.5,{y} Q0,{y + 7} 16.5,{y}", Palette.Outline, 6.5f);
            brush.Line($"M-16.5,{y} Q0,{y + 7} 16.5,{y}", Palette.Steel, 3);
        }
        using var lid = Shapes.Oval(0, -38, 14, 5.5f);
        brush.Shape(lid, colour.Mixed(SKColors.White, .22f), 2);
    }
}
