using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

public class DecoderTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MusicEndsUnlessItIsRepeated(bool isLooping)
    {
        var clip = Sounds.Find("sounds/battle-1.ogg")!;
        using var decoder = new Decoder(clip.File, clip.Length - 0.5f, isLooping);
        Assert.Equal(isLooping ? 2 : 0.5, SecondsOf(decoder), tolerance: 0.11);
    }

    [Fact]
    public void AMissingFileIsReportedToWhoWantsToHearIt()
    {
        using var decoder = new Decoder("missing.ogg", 0, isLooping: false);
        Assert.ThrowsAny<IOException>(() => SecondsOf(decoder));
    }

    /// <summary>Asks the decoder for two seconds of sound, and returns how many it delivers.</summary>
    static double SecondsOf(Decoder decoder)
    {
        var samples = 0;
        for (var turn = 0; turn < 20; turn++)
        {
            decoder.Continue(1);
            Patience.Until(() => !decoder.IsBusy);
            if (decoder.Take() is not { } piece)
                continue;
            samples += piece.Count / sizeof(short) / decoder.Channels;
            decoder.GiveBack(piece);
        }
        decoder.Continue(1);
        return (double)samples / decoder.SampleRate;
    }
}
