using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using NVorbis;

namespace Skirmora.Desktop;

/// <summary>Plays an OGG file, which is decoded piece by piece.</summary>
sealed class StreamPlayback : Playback
{
    /// <summary>Longer than a frame lasts while a map is loaded.</summary>
    const int PiecesAhead = 15;
    const float PieceSeconds = 0.1f;

    readonly VorbisReader reader;
    readonly DynamicSoundEffectInstance output;
    readonly float[] samples;
    readonly byte[] piece;
    readonly HighPass[] filters;
    readonly Seam[] seams;

    public StreamPlayback(Voice voice) : this(voice, new VorbisReader(voice.Clip!.File)) { }

    StreamPlayback(Voice voice, VorbisReader reader) : this(voice, reader, new(reader.SampleRate, (AudioChannels)reader.Channels)) { }

    StreamPlayback(Voice voice, VorbisReader reader, DynamicSoundEffectInstance output) : base(voice, output)
    {
        (this.reader, this.output) = (reader, output);
        samples = new float[(int)(reader.SampleRate * PieceSeconds) * reader.Channels];
        piece = new byte[samples.Length * sizeof(short)];
        filters = new HighPass[reader.Channels];
        seams = new Seam[reader.Channels];
        // The reader can't seek to its start before it has read anything.
        if (voice.Position > 0)
            reader.TimePosition = TimeSpan.FromSeconds(voice.Position);
    }

    /// <summary>A stream counts as playing even when nothing more comes.</summary>
    protected override bool IsSilent => output.PendingBufferCount == 0;

    public override void Follow(Voice voice)
    {
        while (output.PendingBufferCount < PiecesAhead && Read(voice) is > 0 and var count)
            output.SubmitBuffer(piece, 0, count * sizeof(short));
        base.Follow(voice);
    }

    /// <summary>Decodes the next piece and tells how many samples it has.</summary>
    int Read(Voice voice)
    {
        var count = reader.ReadSamples(samples, 0, samples.Length);
        if (count == 0 && voice.IsLooping)
        {
            reader.TimePosition = TimeSpan.Zero;
            count = reader.ReadSamples(samples, 0, samples.Length);
            for (var i = 0; i < seams.Length; i++)
                seams[i].Close(samples[i]);
        }
        var cutoff = CutoffOf(voice.Channel);
        var to = MemoryMarshal.Cast<byte, short>(piece.AsSpan());
        for (var i = 0; i < count; i++)
        {
            var sample = seams[i % seams.Length].Pass(samples[i]);
            if (cutoff > 0)
                sample = filters[i % filters.Length].Pass(sample, cutoff);
            to[i] = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
        }
        return count;
    }

    /// <summary>The share of the highest tone that can be heard below which the channel and its parents cut.</summary>
    static float CutoffOf(Channel? channel)
    {
        var cutoff = 0f;
        for (; channel != null; channel = channel.Parent)
            cutoff = Math.Max(cutoff, channel.HighPass);
        return cutoff;
    }

    public override void Dispose()
    {
        base.Dispose();
        reader.Dispose();
    }
}
