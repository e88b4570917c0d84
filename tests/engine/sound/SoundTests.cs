using System.Text;

namespace Skirmora.Engine.Tests;

public sealed class SoundTests : EngineTest
{
    readonly string gameContent = Content.Folder;
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public SoundTests()
    {
        Content.Folder = folder.FullName;
        Write("half.wav", file =>
        {
            file.Write("RIFF\0\0\0\0WAVELIST"u8);
            file.Write(3);
            file.Write("odd\0fmt "u8);
            file.Write(16);
            file.Write([1, 0, 1, 0]);
            file.Write(22050);
            file.Write(44100);
            file.Write([2, 0, 16, 0]);
            file.Write("data"u8);
            file.Write(22050);
            file.Write(new byte[22050]);
        });
        Write("long.ogg", file =>
        {
            file.Write("OggS\0\u0002"u8);
            file.Write(new byte[22]);
            file.Write("\u0001vorbis\0\0\0\0\u0002"u8);
            file.Write(48000);
            file.Write(new byte[100000]);
            file.Write("OggS\0\u0004"u8);
            file.Write(48000L * 90);
            file.Write(new byte[500]);
        });
    }

    public override void Dispose()
    {
        Content.Folder = gameContent;
        folder.Delete(recursive: true);
        base.Dispose();
    }

    void Write(string name, Action<BinaryWriter> content)
    {
        using var file = new BinaryWriter(File.Create(Path.Combine(folder.FullName, name)), Encoding.Latin1);
        content(file);
    }

    static Clip Clip(string name) => Sounds.Find(name)!;

    [Fact]
    public void AClipKnowsItsLength()
    {
        Assert.Equal((0.5f, 90f), (Clip("half.wav").Length, Clip("long.ogg").Length));
        Assert.Null(Sounds.Find("none.wav"));

        Write("cut.wav", file => file.Write("RIFF"u8));
        Assert.Equal(0, Clip("cut.wav").Length);
        Assert.Single(Errors);
        Errors.Clear();
    }

    [Fact]
    public void AOneShotEndsAfterItsClip()
    {
        Sounds.Play(Clip("half.wav"), Sounds.Effects, pitch: 0.5f);
        Sounds.Play(Clip("half.wav"), Sounds.Effects);
        App.Frame(0.45f);
        Assert.Equal([0.5f, 1], Pitches);
        App.Frame(0.1f);
        Assert.Equal([0.5f], Pitches);

        // The next clip reuses the voice of the one that has ended, but plays from its own start.
        Sounds.Play(Clip("half.wav"), Sounds.Ui, pitch: 2);
        App.Frame(0.2f);
        Assert.Equal([0.5f, 2], Pitches);
        Assert.Equal((Sounds.Ui, 0.4f), (Sounds.Voices[1].Channel, Sounds.Voices[1].Position));
        App.Frame(0.5f);
        Assert.Empty(Sounds.Voices);
    }

    /// <summary>The window looks for new sounds after each frame, so even the shortest must last until then.</summary>
    [Fact]
    public void ASoundThatIsShorterThanAFrameIsNotOverBeforeItIsHeard()
    {
        Scenes.Current.Add(new SceneObject { Components = { new Bell() } });
        App.Frame(2);
        Assert.Single(Sounds.Voices);
        App.Frame(2);
        Assert.Empty(Sounds.Voices);
    }

    sealed class Bell : Component, IFrame
    {
        void IFrame.Frame()
        {
            Sounds.Play(Clip("half.wav"), Sounds.Effects);
            Destroy();
        }
    }

    static IEnumerable<float> Pitches => Sounds.Voices.Select(voice => voice.Pitch);

    [Fact]
    public void ALoopGoesOnUntilItIsStopped()
    {
        var voice = new Voice(Sounds.Music) { Clip = Clip("half.wav"), IsLooping = true };
        voice.Play();
        var cue = voice.Cue;
        App.Frame(0.75f);
        Assert.Equal((0.25f, cue), (voice.Position, voice.Cue));

        voice.Position = 0.4f;
        Assert.NotEqual(cue, voice.Cue);
        voice.Stop();
        Assert.Equal((false, 0f), (voice.IsPlaying, voice.Position));
        Assert.Empty(Sounds.Voices);
    }

    [Fact]
    public void AChannelIsAsLoudAsItsParentsLetIt()
    {
        var battle = new Channel("battle music", Sounds.Music) { Volume = -20 };
        Sounds.Music.Volume = -20;
        Assert.Equal(0.01f, battle.Gain, 5);
        Sounds.Master.IsMuted = true;
        Assert.Equal(0, battle.Gain);
        Sounds.Master.IsMuted = false;
        battle.Volume = -80;
        Assert.Equal(0, battle.Gain);
    }
}
