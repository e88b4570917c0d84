/*
 * Draws chests, a gold mine, a crack in glass and the two parts of a marker into one atlas. Draw
 * registers them under their names, and the full and empty variants share one method with a flag.
 * The order of the calls inside a method is the order of depth, as later shapes cover earlier
 * ones. Standing things have their ground near y = 0 and rise to negative y, while the crack and
 * the marker lie around (0, 0).
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Everything that armies race for and no other sheet has, and the signs that show what there is to win.</summary>
static class ConquestSheet
{
    static readonly SKColor Coin = Treasures.Coin, Violet = new(0x8A, 0x4F, 0xC8), Earth = new(0x86, 0x7A, 0x78);

    public static void Draw(Atlas atlas)
    {
        // Applies to the whole sheet, as the atlas reads it when it packs, after all frames have
        // been added.
        atlas.Room = 8;
        atlas.AddStanding("card-treasure/full", 2.8f, brush => DrawCardChest(brush, isFull: true));
        atlas.AddStanding("card-treasure/empty", 2.8f, brush => DrawCardChest(brush, isFull: false));
        atlas.AddStanding("treasure-taken", 2.8f, DrawTakenChest);
        atlas.AddStanding("gold-mine/full", 2.8f, brush => DrawMine(brush, isFull: true));
        atlas.AddStanding("gold-mine/empty", 2.8f, brush => DrawMine(brush, isFull: false));
        atlas.AddCentred("glass-crack", 0, DrawCrack);
        atlas.AddCentred("marker/board", 3, DrawBoard);
        atlas.AddCentred("marker/ring", 0, DrawRing);
    }

    /// <summary>A fine chest of violet wood with its contents peeping out.</summary>
    static void DrawCardChest(Brush brush, bool isFull)
    {
        brush.Shadow(new(5, 1), 54, 15);
        // A faint glow, drawn before the chest so that it shows only around it and in the opening.
        if (isFull)
            brush.Oval(new(0, -52), 58, 44, new SKColor(0xFF, 0xE9, 0x8A).WithAlpha(70));
        // The inside of the open lid, darker than the front. The cards come between it and the
        // front, whose top edge at -36 hides their lower ends and makes them stick out of the
        // chest.
        brush.Shape("M-43,-34 L-38,-80 Q0,-92 38,-80 L43,-34 Z", Violet.Times(.66f), 5);
        if (isFull)
        {
            DrawCard(brush, -24, -46, -20, Tints.Blue);
            DrawCard(brush, 24, -46, 20, Tints.Red);
            // The middle card comes last and overlaps the two that lean outwards.
            DrawCard(brush, 0, -52, 0, Tints.Yellow);
        }
        brush.Shape("M-43,-36 H43 L40,3 Q0,9 -40,3 Z", Violet, 7);
        brush.Line("M-38,-17 Q0,-12 38,-17", Violet.Times(.7f), 2.4f);
        // Left edges of two bands 9 wide: -32 to -23 and 23 to 32, the same distance from the
        // middle.
        foreach (var x in (ReadOnlySpan<int>)[-32, 23])
            brush.Shape($"M{x},-36 V5 H{x + 9} V-36 Z", Coin, 3);
        brush.Shape("M-46,-42 H46 V-32 H-46 Z", Coin, 3);
        brush.Shape("M0,-34 L11,-22 L0,-8 L-11,-22 Z", new(0x5C, 0xDC, 0xFF), 4);
    }

    static void DrawTakenChest(Brush brush)
    {
        brush.Shadow(new(5, 1), 50, 14);
        brush.Shape("M-43,-34 L-38,-76 Q0,-88 38,-76 L43,-34 Z", Treasures.Oak.Times(.6f), 5);
        // The front comes from Treasures, so here only the shadow and the lid behind it are drawn,
        // in this order.
        Treasures.DrawBody(brush);
    }

    static void DrawCard(Brush brush, float x, float y, float angle, SKColor colour)
    {
        brush.Canvas.Save();
        // Moving before turning makes the card turn about (x, y). Its box reaches from -26 to 20,
        // so that point lies a little below its middle.
        brush.Canvas.Translate(x, y);
        brush.Canvas.RotateDegrees(angle);
        // The card is 30 by 46, and the coloured face leaves a rim of 5 on each side.
        using var card = Shapes.RoundBox(new(-15, -26, 15, 20), 4);
        brush.Shape(card, Palette.White, 2);
        using var face = Shapes.RoundBox(new(-10, -21, 10, 15), 3);
        brush.Fill(face, colour);
        brush.Fill("M0,-16 L3,-8 L9,-7 L4,-2 L6,5 L0,1 L-6,5 L-4,-2 L-9,-7 L-3,-8 Z", Palette.White);
        brush.Canvas.Restore();
    }

    /// <summary>An entrance into a hill, with a cart waiting to be emptied.</summary>
    static void DrawMine(Brush brush, bool isFull)
    {
        brush.Shadow(new(7, 3), 92, 24);
        brush.Shape("M-84,4 Q-90,-40 -62,-58 Q-52,-92 -16,-100 Q20,-110 44,-84 Q74,-74 80,-40 Q92,-18 84,6 Q0,22 -84,4 Z", Earth, 12);
        // Light on the upper left of the hill, laid over its flat colour.
        brush.Fill("M-62,-56 Q-50,-90 -16,-98 Q10,-104 28,-94 Q-8,-92 -30,-72 Q-46,-56 -62,-56 Z", Earth.Mixed(SKColors.White, .22f));
        brush.Line("M52,-60 Q62,-48 60,-34 M-70,-30 Q-62,-40 -52,-38", Earth.Times(.7f), 3);
        // Nuggets come before the entrance, so the timber would cover any that reached under it.
        // They are there in both states; only the cart's load changes.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-60, -22, 1), (-36, -80, 1.1f), (58, -22, .9f), (30, -78, .8f)])
            DrawNugget(brush, x, y, size);
        // A shade of 0 lets the flat colour cover the darker one completely, which leaves the
        // opening evenly dark.
        brush.Shape("M-31,9 V-40 Q0,-62 31,-40 V9 Z", new(0x33, 0x25, 0x2B), 0);
        brush.Shape("M-40,12 L-37,-44 H-26 V12 Z", Palette.Oak, 4);
        brush.Shape("M40,12 L37,-44 H26 V12 Z", Palette.Oak, 4);
        brush.Shape("M-47,-42 L47,-46 V-58 L-47,-54 Z", Palette.Oak.Mixed(SKColors.White, .1f), 4);
        brush.Line("M-15,16 L-19,34 M15,16 L19,34", Palette.Steel.Times(.7f), 4);
        // The coins come before the cart, whose front from -13 downwards hides the lower part of
        // the heap.
        if (isFull)
            Treasures.DrawCoins(brush, [(-13, -14), (13, -14), (0, -16), (-7, -23), (8, -23), (0, -30)]);
        brush.Shape("M-29,-13 H29 L22,15 H-22 Z", Palette.Wood, 5);
        brush.Line("M-25,-2 H25", Palette.Wood.Times(.68f), 2.6f);
        foreach (var x in (ReadOnlySpan<int>)[-13, 13])
        {
            using var wheel = Shapes.Circle(x, 17, 6.5f);
            brush.Shape(wheel, Palette.Steel, 2);
        }
    }

    static void DrawNugget(Brush brush, float x, float y, float size)
    {
        brush.Canvas.Save();
        brush.Canvas.Translate(x, y);
        // Scales outline and shade along with the shape: at .8 the shade of 3 becomes 2.4.
        brush.Canvas.Scale(size);
        brush.Shape("M-9,2 L-5,-7 L4,-8 L10,0 L4,7 L-5,7 Z", Coin, 3);
        brush.Canvas.Restore();
    }

    /// <summary>The mark that a soldier leaves on the glass right in front of the player.</summary>
    static void DrawCrack(Brush brush)
    {
        // Each crack runs from the middle to its bend, then to its end.
        ReadOnlySpan<(SKPoint Bend, SKPoint End)> cracks =
        [
            (new(-9, -20), new(-7, -56)), (new(13, -19), new(30, -44)), (new(22, -4), new(58, -12)), (new(18, 12), new(42, 36)),
            (new(3, 22), new(-3, 54)), (new(-17, 15), new(-36, 40)), (new(-22, -3), new(-60, 4)), (new(-19, -14), new(-46, -34)),
        ];
        // Goes around the middle once. Each round draws the piece between this crack and the next,
        // then this crack on top.
        for (var i = 0; i < cracks.Length; i++)
        {
            // The remainder leads from the last crack back to the first, which closes the ring of
            // pieces.
            var (crack, next) = (cracks[i], cracks[(i + 1) % cracks.Length]);
            // The pieces of glass catch the light, every other one a little more.
            using var piece = Shapes.Polygon([default, crack.Bend, next.Bend]);
            brush.Fill(piece, SKColors.White.WithAlpha((byte)(i % 2 == 0 ? 90 : 30)));
            // Joins the two bends. They are whole numbers, which keeps a decimal comma of the
            // machine's language out of the path.
            brush.Line($"M{crack.Bend.X},{crack.Bend.Y} L{next.Bend.X},{next.Bend.Y}", SKColors.White.WithAlpha(200), 1);
            // A crack gets thinner towards its end.
            var aside = new SKPoint(-crack.Bend.Y * .07f, crack.Bend.X * .07f);
            // A narrow sliver, pointed at the middle and at the end and widest at the bend. The
            // offset stands at right angles to the bend's direction, 7 % of its length to either
            // side: (-9, -20) gives (1.4, -.63).
            using var line = Shapes.Polygon([default, crack.Bend + aside, crack.End, crack.Bend - aside]);
            brush.Fill(line, SKColors.White.WithAlpha(235));
        }
    }

    static void DrawBoard(Brush brush)
    {
        using var rim = Shapes.Circle(0, 0, 40);
        // The board of radius 29 covers the centre of this disc and leaves a dark rim from 29 to
        // 40.
        brush.Shape(rim, Palette.Outline.Mixed(SKColors.White, .08f), 0);
        using var board = Shapes.Circle(0, 0, 29);
        brush.Fill(board, Tints.Night.Mixed(SKColors.White, .12f));
    }

    /// <summary>White, so that the game can dye it.</summary>
    static void DrawRing(Brush brush)
    {
        using var ring = Shapes.Circle(0, 0, 35);
        // A stroke of 8 on radius 35 covers 31 to 39 and so fits on the board's rim. Both radii
        // have to change together.
        brush.Line(ring, SKColors.White, 8);
    }
}
