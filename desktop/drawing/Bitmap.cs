using System.Runtime.InteropServices;
using StbImageSharp;

namespace Skirmora.Desktop;

/// <summary>The pixels of a picture and its mipmaps, each half the size of the one before, so that pictures don't flicker when drawn small.</summary>
/// <param name="Levels">Each holds <see cref="Tint"/>s. They are kept as the decoded bytes, to avoid copying the 50 MB of a large sheet.</param>
sealed record Bitmap(int Width, int Height, IReadOnlyList<byte[]> Levels)
{
    public const int PixelSize = 4;

    /// <summary>Stands in for pictures that can't be read, in a colour that nobody can overlook.</summary>
    public static readonly Bitmap Missing = new(1, 1, [[255, 0, 255, 255]]);

    /// <summary>Reads a PNG or JPEG. Any thread may call it.</summary>
    public static Bitmap Read(string file)
    {
        using var stream = new DecoderInput(File.ReadAllBytes(file));
        var image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
        return Of(image.Data, image.Width, image.Height);
    }

    /// <summary>Reads one of the game's sheets. Any thread may call it.</summary>
    public static Bitmap ReadSheet(string file)
    {
        using var sheet = new SheetFile(file);
        var pixels = GC.AllocateUninitializedArray<byte>(sheet.Width * sheet.Height * PixelSize);
        for (var left = pixels.AsSpan(); left.Length > 0;)
        {
            var row = sheet.ReadRow();
            row.CopyTo(left);
            left = left[row.Length..];
        }
        return Of(pixels, sheet.Width, sheet.Height);
    }

    /// <summary>Converts a picture's colours to tints in place.</summary>
    public static Bitmap Of(byte[] pixels, int width, int height)
    {
        var colors = MemoryMarshal.Cast<byte, Color>(pixels);
        var tints = Tints(pixels);
        for (var i = 0; i < tints.Length; i++)
            tints[i] = colors[i];
        return new(width, height, [.. Halvings(pixels, width, height)]);
    }

    /// <summary>The pixels of a part, row by row.</summary>
    public Tint[] Cut(System.Drawing.Rectangle part)
    {
        var pixels = new Tint[part.Width * part.Height];
        for (var y = 0; y < part.Height; y++)
            Tints(Levels[0]).Slice((part.Top + y) * Width + part.Left, part.Width).CopyTo(pixels.AsSpan(y * part.Width));
        return pixels;
    }

    static Span<Tint> Tints(byte[] level) => MemoryMarshal.Cast<byte, Tint>(level.AsSpan());

    /// <summary>The given pixels, then the same picture at half the size, a quarter and so on, down to a single pixel.</summary>
    public static IEnumerable<byte[]> Halvings(byte[] level, int width, int height)
    {
        yield return level;
        while (width > 1 || height > 1)
        {
            level = Half(Tints(level), width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            yield return level;
        }
    }

    static byte[] Half(ReadOnlySpan<Tint> pixels, int width, int height)
    {
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var level = new byte[halfWidth * halfHeight * PixelSize];
        var half = Tints(level);
        for (var y = 0; y < halfHeight; y++)
            for (var x = 0; x < halfWidth; x++)
            {
                var at = y * 2 * width + x * 2;
                half[y * halfWidth + x] = Mean(pixels[at], pixels[at + right], pixels[at + down], pixels[at + down + right]);
            }
        return level;
    }

    static Tint Mean(Tint a, Tint b, Tint c, Tint d) =>
        new((byte)((a.R + b.R + c.R + d.R + 2) / 4), (byte)((a.G + b.G + c.G + d.G + 2) / 4),
            (byte)((a.B + b.B + c.B + d.B + 2) / 4), (byte)((a.A + b.A + c.A + d.A + 2) / 4));
}
