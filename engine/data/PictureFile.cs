using System.Buffers.Binary;
using System.Drawing;

namespace Skirmora.Engine;

/// <summary>Pictures that don't come with the game, such as those of other players.</summary>
public static class PictureFile
{
    /// <summary>The maximum width and height in pixels. Larger pictures would only waste memory.</summary>
    const int LargestSide = 2048;

    /// <summary>The picture in a PNG or JPEG file; null if the file has another format, is too large or can't be read.</summary>
    public static Picture? Read(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            var (width, height) = ReadSize(stream);
            return width is > 0 and <= LargestSide && height is > 0 and <= LargestSide
                ? new(file, file, new Rectangle(0, 0, width, height), false, new(width / 2f, height / 2f), null, 16, null)
                : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static (int Width, int Height) ReadSize(Stream stream)
    {
        Span<byte> start = stackalloc byte[24];
        stream.ReadExactly(start);
        if (start is [0x89, (byte)'P', (byte)'N', (byte)'G', ..])
            return (BinaryPrimitives.ReadInt32BigEndian(start[16..]), BinaryPrimitives.ReadInt32BigEndian(start[20..]));
        return start is [0xFF, 0xD8, 0xFF, ..] ? ReadJpegSize(stream) : (0, 0);
    }

    /// <summary>Skips segments until it reaches the one that begins with the size.</summary>
    static (int Width, int Height) ReadJpegSize(Stream stream)
    {
        Span<byte> head = stackalloc byte[9];
        stream.Position = 2;
        stream.ReadExactly(head);
        while (head[0] == 0xFF)
        {
            if (head[1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(head[7..]), BinaryPrimitives.ReadUInt16BigEndian(head[5..]));
            stream.Position += 2 + BinaryPrimitives.ReadUInt16BigEndian(head[2..]) - head.Length;
            stream.ReadExactly(head);
        }
        return (0, 0);
    }
}
