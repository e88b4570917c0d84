/*
 * Adds a ship to the atlas, with the colours of sail and dragon left to the caller. The short Add
 * supplies the name and colours of one ship to the longer one, whose callback runs Draw. Draw
 * paints from back to front and leaves the sail to DrawSail.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A ship under sail, heading right.</summary>
static class Longship
{
    static readonly SKColor Hull = new(0xA8, 0x6C, 0x3C), Dragon = new(0x4F, 0xA0, 0x6A);

    public static void Add(Atlas atlas) => Add(atlas, "longship", Tints.Red, Dragon);

    /// <summary>
    /// The stripes' colour also serves for the pennant on the mast, while the dragon's colours only
    /// the neck and head. Hull, shields and eye are the same for every ship.
    /// </summary>
    public static void Add(Atlas atlas, string name, SKColor stripes, SKColor dragon) =>
        atlas.Add(name, new(-280, -340, 280, 60), outline: 3.4f, brush => Draw(brush, stripes, dragon));

    static void Draw(Brush brush, SKColor stripes, SKColor dragon)
    {
        using var wake = Shapes.Oval(4, 2, 138, 20);
        brush.Fill(wake, SKColors.White.WithAlpha(120));
        brush.Pole("M0,-40 V-214", Palette.Wood, 7);
        brush.Shape("M2,-212 Q14,-220 26,-212 L40,-208 L26,-200 Q14,-196 2,-200 Z", stripes, 3);
        DrawSail(brush, stripes);
        brush.Shape("M-104,-44 Q-118,-72 -140,-82 Q-152,-96 -138,-104 Q-124,-100 -128,-88 Q-106,-78 -88,-42 Z", Hull, 5);
        brush.Shape("M92,-44 Q112,-72 116,-104 Q112,-130 134,-134 Q150,-134 166,-118 L162,-108 H142 Q138,-70 112,-34 Z", dragon, 5);
        brush.Oval(new(139, -122), 4, 4, Palette.Gold);
        brush.Oval(new(140, -122), 1.8f, 2.2f, Palette.Outline);
        brush.Shape("M126,-132 L112,-146 L116,-126 Z", Palette.Horn, 2);
        brush.Shape("M-122,-50 Q0,-22 124,-50 Q116,-12 86,2 Q0,16 -86,2 Q-116,-12 -122,-50 Z", Hull, 10);
        brush.Line("M-114,-30 Q0,-4 114,-30 M-100,-12 Q0,10 100,-12", Hull.Times(.7f), 3);
        for (var i = 0; i < 6; i++)
        {
            var x = -80 + i * 32;
            // Raises the outer shields along the hull's curve: 80 * 80 * .0012 = 7.7 units at both
            // ends, but only 0.3 next to the middle.
            var y = -37 - x * x * .0012f;
            using var shield = Shapes.Circle(x, y, 12.5f);
            brush.Shape(shield, i % 2 == 0 ? Tints.Yellow : Tints.Blue, 3);
            using var boss = Shapes.Circle(x, y, 3.5f);
            brush.Shape(boss, Palette.Steel, 1);
        }
    }

    static void DrawSail(Brush brush, SKColor stripes)
    {
        using var sail = SKPath.ParseSvgPathData("M-72,-190 Q0,-200 72,-190 Q92,-132 70,-78 Q0,-60 -70,-78 Q-52,-132 -72,-190 Z");
        brush.Shape(sail, Palette.White, 9);
        brush.Inside(sail, () =>
        {
            // Stripes 17 wide and 36 apart leave white bands of 19. They overshoot the sail at top
            // and bottom, so they need the trimming by Inside.
            foreach (var x in (ReadOnlySpan<int>)[-54, -18, 18, 54])
                brush.Line($"M{x},-202 Q{x + 16},-132 {x},-56", stripes, 17);
        });
        brush.Pole("M-78,-191 Q0,-202 78,-191", Palette.Wood, 5);
    }
}
