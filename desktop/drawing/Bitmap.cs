using System.Runtime.InteropServices;
using StbImageSharp;

namespace Skirmora.Desktop;

/// <summary>The pixels of a picture at falling sizes, each half of the one before, so that small drawings don't flicker.</summary>
/// <param name="Levels">Each holds <see cref="Tint"/>s. They stay the bytes that were decoded, as a large sheet has 50 MB of them.</param>
sealed record Bitmap(int Width, int Height, IReadOnlyList<byte[]> Levels)
{
    /// <summary>Stands in for what can't be read, in a colour that nobody overlooks.</summary>
    public static readonly Bitmap Missing = new(1, 1, [[255, 0, 255, 255]]);

    /// <summary>Reads a PNG or JPEG. Any thread may do it.</summary>
    public static Bitmap Read(string file)
    {
        using var stream = new DecoderInput(File.ReadAllBytes(file));
        var image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
        var colors = MemoryMarshal.Cast<byte, Color>(image.Data);
        var tints = Tints(image.Data);
        for (var i = 0; i < tints.Length; i++)
            tints[i] = colors[i];
        return new(image.Width, image.Height, [.. Halvings(image.Data, image.Width, image.Height)]);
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

    static IEnumerable<byte[]> Halvings(byte[] level, int width, int height)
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
        var level = new byte[halfWidth * halfHeight * Marshal.SizeOf<Tint>()];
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
