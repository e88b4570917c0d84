/*
 * Paints sea rocks, darker reef rocks and a jetty. Add registers them, with the rocks described by
 * plain lists of place, half width and height. DrawRocks and Dark are public because other coastal
 * pictures build on them, such as the beacon and the wreck, so a change here shows there too.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Things that stand in shallow water and show where the land ends.</summary>
static class ShoreThings
{
    public static readonly SKColor Dark = new(0x72, 0x78, 0x88);

    static readonly SKColor Light = new(0xB0, 0xB8, 0xC2), Planks = new(0xB4, 0x80, 0x4C);

    public static void Add(Atlas atlas)
    {
        atlas.AddStanding("rock/sea/0", 2.6f, brush => DrawRocks(brush, Light, [(-18, -2, 24, 40), (16, 4, 18, 24)]));
        atlas.AddStanding("rock/sea/1", 2.6f, brush => DrawRocks(brush, Light, [(10, -2, 20, 28), (-16, 4, 14, 16)]));
        atlas.AddStanding("rock/reef/0", 2.6f, brush => DrawRocks(brush, Dark, [(-14, -4, 17, 66), (16, 0, 20, 40), (-2, 8, 12, 20)]));
        atlas.AddStanding("rock/reef/1", 2.6f, brush => DrawRocks(brush, Dark, [(12, -4, 18, 50), (-16, 3, 20, 28)]));
        atlas.AddLandmark("jetty", 2.8f, DrawJetty);
    }

    /// <summary>Rocks with foam around their feet, the farthest first: place, half width and height.</summary>
    public static void DrawRocks(Brush brush, SKColor colour, (float X, float Y, float Half, float Height)[] rocks)
    {
        // All foam goes down before the first rock. Neither loop sorts, so the caller's order
        // decides which rock is in front.
        foreach (var (x, y, half, _) in rocks)
            brush.Foam(x, y + 2, half, half * .42f);
        foreach (var (x, y, half, height) in rocks)
        {
            // The peak is left of the middle and the right shoulder reaches .84 of the height. A
            // rock of (-18,-2,24,40) stands from x = -42 to 6, with its peak at (-25.2,-42). The
            // lit face below reuses three of these corners and must move with them.
            brush.Shape($"""
                M{x - half},{y + 1} L{x - half * .86f},{y - height * .55f} L{x - half * .3f},{y - height}
                L{x + half * .4f},{y - height * .84f} L{x + half},{y + 1} Q{x},{y + 9} {x - half},{y + 1} Z
                """, colour, half * .34f);
            brush.Fill($"""
                M{x - half * .86f},{y - height * .55f} L{x - half * .3f},{y - height} L{x + half * .4f},{y - height * .84f}
                L{x - half * .1f},{y - height * .5f} Z
                """, colour.Mixed(SKColors.White, .3f));
        }
    }

    /// <summary>The jetty leads from the beach, at its upper end, down the picture.</summary>
    static void DrawJetty(Brush brush)
    {
        brush.Shadow(new(10, 78), 48, 92);
        // The piles come before the deck, which hides their inner edges: they begin at 30 from the
        // middle, and the deck reaches 34.
        foreach (var y in (ReadOnlySpan<int>)[24, 78, 132])
            foreach (var x in (ReadOnlySpan<int>)[-36, 36])
                brush.Shape($"M{x - 6},{y - 20} V{y + 26} Q{x},{y + 31} {x + 6},{y + 26} V{y - 20} Z", Planks.Times(.72f), 3);
        brush.Shape("M-34,-12 H34 V146 H-34 Z", Planks, 0);
        for (var y = 3; y < 146; y += 16)
            brush.Line($"M-33,{y} H33", Planks.Times(.66f), 3);
        brush.Shape("M-34,146 H34 V155 H-34 Z", Planks.Times(.7f), 0);
        // The posts at the lower end are drawn last, to rise in front of the deck.
        foreach (var x in (ReadOnlySpan<int>)[-36, 36])
            brush.Shape($"M{x - 6},112 V142 Q{x},147 {x + 6},142 V112 Q{x},107 {x - 6},112 Z", Planks.Times(.86f), 3);
    }
}
