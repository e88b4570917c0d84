namespace Skirmora.Tests;

public sealed class AudioLocatorTests : GameTest
{
    [Fact]
    public void SomebodyAlwaysTakesTheSounds()
    {
        var silence = AudioLocator.GetAudio();
        silence.PlaySound(SoundId.Button);
        silence.EffectsEnabled = true;
        Assert.Equal((false, true), (silence.MusicEnabled, silence.EffectsEnabled));

        var service = Add(new NullAudioController());
        AudioLocator.Provide(service);
        Assert.Same(service, AudioLocator.GetAudio());

        service.Object.Destroy();
        App.Frame();
        Assert.Same(silence, AudioLocator.GetAudio());
        Assert.Empty(Lines);

        AudioLocator.Provide(null);
        Assert.Equal(2, Lines.Count);
    }
}
