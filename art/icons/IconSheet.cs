using SkiaSharp;
using Svg.Skia;

namespace Skirmora.Art;

/// <summary>The icons of two free sets, made one family by a common outline: "icon/NAME", 64 pixels wide.</summary>
static class IconSheet
{
    const int Size = 64;
    const float Outline = 2.5f, Room = 3.5f;
    const string Cream = "#fff6df";

    static readonly SKRectI Bounds = new(-Size / 2, -Size / 2, Size / 2, Size / 2);

    public static void Draw(Atlas atlas)
    {
        var coloured = Files("fluent-emoji");
        foreach (var (name, file) in coloured)
            atlas.AddWhole($"icon/{name}", Bounds, canvas => Draw(canvas, File.ReadAllText(file)));
        foreach (var (name, file) in Files("game-icons"))
            atlas.AddWhole($"icon/{(coloured.ContainsKey(name) ? name + "-plain" : name)}", Bounds,
                canvas => Draw(canvas, File.ReadAllText(file).Replace("currentColor", Cream)));
    }

    /// <summary>Draws a sign of the plain set on something else, at its usual size.</summary>
    public static void DrawSign(SKCanvas canvas, string name) =>
        Draw(canvas, File.ReadAllText(Path.Combine(Folders.Art, "icons", "game-icons", name + ".svg")).Replace("currentColor", Cream));

    /// <summary>Draws an icon of the coloured set on something else, at its usual size.</summary>
    public static void DrawColoured(SKCanvas canvas, string name) => Draw(canvas, File.ReadAllText(Path.Combine(Folders.Art, "icons", "fluent-emoji", name + ".svg")));

    static SortedDictionary<string, string> Files(string set) => new(
        Directory.EnumerateFiles(Path.Combine(Folders.Art, "icons", set), "*.svg")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file)), StringComparer.Ordinal);

    static void Draw(SKCanvas canvas, string svg)
    {
        using var source = new SKSvg();
        var picture = source.FromSvg(svg) ?? throw new InvalidDataException("An icon holds no picture.");
        var scale = (Size - 2 * Room) / picture.CullRect.Width;
        canvas.Scale(scale);
        canvas.Translate(-picture.CullRect.MidX, -picture.CullRect.MidY);
        Silhouette.Around(canvas, Outline / scale, paint => canvas.DrawPicture(picture, paint));
        canvas.DrawPicture(picture);
    }
}
