/*
 * Registers the shop's pictures in an atlas: sizes of gold and rubies, boosts, chests, hero packs
 * and the stall sign. Goods are drawn by delegates that take a brush and a list of places, so
 * AddSizes and BigChest can be filled with anything. Most of these delegates go through DrawAt,
 * which repeats one drawing at each place. Places are listed from back to front, because later
 * things cover earlier ones. AddFreeChests is a separate entry for a different atlas and shares
 * the free chest's colours through FreeChest.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// The shop's goods: gold and rubies in four sizes, boosts, chests in five looks, and each hero in a pack. The shop's own sign is a stall.
/// </summary>
static class ShopSheet
{
    /// <summary>
    /// Room for all goods and packs, with (0, 0) in the middle; anything drawn further out than 64
    /// doesn't fit.
    /// </summary>
    static readonly SKRectI Bounds = new(-64, -64, 64, 64);

    static readonly SKColor Sack = new(0xC8, 0x9A, 0x62), Lacquer = new(0xB8, 0x3C, 0x32), Sea = new(0x2F, 0x7F, 0xB8), Dusk = new(0x7C, 0x46, 0xB0),
        Moss = new(0x4E, 0x9A, 0x44), Amber = new(0xE0, 0x8A, 0x2C);

    /// <summary>The places of things on a heap, the lower ones first.</summary>
    static readonly (float X, float Y)[] Heap = [(-34, 30), (34, 30), (-12, 34), (13, 34), (-24, 19), (24, 19), (0, 20), (-13, 7), (13, 7), (0, -5)];

    public static void Draw(Atlas atlas)
    {
        AddSizes(atlas, "gold", DrawCoins);
        AddSizes(atlas, "rubies", DrawGems);
        AddBoost(atlas, "gold", Treasure.Coin);
        AddBoost(atlas, "xp", DrawStar);
        new BigChest(Lacquer, Palette.Gold, Treasures.DrawCoins).Add(atlas, "chest-gold");
        new BigChest(Sea, Palette.Steel.Mixed(SKColors.White, .3f), DrawStars).Add(atlas, "chest-xp");
        new BigChest(Dusk, Palette.Gold, DrawSparks).Add(atlas, "chest-power-up");
        FreeChest(DrawGems).Add(atlas, "chest-free");
        new BigChest(Amber, Palette.White, DrawSparks).Add(atlas, "chest-bonus");
        // The loop variable is new in each round, so each callback keeps its own hero even if it
        // is run after the loop.
        foreach (var hero in Hero.All)
            atlas.AddWhole($"shop/hero/{hero.Name}", Bounds, canvas => DrawPack(canvas, hero));
        atlas.AddSign("stall", DrawStall);
    }

    static BigChest FreeChest(Action<Brush, (float X, float Y)[]> drawContents) => new(Moss, Palette.White, drawContents);

    /// <summary>The free chest with contents other than rubies. It opens after a film, so it is on the films' sheet.</summary>
    public static void AddFreeChests(Atlas atlas)
    {
        FreeChest(Treasures.DrawCoins).Add(atlas, "chest-free-gold");
        FreeChest(static (brush, places) => DrawAt(brush, places, .38f, Treasure.Globe)).Add(atlas, "chest-free-globes");
    }

    /// <summary>Four sizes: a few, a heap, a sack and a chest.</summary>
    static void AddSizes(Atlas atlas, string name, Action<Brush, (float X, float Y)[]> drawThings)
    {
        // Fewer things are drawn larger. With coins, whose half width is 14, three of them reach
        // (14 + 14) × 1.5 = 42 from the middle, and the heap reaches (34 + 14) × 1.2 = 57.6, which
        // still fits into 64.
        Add(atlas, $"shop/{name}/0", brush => DrawLarge(brush, 1.5f, drawThings, [(-14, 16), (14, 16), (0, 6)]));
        Add(atlas, $"shop/{name}/1", brush => DrawLarge(brush, 1.2f, drawThings, Heap));
        Add(atlas, $"shop/{name}/2", brush =>
        {
            // These come before the sack, so it hides their lower parts and they look out of its
            // opening. The three after it lie on the ground in front.
            drawThings(brush, [(-16, -32), (16, -32), (0, -36), (-8, -28), (9, -28)]);
            DrawSack(brush);
            drawThings(brush, [(-46, 46), (35, 49), (47, 42)]);
        });
        Add(atlas, $"shop/{name}/3", brush =>
        {
            // Moves the origin down for the chest's body, so the places here count from there: the
            // topmost thing at -66 ends up at -24 in the picture. Things drawn before the body are
            // in the chest, those after it in front.
            brush.Canvas.Translate(0, 42);
            drawThings(brush, [(-30, -38), (30, -38), (-18, -47), (18, -47), (0, -42), (-9, -58), (10, -58), (0, -66)]);
            Treasures.DrawBody(brush);
            drawThings(brush, [(-46, 4), (46, 4), (-38, 11), (36, 11)]);
        });
    }

    /// <summary>
    /// Enlarges the places as well as the things. The scale isn't undone, so this has to be the
    /// last drawing in a picture.
    /// </summary>
    static void DrawLarge(Brush brush, float scale, Action<Brush, (float X, float Y)[]> drawThings, (float X, float Y)[] places)
    {
        brush.Canvas.Scale(scale);
        drawThings(brush, places);
    }

    static void Add(Atlas atlas, string name, Action<Brush> draw) => atlas.AddWhole(name, Bounds, canvas =>
    {
        using var brush = new Brush(canvas, 2.6f);
        draw(brush);
    });

    /// <summary>
    /// Draws each coin directly at its place, without moving the canvas as DrawAt does. The light
    /// spot is off centre, up and to the left.
    /// </summary>
    static void DrawCoins(Brush brush, (float X, float Y)[] places)
    {
        foreach (var (x, y) in places)
        {
            using var coin = Shapes.Oval(x, y, 14, 9.5f);
            brush.Shape(coin, Treasures.Coin, 3.5f);
            brush.Oval(new(x - 1, y - 2), 7, 4, Treasures.Coin.Mixed(SKColors.White, .4f));
        }
    }

    static void DrawGems(Brush brush, (float X, float Y)[] places) => DrawAt(brush, places, .5f, Treasure.Gem);

    static void DrawStars(Brush brush, (float X, float Y)[] places) => DrawAt(brush, places, .36f, DrawStar);

    /// <summary>
    /// DrawAt passes a Brush, so the parameter called canvas is a brush too. The ball's radius of
    /// 27 shrinks to about 10 at this scale.
    /// </summary>
    static void DrawSparks(Brush brush, (float X, float Y)[] places) => DrawAt(brush, places, .36f, canvas =>
    {
        using var ball = Shapes.Circle(0, 0, 27);
        canvas.Shape(ball, new(0xF0, 0x6A, 0xD0), 6);
        canvas.Fill("M6,-18 L-10,3 H-1 L-6,18 L11,-4 H2 Z", SKColors.White);
    });

    static void DrawAt(Brush brush, (float X, float Y)[] places, float scale, Action<Brush> draw)
    {
        foreach (var (x, y) in places)
        {
            // Without Save and Restore the moves and scales would add up from place to place.
            // Moving before scaling keeps places in the caller's units: at (-34, 30) and scale .5,
            // a thing's point (10, 0) lands at (-29, 30).
            brush.Canvas.Save();
            brush.Canvas.Translate(x, y);
            brush.Canvas.Scale(scale);
            draw(brush);
            brush.Canvas.Restore();
        }
    }

    /// <summary>
    /// Draws on the brush's canvas, so the place and scale set by DrawAt apply to the icon as well.
    /// </summary>
    static void DrawStar(Brush brush) => IconSheet.DrawColoured(brush.Canvas, "glowing-star");

    static void DrawSack(Brush brush)
    {
        brush.Shape("M-22,-26 Q0,-18 22,-26 Q50,4 44,40 Q36,56 0,56 Q-36,56 -44,40 Q-50,4 -22,-26 Z", Sack, 8);
        // The tie follows the sack's upper edge and covers the outline there, first dark, then
        // narrower in cloth.
        brush.Line("M-22,-24 Q0,-14 22,-24", Palette.Outline, 9);
        brush.Line("M-22,-24 Q0,-14 22,-24", Palette.Cloth, 5);
    }

    /// <summary>A lasting increase of something: an upward arrow in front of it.</summary>
    static void AddBoost(Atlas atlas, string name, Action<Brush> draw) => Add(atlas, $"shop/boost/{name}", brush =>
    {
        // A list with one place is enough to borrow DrawAt's Save and Restore; the arrow after it
        // is back in the picture's own units.
        DrawAt(brush, [(-8, -6)], 1.7f, draw);
        brush.Shape("M34,-8 L58,20 H45 V54 H23 V20 H10 Z", Tints.Green, 6);
    });

    /// <summary>The hero looks out of a crate.</summary>
    static void DrawPack(SKCanvas canvas, Hero hero)
    {
        using (var back = new Brush(canvas, 3))
        {
            using var badge = Shapes.Circle(0, -10, 50);
            back.Fill(badge, hero.Badge);
        }
        canvas.Save();
        // The clip is set before the move, so the bust is cut off at 22, exactly where the crate
        // begins. Set after it, the cut would be at 16 and leave a gap above the crate.
        canvas.ClipRect(new(-64, -64, 64, 22));
        canvas.Translate(0, -6);
        Portraits.DrawBust(canvas, .94f, 52, hero.Make);
        canvas.Restore();
        using var brush = new Brush(canvas, 3);
        brush.Shape("M-52,22 H52 L48,60 H-48 Z", Palette.Oak, 6);
        brush.Line("M-48,41 H48", Palette.Oak.Times(.66f), 2.5f);
        // The bands span -42 to -32 and 32 to 42, so they are symmetrical, and they stand out 2
        // above and below the crate.
        foreach (var x in (ReadOnlySpan<int>)[-42, 32])
            brush.Shape($"M{x},20 H{x + 10} V62 H{x} Z", Palette.Gold, 3);
    }

    /// <summary>A counter under a striped awning.</summary>
    static void DrawStall(Brush brush)
    {
        brush.Canvas.Scale(.84f);
        // The poles come first: the counter hides their lower ends and the awning their upper
        // ones.
        brush.Pole("M-23,-4 V26 M23,-4 V26", Palette.Wood, 4);
        brush.Shape("M-28,10 H28 V28 H-28 Z", Palette.Oak, 4);
        brush.Oval(new(-13, 8), 6, 4, Treasures.Coin);
        brush.Oval(new(0, 7), 6, 5, Tints.Red);
        brush.Oval(new(13, 8), 6, 4, Tints.Blue);
        brush.Shape("M-24,-28 H24 L31,-6 H-31 Z", Palette.White, 4);
        brush.Fill("M-24,-27 H-13 L-17,-7 H-30 Z M-3,-27 H5 L7,-7 H-5 Z M15,-27 H23.500 L30,-7 H19 Z", Palette.Cloth);
        // Six scallops, each about 10.3 wide. Their curves hang down to 2.5, which covers the
        // poles' tops at -4 and the lower edge of the stripes.
        brush.Shape("M-31,-6 H31 V-1 Q26,6 20.700,-1 Q15,6 10.300,-1 Q5,6 0,-1 Q-5,6 -10.300,-1 Q-15,6 -20.700,-1 Q-26,6 -31,-1 Z", Palette.Cloth, 2);
    }
}
