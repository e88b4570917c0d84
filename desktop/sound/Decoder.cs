using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using NVorbis;

namespace Skirmora.Desktop;

/// <summary>Opens and decodes an OGG file in the background, so that no frame waits for it.</summary>
/// <param name="position">In seconds.</param>
sealed class Decoder(string file, float position, bool isLooping) : IDisposable
{
    const float PieceSeconds = 0.1f;

    /// <param name="Count">How many of its bytes hold sound.</param>
    public readonly record struct Piece(byte[] Bytes, int Count);

    readonly ConcurrentQueue<Piece> ready = [];
    readonly ConcurrentQueue<byte[]> free = [];
    Task work = Task.CompletedTask;
    int wanted;

    // Only used in the background.
    VorbisReader? reader;
    float[] samples = [];
    HighPass[] filters = [];
    Seam[] seams = [];

    /// <summary>How much of the low frequencies is cut off in everything decoded from now on.</summary>
    public volatile float Cutoff;

    // Set once the first piece is ready.
    public int SampleRate { get; private set; }
    public int Channels { get; private set; }

    public bool IsBusy => !work.IsCompleted;

    /// <summary>The next piece, if one is ready.</summary>
    public Piece? Take() => ready.TryDequeue(out var piece) ? piece : null;

    /// <summary>Returns a piece so that its memory can be reused.</summary>
    public void GiveBack(Piece piece) => free.Enqueue(piece.Bytes);

    /// <summary>Decodes this many more pieces, unless it is still busy. Rethrows any exception from the previous run.</summary>
    public void Continue(int pieces)
    {
        if (IsBusy || pieces <= 0)
            return;
        work.GetAwaiter().GetResult();
        wanted = pieces;
        work = Task.Run(Decode);
    }

    void Decode()
    {
        reader ??= Open();
        for (; wanted > 0 && Read(reader) is > 0 and var count; wanted--)
            ready.Enqueue(Convert(count));
    }

    VorbisReader Open()
    {
        var opened = new VorbisReader(file);
        (SampleRate, Channels) = (opened.SampleRate, opened.Channels);
        samples = new float[(int)(SampleRate * PieceSeconds) * Channels];
        filters = new HighPass[Channels];
        seams = new Seam[Channels];
        // The reader can't seek to its start before it has read anything.
        if (position > 0)
            opened.TimePosition = TimeSpan.FromSeconds(position);
        return opened;
    }

    /// <summary>Returns how many samples were read.</summary>
    int Read(VorbisReader source)
    {
        var count = source.ReadSamples(samples, 0, samples.Length);
        if (count > 0 || !isLooping)
            return count;
        source.TimePosition = TimeSpan.Zero;
        count = source.ReadSamples(samples, 0, samples.Length);
        for (var i = 0; i < seams.Length; i++)
            seams[i].Close(samples[i]);
        return count;
    }

    Piece Convert(int count)
    {
        var bytes = free.TryDequeue(out var used) ? used : new byte[samples.Length * sizeof(short)];
        var to = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
        var cutoff = Cutoff;
        for (var i = 0; i < count; i++)
        {
            var sample = seams[i % seams.Length].Pass(samples[i]);
            if (cutoff > 0)
                sample = filters[i % filters.Length].Pass(sample, cutoff);
            to[i] = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
        }
        return new(bytes, count * sizeof(short));
    }

    /// <summary>Closes the file as soon as the background work is done.</summary>
    public void Dispose() => work.ContinueWith(_ => reader?.Dispose(), TaskScheduler.Default);
}
