using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The letters of the game's name, which appear one by one. Their pivot is the middle of their foot.</summary>
static class Letters
{
    const string Name = "SKIRMORA";
    const float Size = 236, Outline = 13, Depth = 13;

    /// <summary>Free space around each letter: letters are shown rotated, and no part of a neighbour may appear.</summary>
    const float Room = 4;

    static readonly SKColor Top = new(0xFF, 0xEC, 0x8A), Middle = new(0xFD, 0xC4, 0x34), Foot = new(0xF3, 0x8A, 0x1E),
        Edge = new(0xA8, 0x4A, 0x17);

    public static void Add(Atlas atlas)
    {
        foreach (var letter in Name.Distinct())
        {
            using var outline = PathOf(letter);
            var bounds = SKRect.Inflate(outline.Bounds, Outline + Room, Outline + Room);
            bounds.Bottom += Depth;
            Add(atlas, $"title/{char.ToLowerInvariant(letter)}", letter, bounds, Draw);
            Add(atlas, $"title/{char.ToLowerInvariant(letter)}/outline", letter, bounds, DrawOutline);
        }
    }

    static void Add(Atlas atlas, string name, char letter, SKRect bounds, Action<Brush, SKPath> draw) =>
        atlas.AddWhole(name, SKRectI.Ceiling(bounds), canvas =>
        {
            using var path = PathOf(letter);
            using var brush = new Brush(canvas, 0);
            draw(brush, path);
        });

    static SKPath PathOf(char letter)
    {
        using var face = SKTypeface.FromFile(Path.Combine(Folders.Root, "content", "fonts", "lilita-one.ttf"));
        using var font = new SKFont(face, Size);
        var path = font.GetGlyphPath(font.GetGlyph(letter));
        path.Transform(SKMatrix.CreateTranslation(-path.Bounds.MidX, 0));
        return path;
    }

    /// <summary>A thick golden letter: its edge below, its face lit from above.</summary>
    static void Draw(Brush brush, SKPath path)
    {
        using var block = Raised(path);
        brush.Fill(block, Edge);

        var (top, foot) = (path.Bounds.Top, path.Bounds.Bottom);
        using var gold = SKShader.CreateLinearGradient(new(0, top), new(0, foot), [Top, Middle, Foot], [0, .5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gold };
        brush.Canvas.DrawPath(path, paint);
        brush.Inside(path, () =>
        {
            brush.Line(path, SKColors.White.WithAlpha(150), 7);
            using var gloss = Shapes.Oval(-20, top + 4, 150, (foot - top) * .36f);
            brush.Fill(gloss, SKColors.White.WithAlpha(80));
        });
    }

    /// <summary>The dark outline around and below a letter. It lies under all letters, so that it covers none of them.</summary>
    static void DrawOutline(Brush brush, SKPath path)
    {
        using var block = Raised(path);
        brush.Line(block, Palette.Outline, Outline * 2);
        brush.Fill(block, Palette.Outline);
    }

    /// <summary>The shape of a letter with its edge, seen from slightly above.</summary>
    static SKPath Raised(SKPath path)
    {
        var block = new SKPath(path);
        for (var depth = 1f; depth <= Depth; depth++)
        {
            using var layer = new SKPath(path);
            layer.Transform(SKMatrix.CreateTranslation(0, depth));
            using var before = block;
            block = before.Op(layer, SKPathOp.Union);
        }
        return block;
    }
}
