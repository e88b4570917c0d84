/*
 * Holds five shore colours and paints them with a GroundPainter as bands around a coast. Paint
 * goes from the widest band, 15 units outside the line, to dry sand 2.2 inside it. FilmMeadow
 * takes only the colours and sets its own widths.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A flat shore: from deep water over surf and wet sand to dry land.</summary>
sealed record Beach(SKColor Water, SKColor Shallows, SKColor Foam, SKColor Bank, SKColor Sand)
{
    public static readonly Beach Golden = new(
        Water: new(0x4A, 0xB4, 0xD8), Shallows: new(0x86, 0xD6, 0xE6), Foam: new(0xDF, 0xF6, 0xF4),
        Bank: new(0xB4, 0x8C, 0x52), Sand: new(0xEF, 0xD9, 0x9C));

    public void Paint(GroundPainter ground)
    {
        ground.Land(15, 1.6f, Water, details: () => ground.Blotches(260, 2, 7, Water.Times(.9f), Water.Mixed(SKColors.White, .1f)));
        ground.Land(7.5f, 1.1f, Shallows, details: () => ground.Ripples(1500, Shallows.Mixed(SKColors.White, .28f)));
        ground.Surf(6.2f, 1.1f, .5f, Foam.WithAlpha(150));
        ground.Surf(4, .8f, .7f, Foam.WithAlpha(210));
        ground.Land(2.2f, .5f, Foam, down: 1.6f);
        // Bank and wet sand have the same outline, but the bank lies 2.4 lower, so it shows as a
        // step along shores that face down the picture.
        ground.Land(0, 0, Bank, down: 2.4f);
        ground.Land(0, 0, Sand.Mixed(Bank, .38f));
        ground.Land(-2.2f, .7f, Sand, details: () =>
        {
            ground.Blotches(160, 2, 6, Sand.Mixed(SKColors.White, .25f), Sand.Times(.92f));
            ground.Ripples(1300, Sand.Times(.9f));
            ground.Pebbles(1500, Sand.Times(.8f));
        });
    }
}
