using System.Runtime.InteropServices;
using StbImageSharp;

namespace Skirmora.Desktop;

/// <summary>The pixels of a picture at falling sizes, each half of the one before, so that small drawings don't flicker.</summary>
sealed record Bitmap(int Width, int Height, IReadOnlyList<Tint[]> Levels)
{
    /// <summary>Stands in for what can't be read, in a colour that nobody overlooks.</summary>
    public static readonly Bitmap Missing = new(1, 1, [[new(255, 0, 255, 255)]]);

    /// <summary>Reads a PNG. Any thread may do it.</summary>
    public static Bitmap Read(string file)
    {
        using var stream = File.OpenRead(file);
        var image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
        var pixels = new Tint[image.Width * image.Height];
        var colors = MemoryMarshal.Cast<byte, Color>(image.Data);
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = colors[i];
        return new(image.Width, image.Height, [.. Halvings(pixels, image.Width, image.Height)]);
    }

    /// <summary>The pixels of a part.</summary>
    public Tint[] Cut(System.Drawing.Rectangle part) =>
        [.. Enumerable.Range(part.Top, part.Height).SelectMany(y => Levels[0][(y * Width + part.Left)..(y * Width + part.Right)])];

    static IEnumerable<Tint[]> Halvings(Tint[] pixels, int width, int height)
    {
        yield return pixels;
        while (width > 1 || height > 1)
        {
            pixels = Half(pixels, width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            yield return pixels;
        }
    }

    static Tint[] Half(Tint[] pixels, int width, int height)
    {
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var half = new Tint[halfWidth * halfHeight];
        for (var y = 0; y < halfHeight; y++)
            for (var x = 0; x < halfWidth; x++)
            {
                var at = y * 2 * width + x * 2;
                half[y * halfWidth + x] = Mean(pixels[at], pixels[at + right], pixels[at + down], pixels[at + down + right]);
            }
        return half;
    }

    static Tint Mean(Tint a, Tint b, Tint c, Tint d) =>
        new((byte)((a.R + b.R + c.R + d.R + 2) / 4), (byte)((a.G + b.G + c.G + d.G + 2) / 4),
            (byte)((a.B + b.B + c.B + d.B + 2) / 4), (byte)((a.A + b.A + c.A + d.A + 2) / 4));
}
