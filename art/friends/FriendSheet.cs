/*
 * Draws five small pictures into the atlas, each centred near the origin of its bounds. Draw
 * registers them, and every painter works alone on the canvas it receives; DrawPair alone shares
 * its work, through two calls of DrawHead. Where a sign has an outline, the wide dark lines come
 * before the narrower light ones.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Pictures for friends, and for moving a player's progress from one machine to another.</summary>
static class FriendSheet
{
    public static void Draw(Atlas atlas)
    {
        atlas.AddFixed("icon/friends", new(-38, -38, 38, 38), DrawPair);
        atlas.AddFixed("mark/find", new(-24, -24, 24, 24), DrawGlass);
        atlas.AddFixed("mark/sync", new(-24, -24, 24, 24), DrawCircle);
        // Machine and cloud have equal bounds, so they can stand side by side at one size.
        atlas.AddFixed("icon/machine", new(-50, -42, 50, 46), DrawMachine);
        atlas.AddFixed("icon/cloud", new(-50, -42, 50, 46), DrawCloud);
    }

    /// <summary>Two vikings of different armies, side by side.</summary>
    static void DrawPair(SKCanvas canvas)
    {
        DrawHead(canvas, "red", new(-13, -5), .56f);
        // Drawn second and larger, so the blue head overlaps the red one and seems nearer.
        DrawHead(canvas, "blue", new(11, 4), .68f);
    }

    static void DrawHead(SKCanvas canvas, string army, SKPoint place, float scale)
    {
        // Save and Restore keep this head's shift and clip from acting on the next one.
        canvas.Save();
        canvas.Translate(place);
        // The clip grows with the scale: at .68 the two circles have radii of about 24.8 and 26.6.
        // It cuts the bust to a rounded head shape.
        using var head = Shapes.Cloud([(0, 4, 27 * scale / .74f), (0, -10, 29 * scale / .74f)]);
        canvas.ClipPath(head, antialias: true);
        Portraits.DrawBust(canvas, scale, height: 66 * scale, Faces.Soldier(army, Mood.Happy));
        canvas.Restore();
    }

    static void DrawGlass(SKCanvas canvas)
    {
        const string handle = "M5,5 L14,14";
        using var brush = new Brush(canvas, 3);
        using var glass = Shapes.Circle(-3.5f, -3.5f, 10.5f);
        // Both dark lines precede both white ones; finishing the handle first would let the
        // glass's outline cut across it.
        brush.Line(handle, Palette.Outline, 14);
        brush.Line(glass, Palette.Outline, 12);
        brush.Line(handle, Palette.White, 7);
        brush.Line(glass, Palette.White, 5.5f);
    }

    /// <summary>Two arrows that chase each other.</summary>
    static void DrawCircle(SKCanvas canvas)
    {
        // The second arrow is the first with every sign reversed, a half turn around the origin;
        // edit them as a pair. The strings can be joined because the second begins with its own M.
        const string ways = "M-11,-4 A12,12 0 0 1 9,-8 M11,4 A12,12 0 0 1 -9,8", heads = "M3,-8 H11 V-16 M-3,8 H-11 V16";
        using var brush = new Brush(canvas, 3);
        brush.Line(ways + heads, Palette.Outline, 12);
        brush.Line(ways + heads, Palette.White, 5.5f);
    }

    static void DrawMachine(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 4);
        brush.Shape("M-42,30 H42 L46,40 H-46 Z", new(0x9A, 0x8C, 0x86), 4);
        // Its lower edge at 30 meets the top of the base, which is painted first.
        brush.Shape("M-34,-34 H34 Q38,-34 38,-30 V30 H-38 V-30 Q-38,-34 -34,-34 Z", new(0x6E, 0x5C, 0x58), 4);
        using var screen = Shapes.RoundBox(new(-30, -26, 30, 22), 3);
        brush.Fill(screen, Tints.Blue);
        brush.Fill("M-30,8 Q-12,-8 4,6 T30,2 V22 H-30 Z", Palette.Grass);
    }

    static void DrawCloud(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 4);
        // Four overlapping circles, given as x, y and radius, merge into one outline, and the
        // arrow is laid over it.
        using var cloud = Shapes.Cloud([(-24, 14, 20), (0, -4, 27), (26, 12, 21), (2, 20, 16)]);
        brush.Shape(cloud, Palette.White, 6);
        brush.Line("M0,24 V2 M-10,10 L0,0 L10,10", Tints.Blue, 8);
    }
}
