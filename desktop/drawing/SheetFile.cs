using System.Buffers.Binary;
using System.IO.Compression;

namespace Skirmora.Desktop;

/// <summary>
/// A sprite sheet of the game, read row by row: a PNG with four bytes per pixel, as <c>art</c> writes it. That is several times as fast as
/// the decoder for players' own pictures, and leaves less garbage.
/// </summary>
sealed class SheetFile : IDisposable
{
    const int PixelSize = Bitmap.PixelSize, Largest = 16384;

    readonly ZLibStream packed;
    byte[] row, above;

    public SheetFile(string path)
    {
        var file = File.ReadAllBytes(path);
        (Width, Height) = (ReadInt(file, 16), ReadInt(file, 20));
        if (file.AsSpan(24, 5) is not [8, 6, 0, 0, 0] || Width is <= 0 or > Largest || Height is <= 0 or > Largest)
            throw new InvalidDataException("This is no sheet of the game.");
        packed = new(JoinPixels(file), CompressionMode.Decompress);
        (row, above) = (new byte[Width * PixelSize], new byte[Width * PixelSize]);
    }

    public int Width { get; }
    public int Height { get; }

    static int ReadInt(byte[] file, int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));

    /// <summary>Joins the parts of the file that hold pixels.</summary>
    static MemoryStream JoinPixels(byte[] file)
    {
        const int signature = 8, lengthAndName = 8, check = 4;
        var end = 0;
        for (int at = signature, length; at + lengthAndName <= file.Length; at += lengthAndName + length + check)
        {
            length = ReadInt(file, at);
            ArgumentOutOfRangeException.ThrowIfNegative(length);
            if (!file.AsSpan(at + 4, 4).SequenceEqual("IDAT"u8))
                continue;
            file.AsSpan(at + lengthAndName, length).CopyTo(file.AsSpan(end));
            end += length;
        }
        return new(file, 0, end);
    }

    /// <summary>The pixels of the next row, valid until the one after it is read.</summary>
    public ReadOnlySpan<byte> ReadRow()
    {
        (row, above) = (above, row);
        var filter = packed.ReadByte();
        packed.ReadExactly(row);
        Restore(filter, row, above);
        return row;
    }

    /// <summary>Undoes the PNG filter, which stores each byte as the difference from a value predicted from its neighbours.</summary>
    static void Restore(int filter, Span<byte> row, ReadOnlySpan<byte> above)
    {
        switch (filter)
        {
            case 1:
                for (var i = PixelSize; i < row.Length; i++)
                    row[i] += row[i - PixelSize];
                break;
            case 2:
                for (var i = 0; i < row.Length; i++)
                    row[i] += above[i];
                break;
            case 3:
                for (var i = 0; i < row.Length; i++)
                    row[i] += (byte)((above[i] + (i < PixelSize ? 0 : row[i - PixelSize])) / 2);
                break;
            case 4:
                for (var i = 0; i < row.Length; i++)
                    row[i] += i < PixelSize ? above[i] : Nearest(row[i - PixelSize], above[i], above[i - PixelSize]);
                break;
        }
    }

    static byte Nearest(int left, int up, int corner)
    {
        var (toLeft, toUp, toCorner) = (Math.Abs(up - corner), Math.Abs(left - corner), Math.Abs(left + up - 2 * corner));
        return (byte)(toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner);
    }

    public void Dispose() => packed.Dispose();
}
