/*
 * Registers the potions listed in a table, a bubble, and the faces and glow of cards. DrawPotion
 * builds each potion in layers: cork, glass, contents, collar and finally the sign of its effect.
 * The three bottles share one neck position, so cork and collar have fixed coordinates. Each row
 * of the table is enough for a picture, as long as its icon is Eye, Magnet or a name that
 * IconSheet can draw.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Potions by their effect, the bubbles around an army that has drunk one, and the light on cards.</summary>
static class PotionSheet
{
    /// <summary>
    /// All necks start at -28 and are 18 to 20 wide, which the collar from -13 to 13 covers; a new
    /// bottle has to keep to this. The round one is a large arc of radius 29 that ends at about 43.
    /// </summary>
    const string Round = "M-9,-28 H9 V-14 A29,29 0 1 1 -9,-14 Z", Cone = "M-9,-28 H9 V-16 L31,28 Q34,39 22,39 H-22 Q-34,39 -31,28 L-9,-16 Z",
        Jar = "M-10,-28 H10 V-19 Q28,-17 28,-4 V28 Q28,39 17,39 H-17 Q-28,39 -28,28 V-4 Q-28,-17 -10,-19 Z";

    /// <summary>These two signs are drawn here; the others are icons.</summary>
    const string Eye = "", Magnet = "magnet";

    /// <summary>Each potion with its bottle, the colour of its contents, and the icon that shows what it does.</summary>
    static readonly (string Name, string Bottle, SKColor Colour, string Icon)[] Potions =
    [
        ("attack", Round, new(0xE5, 0x46, 0x3C), "battle-axe"),
        ("defense", Jar, new(0x3F, 0x95, 0xDC), "viking-shield"),
        ("speed", Cone, new(0xF0, 0xB3, 0x1E), "sprint"),
        ("range-attack", Cone, new(0x5F, 0xB8, 0x42), "high-shot"),
        ("cool-down", Jar, new(0x9C, 0x5C, 0xD4), "hourglass"),
        ("xp", Round, new(0x4A, 0xBE, 0xEA), "upgrade"),
        ("gold", Jar, new(0xF0, 0x9A, 0x1A), "two-coins"),
        ("scan", Round, new(0x1F, 0xB4, 0xA6), Eye),
        ("all-upgrades", Cone, new(0xEE, 0x5C, 0xAC), "thor-hammer"),
        ("bomb", Round, new(0x5C, 0x64, 0x78), "unlit-bomb"),
        ("magnet", Jar, new(0x3C, 0x5E, 0x9E), Magnet),
        ("star", Cone, new(0xFF, 0x8A, 0x2A), "round-star"),
    ];

    static readonly SKRectI Bounds = new(-48, -48, 48, 48);
    static readonly SKColor Teal = new(0x2F, 0x9E, 0x97), Glow = new(0xFF, 0xDF, 0x5A), Glass = new(0xD6, 0xEE, 0xF4);

    public static void Draw(Atlas atlas)
    {
        foreach (var potion in Potions)
            atlas.AddWhole($"potion/{potion.Name}", Bounds, canvas => DrawPotion(canvas, potion.Bottle, potion.Colour, potion.Icon));
        atlas.AddWhole("effect/bubble", new(-16, -16, 16, 16), DrawBubble);
        Cards.AddFace(atlas, "teal", Teal);
        atlas.AddStretched("card/white", new(60, 60), new(24, 24, 24, 24), (canvas, area) => Box.Fill(canvas, area, 18, SKColors.White));
        // The corners of the glow end 30 from its edge, 12 of inset and 18 of radius, and so fit
        // within the 40 given here.
        atlas.AddStretched("card/glow", new(90, 90), new(40, 40, 40, 40), DrawGlow);
    }

    static void DrawPotion(SKCanvas canvas, string bottle, SKColor colour, string icon)
    {
        using var brush = new Brush(canvas, 3);
        using var glass = SKPath.ParseSvgPathData(bottle);
        brush.Shape("M-7,-43 H7 L9,-27 H-9 Z", Palette.Oak, 2);
        brush.Shape(glass, Glass, 0);
        // The contents are drawn far wider than the bottle and trimmed to its glass, so one wave
        // serves all three shapes.
        brush.Inside(glass, () =>
        {
            brush.Fill("M-40,-7 Q-20,-13 0,-7 T40,-7 V50 H-40 Z", colour);
            brush.Fill("M8,50 Q36,38 30,-10 L50,-10 V50 Z", colour.Shaded());
            // Repeats the upper edge of the contents as a light line. T mirrors the curve's
            // control point, so the wave rises to -10 on the left and sinks to -4 on the right.
            brush.Line("M-40,-7 Q-20,-13 0,-7 T40,-7", colour.Mixed(SKColors.White, .5f), 3);
            brush.Line("M-21,2 Q-25,14 -19,25", SKColors.White.WithAlpha(170), 5);
        });
        brush.Shape("M-13,-31 H13 V-24 H-13 Z", Glass.Times(.92f), 1.5f);
        // Moves the origin from the middle of the picture into the belly of the bottle; all three
        // kinds of sign are drawn around it.
        canvas.Translate(0, 15);
        if (icon == Eye)
            DrawEye(brush);
        else if (icon == Magnet)
            Marks.Magnet(canvas);
        else
        {
            // Only signs from IconSheet are shrunk; the eye and the magnet are drawn without this
            // scale.
            canvas.Scale(.66f);
            IconSheet.DrawSign(canvas, icon);
        }
    }

    static void DrawEye(Brush brush)
    {
        brush.Shape("M-19,0 Q0,-19 19,0 Q0,19 -19,0 Z", Palette.White, 0);
        brush.Oval(default, 7.5f, 7.5f, Palette.Outline);
        brush.Oval(new(-2.5f, -2.5f), 2.2f, 2.2f, SKColors.White);
    }

    /// <summary>White, because each potion gives it its own colour.</summary>
    static void DrawBubble(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 0);
        brush.Oval(default, 13, 13, SKColors.White.WithAlpha(150));
        using var rim = Shapes.Circle(0, 0, 12);
        brush.Line(rim, SKColors.White, 3);
        brush.Oval(new(-4, -4), 3, 3, SKColors.White);
    }

    /// <summary>A bright rim that fades outwards; the card lies 12 pixels inside it.</summary>
    static void DrawGlow(SKCanvas canvas, SKRect area)
    {
        const int width = 12;
        using var brush = new Brush(canvas, 0);
        for (var ring = 0; ring < width; ring++)
        {
            using var path = Shapes.RoundBox(SKRect.Inflate(area, -ring - 1, -ring - 1), 30 - ring);
            // Opacity grows inwards from 10 to 164 in steps of 14. With a width above 18 the sum
            // would pass 255 and the cast to byte would wrap around to a faint ring.
            brush.Line(path, Glow.WithAlpha((byte)(10 + 14 * ring)), 2);
        }
        // Continues the rings, whose radius shrinks by one per step, at inset 12 with radius 18,
        // the same radius as "card/white".
        using var rim = Shapes.RoundBox(SKRect.Inflate(area, -width, -width), 18);
        brush.Line(rim, Glow, 6);
    }
}
