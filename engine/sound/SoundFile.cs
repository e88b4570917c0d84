using System.Buffers;
using System.Buffers.Binary;

namespace Skirmora.Engine;

/// <summary>Finds out the length of a sound file without decoding it.</summary>
static class SoundFile
{
    const int LongestOggPage = 65307;

    /// <summary>The length in seconds. Logs an error and returns 0 if the file is neither WAV nor OGG Vorbis.</summary>
    public static float Length(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            Span<byte> start = stackalloc byte[44];
            file.ReadExactly(start);
            if (start.StartsWith("RIFF"u8))
                return WavLength(file);
            if (start.StartsWith("OggS"u8) && start[29..].StartsWith("vorbis"u8))
                return (float)OggSamples(file) / BinaryPrimitives.ReadInt32LittleEndian(start[40..]);
            Log.Error($"'{path}' is neither WAV nor OGG Vorbis.");
        }
        catch (IOException error)
        {
            Log.Error($"'{path}' can't be read: {error.Message}");
        }
        return 0;
    }

    static float WavLength(FileStream file)
    {
        var reader = new BinaryReader(file);
        var bytesPerSecond = 0;
        file.Position = 12;
        while (true)
        {
            var chunk = reader.ReadBytes(4);
            var size = reader.ReadUInt32();
            if (chunk.SequenceEqual("data"u8))
                return (float)size / bytesPerSecond;
            var next = file.Position + size + size % 2;
            if (chunk.SequenceEqual("fmt "u8))
            {
                file.Position += 8;
                bytesPerSecond = reader.ReadInt32();
            }
            file.Position = next;
        }
    }

    /// <summary>Reads the total number of samples from the header of the last page.</summary>
    static long OggSamples(FileStream file)
    {
        var lent = ArrayPool<byte>.Shared.Rent(LongestOggPage);
        var end = lent.AsSpan(0, (int)Math.Min(file.Length, LongestOggPage));
        file.Position = file.Length - end.Length;
        file.ReadExactly(end);
        var samples = BinaryPrimitives.ReadInt64LittleEndian(end[(end.LastIndexOf("OggS"u8) + 6)..]);
        ArrayPool<byte>.Shared.Return(lent);
        return samples;
    }
}
