/*
 * Supplies the pictures of the heroes' screen: the heroes themselves, a sign, the stage, one tile
 * for each state of a skill and the frame of the chosen card. Draw registers each with the atlas
 * under its name, together with a callback that paints it. The callbacks build their pictures from
 * back to front, mostly by laying a smaller or shifted shape over a dark one.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The heroes' screen: each hero at half the window's height, the place where they stand, and the tiles of their skills.</summary>
static class HeroScreenSheet
{
    // Pixels for a hundredth of a soldier's height.
    const float Scale = 4;

    /// <summary>
    /// At this scale a soldier is 400 pixels high, so the 620 above the origin hold about one and a
    /// half soldiers.
    /// </summary>
    static readonly SKRectI Bounds = new(-440, -620, 440, 140);

    /// <summary>
    /// The mountains and hills in DrawStage are written for this size and don't scale with it.
    /// </summary>
    static readonly SKSizeI Stage = new(440, 540);

    /// <summary>The states that a skill can be in, with the face and the frame of its tile.</summary>
    static readonly (string Name, SKColor Face, SKColor Frame)[] Tiles =
    [
        ("locked", new(0x6E, 0x68, 0x70), new(0x8C, 0x86, 0x8E)), ("open", new(0x5C, 0x70, 0x88), new(0xB0, 0x76, 0x42)),
        ("rented", Tints.Blue, new(0xD5, 0xDD, 0xE6)), ("premium", new(0xE0, 0x7C, 0x24), new(0xFF, 0xD0, 0x3C)),
    ];

    public static void Draw(Atlas atlas)
    {
        // Each pass has its own hero variable, so a callback draws the right hero even if it runs
        // after the loop.
        foreach (var hero in Hero.All)
            atlas.Add($"champion/{hero.Name}", Bounds, canvas => Cast.DrawHero(canvas, Scale, hero));
        atlas.AddFixed("icon/heroes", new(-32, -32, 32, 32), DrawSign);
        atlas.AddWhole("hero-stage", SKRectI.Create(Stage), DrawStage);
        foreach (var (name, face, frame) in Tiles)
            atlas.AddWhole($"skill-tile/{name}", new(0, 0, 128, 128), canvas => DrawTile(canvas, face, frame));
        // The ring's corners take 6 + 22 = 28 pixels, less than the margin of 34, so the 28 pixels
        // in the middle hold only straight lines and can stretch.
        atlas.AddStretched("card-chosen", new(96, 96), new(34, 34, 34, 34), DrawChosen);
    }

    /// <summary>A head with a winged helmet, which only heroes wear.</summary>
    static void DrawSign(SKCanvas canvas)
    {
        using var brush = new Brush(canvas, 3);
        const string wing = "M-13,-3 Q-24,-4 -29,-12 L-23,-13 Q-29,-18 -29,-26 L-21,-21 Q-21,-25 -19,-29 Q-11,-20 -9,-12 Z";
        brush.Shape(wing, Palette.White, 3);
        canvas.Save();
        // Mirrors the left wing to the right. Restore must follow, or the face and helmet would be
        // mirrored too.
        canvas.Scale(-1, 1);
        brush.Shape(wing, Palette.White, 3);
        canvas.Restore();
        brush.Shape("M-17,-2 Q-19,19 -9,25 Q-3,27 0,29 Q3,27 9,25 Q19,19 17,-2 Z", Palette.Beard, 3);
        brush.Fill("M-13,-2 H13 V9 Q7,16 0,12 Q-7,16 -13,9 Z", Palette.Skin);
        // The eyes sit at 6.6 to either side; with a radius of 2.4 they stay clear of the nose
        // guard, which reaches 2.5.
        foreach (var x in (ReadOnlySpan<float>)[-6, 6])
            brush.Oval(new(x * 1.1f, 5), 2.4f, 3.4f, Palette.Outline);
        brush.Shape("M-18,-5 Q-18,-27 0,-27 Q18,-27 18,-5 Z", Tints.Blue, 4);
        brush.Shape("M-19,-9 H19 V-2 H2.5 V7 H-2.5 V-2 H-19 Z", Palette.Gold, 2);
    }

    /// <summary>The frame around the card of the hero on show.</summary>
    static void DrawChosen(SKCanvas canvas, SKRect area)
    {
        using var brush = new Brush(canvas, 0);
        using var ring = Shapes.RoundBox(SKRect.Inflate(area, -6, -6), 22);
        brush.Line(ring, Palette.Outline, 11);
        // Leaves 2.5 pixels of the dark line on both sides of the white one.
        brush.Line(ring, Palette.White, 6);
    }

    static void DrawTile(SKCanvas canvas, SKColor face, SKColor frame)
    {
        var area = new Box(frame, 22, 7).Draw(canvas, SKRect.Create(128, 128));
        Box.Fill(canvas, SKRect.Inflate(area, -9, -9), 15, Palette.Outline);
        Box.Fill(canvas, SKRect.Inflate(area, -12, -12), 13, face.Times(.8f));
        Box.Fill(canvas, SKRect.Inflate(area, -12, -12) with { Bottom = area.MidY }, 13, face);
    }

    /// <summary>A hilltop in front of the sky and the mountains.</summary>
    static void DrawStage(SKCanvas canvas)
    {
        var area = SKRect.Create(Stage.Width, Stage.Height);
        Box.Fill(canvas, area, 30, Palette.Outline);
        using var brush = new Brush(canvas, 0);
        // Inset and radius go together: 30 - 5 = 25 keeps the border equally wide around the
        // corners.
        using var inside = Shapes.RoundBox(SKRect.Inflate(area, -5, -5), 25);
        brush.Inside(inside, () =>
        {
            Sky(canvas, area);
            brush.Fill("M-20,330 L60,220 L110,266 L190,150 L262,256 L320,204 L400,296 L470,246 V540 H-20 Z", new(0x62, 0x9C, 0xC8));
            brush.Fill("M-10,330 Q60,282 130,310 T300,302 T460,314 V560 H-10 Z", new(0x5F, 0x9C, 0x4A));
            using var hill = Shapes.Oval(Stage.Width / 2f, 560, 330, 236);
            // Drawn before the fill, which covers the inner half of the line and leaves 5 pixels
            // outside the hill.
            brush.Line(hill, Palette.Outline, 10);
            brush.Fill(hill, Palette.Grass.Shaded());
            // Lower and slightly flatter than the hill, so a shaded strip stays visible along the
            // crest.
            using var top = Shapes.Oval(Stage.Width / 2f, 566, 330, 234);
            brush.Fill(top, Palette.Grass);
        });
    }

    static void Sky(SKCanvas canvas, SKRect area)
    {
        // The gradient ends at 430, above the bottom of the stage; Clamp continues its last colour
        // from there.
        using var shader = SKShader.CreateLinearGradient(
            new(0, 0), new(0, 430), [new(0x4E, 0xB0, 0xE6), new(0xD6, 0xF1, 0xF6)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
    }
}
