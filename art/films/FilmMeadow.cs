/*
 * Paints the films' background once into the atlas. Add registers the picture and hands over Draw,
 * which scales the canvas to world units, clears it to water and lets a GroundPainter lay bands
 * from the shallows inwards to the grass. Each band covers the middle of the one before, so their
 * order matters.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The place where the films play: a meadow with the sea along its upper edge.</summary>
static class FilmMeadow
{
    const int PixelsPerUnit = 20;

    /// <summary>
    /// In pixels: divided by 20 this shows x from -31 to 31 and y from -13.5 to 13.5, so the
    /// coast's sides and southern end fall outside.
    /// </summary>
    static readonly SKRectI Bounds = new(-620, -270, 620, 270);

    static readonly SKColor Grass = new(0x86, 0xBF, 0x52), LightGrass = new(0x97, 0xCC, 0x62), GrassEdge = new(0x63, 0x96, 0x3C);

    /// <summary>Only the northern shore is in the picture.</summary>
    static readonly Coast Coast = new(isJagged: false,
        new(-60, 0), new(-48, 8), new(-36, 9.4f), new(-24, 11), new(-12, 9.6f), new(0, 10.6f), new(12, 11.4f), new(24, 9.8f), new(36, 8.4f),
        new(48, 9), new(60, 0), new(56, -40), new(0, -50), new(-56, -40));

    public static void Draw(SKCanvas canvas)
    {
        canvas.Scale(PixelsPerUnit);
        var area = new SKRect(Bounds.Left, Bounds.Top, Bounds.Right, Bounds.Bottom);
        area = SKMatrix.CreateScale(1f / PixelsPerUnit, 1f / PixelsPerUnit).MapRect(area);
        using var brush = new Brush(canvas, 0);
        canvas.Clear(Beach.Golden.Water);
        // One painter serves all layers and draws from a single seeded random sequence; a scatter
        // call added early moves everything scattered after it.
        var ground = new GroundPainter(brush, Coast, area);
        ground.Land(2.6f, .4f, Beach.Golden.Shallows);
        ground.Surf(2, .3f, .14f, Beach.Golden.Foam);
        ground.Land(.7f, .2f, Beach.Golden.Foam, down: .5f);
        ground.Land(0, 0, Beach.Golden.Bank, down: .7f);
        ground.Land(0, 0, Beach.Golden.Sand, details: () => ground.Pebbles(120, Beach.Golden.Sand.Times(.84f)));
        // Same distance, waves and blades as the grass below, only .35 lower, so the identical
        // fringe shows as its dark edge.
        ground.Land(-2.4f, .25f, GrassEdge, down: .35f, blades: .5f);
        ground.Land(-2.4f, .25f, Grass, blades: .5f, details: () =>
        {
            ground.Blotches(26, 1.6f, 5, LightGrass, Grass.Times(.94f));
            ground.Tufts(90, GrassEdge.Mixed(Grass, .5f), LightGrass.Mixed(SKColors.White, .2f));
        });
    }

    public static void Add(Atlas atlas) => atlas.AddWhole("film/meadow", Bounds, Draw);
}
