/*
 * Draws the round upgrade pictures, a soft light and two beams into the atlas. Draw is the entry
 * and binds each key to a painter, with colours and stud counts passed through lambdas. Coins and
 * rings share Radius and are centred on the origin, so a ring fits around any coin. Each painter
 * makes and disposes its own brush, paths and shaders.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The forge's upgrades: coins in the colours of the three kinds, the rings around them, and the beams that join them.</summary>
static class ForgeSheet
{
    const float Radius = 38;
    /// <summary>
    /// Must hold the widest ring: its line of 12 around radius 39 reaches 45, which leaves 3 pixels
    /// on each side.
    /// </summary>
    static readonly SKRectI Bounds = new(-48, -48, 48, 48);

    /// <summary>
    /// The names become part of the atlas keys, such as upgrade/coin/red, so renaming one changes
    /// the key that a lookup needs.
    /// </summary>
    static readonly (string Name, SKColor Colour)[] Coins =
        [("red", Tints.Red), ("yellow", Tints.Yellow), ("blue", Tints.Blue), ("grey", new(0x8C, 0x84, 0x82))];

    public static void Draw(Atlas atlas)
    {
        foreach (var (name, colour) in Coins)
            atlas.AddFixed($"upgrade/coin/{name}", Bounds, canvas => Coin(canvas, colour));
        atlas.AddFixed("upgrade/ring/gold", Bounds, canvas => Studded(canvas, Palette.Gold, 8));
        atlas.AddFixed("upgrade/ring/silver", Bounds, canvas => Studded(canvas, Palette.Steel, 4));
        atlas.AddFixed("upgrade/ring/work", Bounds, canvas => Ring(canvas, new(0xFF, 0x7A, 0x1E)));
        // Needs larger bounds than the rings because its glow reaches out to 55.
        atlas.AddFixed("upgrade/ring/chosen", new(-56, -56, 56, 56), Chosen);
        atlas.AddFixed("smithy/light", new(-128, -128, 128, 128), Light);
        // Margins of 7 and 5 on a picture of 16 by 12 leave a middle of 2 by 2 to stretch, so the
        // rounded ends keep their shape.
        atlas.AddStretched("upgrade/beam/idle", new(16, 12), new(7, 5, 7, 5), (canvas, area) => Beam(canvas, area, new(0xB9, 0xA0, 0x86)));
        atlas.AddStretched("upgrade/beam/lit", new(16, 12), new(7, 5, 7, 5), (canvas, area) => Beam(canvas, area, Palette.Gold));
    }

    static void Coin(SKCanvas canvas, SKColor colour)
    {
        using var brush = new Brush(canvas, 3);
        // This darker disc lies 2.5 lower than the face and peeps out below as the coin's
        // thickness.
        using var edge = Shapes.Circle(0, 2.5f, Radius);
        brush.Shape(edge, colour.Times(.6f), 0);
        using var rim = Shapes.Circle(0, -1, Radius);
        brush.Fill(rim, colour.Mixed(SKColors.White, .3f));
        using var face = Shapes.Circle(0, 0, Radius - 4.5f);
        brush.Fill(face, colour.Times(.82f));
        // The brighter oval is as large as the face but 3 lower; clipped to the face, it leaves a
        // dark crescent at the top, like a hollow.
        brush.Inside(face, () => brush.Oval(new(0, 3), Radius - 4.5f, Radius - 4.5f, colour));
    }

    static void Ring(SKCanvas canvas, SKColor colour)
    {
        using var circle = Shapes.Circle(0, 0, Radius + 1);
        using var brush = new Brush(canvas, 0);
        // Dark 12 under coloured 7 leaves an edge of 2.5 inside and outside.
        brush.Line(circle, Palette.Outline, 12);
        brush.Line(circle, colour, 7);
    }

    /// <summary>The metal ring around an upgrade that the player owns.</summary>
    static void Studded(SKCanvas canvas, SKColor metal, int studs)
    {
        Ring(canvas, metal.Times(.85f));
        using var brush = new Brush(canvas, 1.8f);
        using var light = Shapes.Circle(0, -1, Radius + 1);
        brush.Line(light, metal.Mixed(SKColors.White, .35f), 3);
        for (var i = 0; i < studs; i++)
        {
            // Studs sit on the ring's middle line, evenly spaced from 45 degrees: four of them
            // land at 45, 135, 225 and 315. A count of zero just skips the loop.
            var place = Shapes.Polar(45 + i * 360f / studs, Radius + 1);
            using var stud = Shapes.Circle(place.X, place.Y, 5);
            brush.Shape(stud, metal.Mixed(SKColors.White, .2f), 1.5f);
        }
    }

    static void Chosen(SKCanvas canvas)
    {
        // The stops are shares of 55: white up to about 42, yellow at about 45, then fading to
        // nothing at the edge. The last colour is the same yellow with alpha 0, so only the
        // opacity changes there.
        using var fade = SKShader.CreateRadialGradient(default, 55,
            [SKColors.White, new(0xFF, 0xE4, 0x7A), new(0xFF, 0xE4, 0x7A, 0)], [.76f, .82f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        canvas.DrawCircle(0, 0, 55, paint);
    }

    /// <summary>The light that a fire throws on the wall. The game gives it its colour.</summary>
    static void Light(SKCanvas canvas)
    {
        var white = SKColors.White;
        // Radius 127 within bounds of 128 keeps the faded edge off the picture's border.
        using var fade = SKShader.CreateRadialGradient(default, 127,
            [white, white.WithAlpha(150), white.WithAlpha(45), white.WithAlpha(0)], [0, .35f, .7f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        canvas.DrawCircle(0, 0, 127, paint);
    }

    static void Beam(SKCanvas canvas, SKRect area, SKColor colour)
    {
        Box.Fill(canvas, area, 5, Palette.Outline);
        Box.Fill(canvas, SKRect.Inflate(area, -2.5f, -2.5f), 3, colour.Shaded());
        // Ends 1 below the middle, so the shaded box beneath stays visible as the beam's lower
        // side.
        Box.Fill(canvas, new(area.Left + 2.5f, area.Top + 2.5f, area.Right - 2.5f, area.MidY + 1), 3, colour);
    }
}
