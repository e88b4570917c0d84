using Microsoft.Xna.Framework.Audio;

namespace Skirmora.Desktop;

/// <summary>Plays an OGG file piece by piece.</summary>
sealed class StreamPlayback(Voice voice) : Playback
{
    /// <summary>How many pieces are decoded ahead. Together they last longer than any frame while a map loads.</summary>
    const int PiecesAhead = 15;

    readonly Decoder decoder = new(voice.Clip!.File, voice.Position, voice.IsLooping);
    DynamicSoundEffectInstance? output;

    /// <summary>The library reports a stream as playing even when it has run out of data, so this checks the data.</summary>
    protected override bool IsSilent => output is not { PendingBufferCount: > 0 };

    public override void Follow(Voice voice)
    {
        decoder.Cutoff = CutoffOf(voice.Channel);
        while (decoder.Take() is { } piece)
        {
            Output = output ??= new(decoder.SampleRate, (AudioChannels)decoder.Channels);
            output.SubmitBuffer(piece.Bytes, 0, piece.Count);
            decoder.GiveBack(piece);
        }
        decoder.Continue(PiecesAhead - (output?.PendingBufferCount ?? 0));
        base.Follow(voice);
    }

    /// <summary>The frequency below which the channel and its parents cut off sound, as a share of the highest audible one.</summary>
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
        decoder.Dispose();
    }
}
