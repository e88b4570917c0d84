/*
 * Paints the plants, trees and landmarks of the enchanted island. IslandThings.Draw sets the
 * atlas's room and then calls Add, which hands over each picture as a name, an outline width and a
 * callback that paints on a Brush. Callbacks work from back to front, so the order of their calls
 * decides what hides what. Coordinates are pixels around the pivot, with y growing downwards, so
 * anything above the ground has a negative y. The mushrooms share DrawCap, and the classes's
 * colours are the only state, which is read-only.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Giant mushrooms, trees in colours that no other forest has, and the remains of what somebody built there long ago.</summary>
static class EnchantedThings
{
    public static readonly SKColor Bark = new(0x7C, 0x5C, 0x74), Turquoise = new(0x4F, 0xB8, 0xA8), Lilac = new(0xA8, 0x84, 0xD0),
        Marble = new(0xD2, 0xD0, 0xDC), Ivy = new(0x5E, 0xA8, 0x62);

    static readonly SKColor Rose = new(0xE0, 0x8C, 0xB4), Stem = new(0xF2, 0xE6, 0xD4), Cap = new(0xD8, 0x4C, 0x58),
        Violet = new(0x8A, 0x62, 0xC8), Glow = new(0xB8, 0xFF, 0xE8), Water = new(0x3E, 0xA4, 0xBC);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("tree/magic/0", 2.8f, brush =>
            DrawTree(brush, 116, Turquoise, [(-21, -54, 22), (21, -54, 23), (0, -48, 20), (-11, -80, 24), (14, -78, 23)]));
        atlas.AddStanding("tree/magic/1", 2.8f, brush =>
            DrawTree(brush, 128, Lilac, [(-24, -60, 23), (24, -58, 23), (0, -52, 22), (-12, -88, 24), (16, -86, 23), (1, -102, 18)]));
        atlas.AddStanding("tree/magic/2", 2.8f, brush =>
            DrawTree(brush, 100, Rose, [(-17, -50, 19), (18, -50, 20), (0, -46, 18), (1, -72, 23)]));
        atlas.AddStanding("tree/mushroom/0", 2.8f, brush => DrawMushroom(brush, 44, 104, Cap, SKColors.White));
        atlas.AddStanding("tree/mushroom/1", 2.8f, brush => DrawMushroom(brush, 36, 84, Violet, Glow));
        atlas.AddStanding("tree/mushroom/2", 2.8f, brush => DrawMushroom(brush, 40, 122, Turquoise, Glow));
        atlas.AddStanding("glow/0", outline: 0, DrawBellflower);
        atlas.AddStanding("glow/1", outline: 0, DrawCrystals);
        atlas.AddStanding("glow/2", outline: 0, DrawSmallMushrooms);
        atlas.AddLandmark("great-tree", 3.6f, DrawGreatTree);
        atlas.AddLandmark("ruin", 3, DrawRuin);
        // The radius also seeds the random stone sizes and sets the number of stones, (int)(112 /
        // 5.2) = 21, so another radius gives another ring. The water reaches 101 by about 73
        // pixels, and the lilies have to fit in there.
        atlas.AddLandmark("pond", 3, brush => IslandThings.DrawPool(brush, 112, Marble.Times(.8f), Water, DrawLilies));
        atlas.AddLandmark("mushroom", 3.2f, DrawGiantMushroom);
    }

    /// <summary>
    /// Height sizes only the shadow: 116 gives about 37 by 14 pixels. The trunk is fixed and the
    /// clouds bring their own coordinates, so a taller tree needs higher clouds too. In the first
    /// tree the highest cloud ends at -80 - 24 = -104.
    /// </summary>
    static void DrawTree(Brush brush, float height, SKColor colour, (float X, float Y, float Radius)[] clouds)
    {
        brush.Shadow(new(5, 0), height * .32f, height * .12f);
        // The trunk ends flat at -50, so a cloud near the middle, such as (0, -48, 20), has to
        // cover that edge.
        brush.Shape("M-6,-50 Q-10,-30 -4,-18 Q-6,-4 -15,2 Q0,8 14,2 Q4,-6 6,-20 Q12,-32 7,-50 Z", Bark, 5);
        Trees.DrawCrown(brush, colour, clouds);
        // The offset grows with the radius, which keeps the light within its cloud: (-21, -54, 22)
        // puts it at (-15.5, -49.6).
        foreach (var (x, y, radius) in clouds)
            brush.Oval(new(x + radius * .25f, y + radius * .2f), 2.6f, 2.6f, Glow);
    }

    static void DrawMushroom(Brush brush, float halfWidth, float height, SKColor cap, SKColor dots)
    {
        // The dome rises .9 of the half width above the rim, so this rim makes the mushroom about
        // as tall as asked. For 44 and 104 the rim is at -66.2 and the top at -105.8.
        var rim = -height + halfWidth * .86f;
        brush.Shadow(new(4, 0), halfWidth * .8f, halfWidth * .28f);
        brush.Shape($"M-9,{rim} Q-7,-24 -14,1 Q0,8 14,1 Q7,-24 9,{rim} Z", Stem, 6);
        DrawCap(brush, 0, rim, halfWidth, cap, dots);
    }

    /// <summary>The cap of a mushroom, from its gills up.</summary>
    static void DrawCap(Brush brush, float x, float y, float halfWidth, SKColor colour, SKColor dots)
    {
        var w = halfWidth;
        // The gills must come before the dome, which covers their upper part. Its lower edge
        // arches up by about .14 of the half width, so the rest of them shows beneath it.
        using var gills = Shapes.Oval(x, y, w * .86f, w * .26f);
        brush.Shape(gills, Stem.Times(.86f), 0);
        using var dome = SKPath.ParseSvgPathData($"""
            M{x - w},{y} Q{x - w * 1.02f},{y - w * .86f} {x},{y - w * .9f} Q{x + w * 1.02f},{y - w * .86f} {x + w},{y}
            Q{x + w * .5f},{y - w * .16f} {x},{y - w * .14f} Q{x - w * .5f},{y - w * .16f} {x - w},{y} Z
            """);
        brush.Shape(dome, colour, w * .24f);
        brush.Inside(dome, () =>
        {
            // Place and size are fractions of the half width, so the dots grow with the cap. At 44
            // the first one lies 22 left of the middle and 17.6 above the rim. The cast is there
            // because a collection expression has no type of its own.
            foreach (var (dx, dy, size) in (ReadOnlySpan<(float, float, float)>)
                [(-.5f, -.4f, .15f), (-.06f, -.62f, .19f), (.42f, -.46f, .14f), (.08f, -.28f, .1f), (-.84f, -.14f, .09f), (.8f, -.2f, .1f)])
                brush.Oval(new(x + dx * w, y + dy * w), size * w, size * w * .78f, dots);
        });
    }

    static void DrawGiantMushroom(Brush brush)
    {
        brush.Shadow(new(8, 6), 62, 34);
        brush.Shape("M-21,-96 Q-16,-30 -40,8 Q-30,30 0,30 Q30,30 40,8 Q16,-30 21,-96 Z", Stem, 12);
        brush.Shape("M-26,-58 Q0,-42 26,-58 Q24,-44 30,-36 Q0,-22 -30,-36 Q-24,-44 -26,-58 Z", Stem.Mixed(SKColors.White, .3f), 5);
        // The gills span -117 to -67. That hides the stem's flat top at -96 and stays clear of the
        // ring, which begins at -58.
        DrawCap(brush, 0, -92, 96, Cap, SKColors.White);
        DrawSprout(brush, -40, 20, 18, 34, Violet);
        DrawSprout(brush, 38, 24, 14, 26, Violet);
    }

    /// <summary>
    /// The top ends at half the height plus .9 of the half width above y. A sprout of 18 by 34
    /// standing at 20 has its rim at 3 and its top at -13.2, so it's 33.2 tall. Heights far from
    /// 1.8 times the half width wouldn't be met.
    /// </summary>
    static void DrawSprout(Brush brush, float x, float y, float halfWidth, float height, SKColor colour)
    {
        var (foot, rim) = (halfWidth * .34f, y - height * .5f);
        brush.Shape($"M{x - foot * .7f},{rim} L{x - foot},{y} Q{x},{y + 3} {x + foot},{y} L{x + foot * .7f},{rim} Z", Stem, 3);
        DrawCap(brush, x, rim, halfWidth, colour, Glow);
    }

    static void DrawGreatTree(Brush brush)
    {
        brush.Shadow(new(14, 8), 176, 100);
        // The crown's far side lies behind the trunk.
        using (var back = Shapes.Cloud([(-96, -176, 52), (96, -178, 52), (-40, -240, 58), (48, -240, 58), (0, -170, 60)]))
            brush.Shape(back, Turquoise.Times(.8f), 0);
        // Trunk and roots are one outline. Its flat top at -190 relies on the crown, painted
        // later, to hide it.
        brush.Shape("""
            M-46,-190 Q-58,-110 -64,-62 Q-86,-28 -146,-4 Q-154,10 -136,14 Q-104,8 -84,10 Q-112,34 -110,52 Q-94,58 -76,40 Q-58,26 -44,34
            Q-46,66 -26,86 Q-10,88 -6,66 Q2,40 22,36 Q40,46 52,76 Q72,84 74,64 Q66,40 70,24 Q98,26 124,44 Q144,42 136,22
            Q112,2 88,-14 Q66,-40 60,-70 Q52,-120 50,-190 Z
            """, Bark, 20);
        brush.Line("M-34,-170 Q-40,-90 -50,-40 M-4,-60 Q-8,-10 -18,30 M34,-160 Q36,-100 46,-50 M56,-20 Q78,2 100,12", Bark.Times(.72f), 5);
        // The dark frame goes first; the lit opening on top is 8 pixels narrower on either side.
        // Both are centred on x = 2 and have to move together.
        brush.Shape("M-22,14 V-30 Q-22,-58 2,-58 Q26,-58 26,-30 V14 Q2,22 -22,14 Z", new(0x4A, 0x30, 0x44), 0);
        brush.Shape("M-14,12 V-28 Q-14,-48 2,-48 Q18,-48 18,-28 V12 Q2,17 -14,12 Z", new(0xFF, 0xD9, 0x7A), 0);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-28, -84), (32, -92)])
        {
            using var window = Shapes.Oval(x, y, 9, 12);
            brush.Shape(window, new(0xFF, 0xD9, 0x7A), 0);
        }
        (float X, float Y, float Radius)[] clouds =
        [
            (-118, -168, 44), (118, -170, 44), (-74, -150, 40), (74, -150, 42), (-20, -158, 36), (28, -152, 34),
            (-84, -222, 50), (88, -222, 50), (-42, -196, 44), (46, -194, 44), (0, -212, 54), (-34, -270, 50), (42, -268, 48),
        ];
        // The same array shapes the crown and places the highlights below, so a cloud that moves
        // takes its highlight along.
        using var crown = Shapes.Cloud(clouds);
        brush.Shape(crown, Turquoise, 24);
        brush.Inside(crown, () =>
        {
            foreach (var (x, y, radius) in clouds)
                brush.Oval(new(x - radius * .28f, y - radius * .36f), radius * .5f, radius * .36f, Turquoise.Mixed(SKColors.White, .24f));
            // These lights have coordinates of their own and don't follow the clouds. Check them
            // against the crown when its shape changes.
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
                [(-104, -150), (-60, -190), (-20, -142), (16, -230), (60, -160), (98, -200), (-30, -286), (124, -150), (52, -286)])
            {
                // The translucent halo comes first, so that it doesn't tint the bright core.
                brush.Oval(new(x, y), 11, 11, Glow.WithAlpha(90));
                brush.Oval(new(x, y), 6, 6, new(0xF4, 0xFF, 0xE0));
            }
        });
        // Lanterns are painted after the crown and outside the Inside call, because they hang
        // below its edge.
        foreach (var (x, y, length) in (ReadOnlySpan<(float, float, float)>)[(-92, -112, 22), (88, -108, 30)])
            DrawLantern(brush, x, y, length);
    }

    static void DrawLantern(Brush brush, float x, float y, float length)
    {
        brush.Line($"M{x},{y} v{length}", Palette.Outline, 3);
        brush.Oval(new(x, y + length + 9), 22, 22, Palette.Gold.WithAlpha(70));
        // The centre is 9 below the wire's end but the lantern reaches 11 up, so the two overlap
        // by 2 pixels and no gap shows.
        using var lantern = Shapes.Oval(x, y + length + 9, 9, 11);
        brush.Shape(lantern, new(0xFF, 0xE0, 0x8A), 3);
    }

    /// <summary>A round temple; the farther columns come first.</summary>
    static void DrawRuin(Brush brush)
    {
        brush.Shadow(new(8, 8), 104, 74);
        DrawFloor(brush, 94, 66, 8, 10);
        // The upper step is smaller by 16 at the sides, which leaves a tread of the lower one
        // visible around it.
        DrawFloor(brush, 78, 54, -4, 8);
        DrawColumn(brush, -26, -44, 92);
        DrawColumn(brush, 28, -44, 92);
        // The beam has to follow the two rear columns: their broken tops lie between -138 and
        // -130, and it covers -146 to -128. The shorter columns in front come after it.
        brush.Shape("M-44,-146 H46 L50,-128 H-48 Z", Marble, 5);
        brush.Shape("M-36,-146 L2,-166 L38,-146 Z", Marble.Times(.92f), 5);
        DrawColumn(brush, -64, -16, 56);
        DrawColumn(brush, 66, -18, 78);
        DrawColumn(brush, -42, 22, 26);
        DrawColumn(brush, 46, 22, 44);
        brush.Shape("M-8,30 L4,18 L30,26 L26,40 L2,42 Z", Marble.Times(.94f), 4);
        // The ivy has fixed coordinates on the left column's foot, the right column and the beam.
        // It doesn't move with them.
        brush.Fill("""
            M-82,2 Q-76,-24 -64,-22 Q-56,-12 -62,0 Q-54,8 -66,14 Z M56,-62 Q66,-72 74,-60 Q80,-44 72,-30 Q64,-40 66,-50 Z
            M-10,-146 Q2,-156 14,-146 Q20,-132 12,-122 Q4,-134 -4,-132 Z
            """, Ivy);
    }

    static void DrawFloor(Brush brush, float radiusX, float radiusY, float y, float height)
    {
        // With the sweep flag at 0 the arc runs through the bottom, towards the viewer. For 94,
        // 66, 8 and 10 the wall reaches down to 74 and the top ellipse to 64, so 10 pixels of wall
        // remain visible.
        brush.Shape($"M{-radiusX},{y - height} V{y} A{radiusX},{radiusY} 0 0 0 {radiusX},{y} V{y - height} Z", Marble.Times(.76f), 0);
        using var top = Shapes.Oval(0, y - height, radiusX, radiusY);
        brush.Shape(top, Marble.Times(.92f), 0);
    }

    /// <summary>A column that may have lost its upper part.</summary>
    public static void DrawColumn(Brush brush, float x, float y, float height)
    {
        brush.Shape($"M{x - 13},{y + 2} V{y - 8} H{x + 13} V{y + 2} Q{x},{y + 8} {x - 13},{y + 2} Z", Marble, 0);
        brush.Shape($"""
            M{x - 9},{y - 6} V{y - height + 5} L{x - 4},{y - height} L{x + 2},{y - height + 6} L{x + 9},{y - height - 2} V{y - 6}
            Q{x},{y - 2} {x - 9},{y - 6} Z
            """, Marble, 5);
        // The grooves stop below the deepest notch of the broken top, at 6. They need a height
        // above 18, or they would run downwards; the ruin's shortest column, 26, leaves them 10
        // and 8 pixels.
        brush.Line($"M{x - 3},{y - 8} V{y - height + 8} M{x + 3},{y - 8} V{y - height + 10}", Marble.Times(.74f), 1.8f);
    }

    static void DrawLilies(Brush brush)
    {
        brush.Oval(new(-8, 8), 76, 50, Water.Mixed(SKColors.White, .14f));
        brush.Line("M-50,-30 Q-40,-36 -28,-31 M24,44 Q36,38 48,43 M50,-10 Q58,-14 66,-10", SKColors.White.WithAlpha(170), 3);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)
            [(-46, 6, 18), (-22, 28, 13), (34, -28, 16), (52, 20, 14), (-14, -36, 12)])
            DrawLily(brush, x, y, size);
        // Each blossom's lowest point lies 2 to the side of a leaf's centre and 4 above it: (-48,
        // 2) belongs to the leaf at (-46, 6). Move them in pairs, and keep the leaves first.
        DrawBlossom(brush, -48, 2);
        DrawBlossom(brush, 36, -32);
    }

    /// <summary>
    /// The large-arc flag sends the edge the long way round and leaves a notch at the upper right.
    /// At (-46, 6) with size 18 it runs from (-28, .6) to (-33.4, -3).
    /// </summary>
    public static void DrawLily(Brush brush, float x, float y, float size) =>
        brush.Shape($"M{x},{y} L{x + size},{y - size * .3f} A{size},{size * .7f} 0 1 1 {x + size * .7f},{y - size * .5f} Z", Ivy, 3);

    public static void DrawBlossom(Brush brush, float x, float y)
    {
        brush.Shape($"""
            M{x},{y} Q{x - 15},{y - 2} {x - 13},{y - 12} Q{x - 7},{y - 9} {x - 5},{y - 16} L{x},{y - 20} L{x + 5},{y - 16}
            Q{x + 7},{y - 9} {x + 13},{y - 12} Q{x + 15},{y - 2} {x},{y} Z
            """, Rose, 3);
        brush.Oval(new(x, y - 7), 3.5f, 3, Palette.Gold);
    }

    static void DrawBellflower(Brush brush)
    {
        brush.Oval(new(2, -17), 17, 15, new SKColor(0x7C, 0xE8, 0xFF).WithAlpha(60));
        brush.Pole("M0,0 Q-2,-18 -10,-24 M0,0 Q2,-22 10,-28", Ivy, 2);
        // The bells come after the stems and cover their tips: the left stem ends at (-10, -24),
        // within the bell that begins at -26.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-11, -22), (11, -26)])
            brush.Shape($"M{x - 2},{y - 4} h4 q3,4 4,12 l-6,-2 l-6,2 q1,-8 4,-12 Z", new(0x7C, 0xDC, 0xFA), 2);
    }

    static void DrawCrystals(Brush brush)
    {
        brush.Oval(new(0, -10), 21, 15, Lilac.Mixed(SKColors.White, .4f).WithAlpha(70));
        brush.Shape("M-11,0 L-15,-12 L-10,-18 L-4,-10 L-3,0 Z", Lilac.Mixed(SKColors.White, .2f), 3);
        brush.Shape("M4,1 L5,-10 L12,-15 L15,-8 L12,1 Z", Lilac, 3);
        // The tallest crystal is last because it overlaps the feet of the other two.
        brush.Shape("M-6,2 L-7,-18 L0,-28 L7,-18 L6,2 Z", Lilac.Mixed(SKColors.White, .36f), 4);
    }

    static void DrawSmallMushrooms(Brush brush)
    {
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(6, -1, 11), (-8, 1, 8)])
            DrawSprout(brush, x, y, size, 2 * size, Turquoise);
    }
}
