using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Audio;

namespace Skirmora.Desktop;

/// <summary>Makes the engine's sounds audible, as long as there is a sound device.</summary>
sealed class Speaker : IDisposable
{
    readonly Dictionary<string, SoundEffect> effects = [];

    /// <summary>When a voice starts again, it gets a new cue, so it has its own entry while the previous sound is still ringing out.</summary>
    readonly Dictionary<(Voice Voice, int Cue), Playback> playing = [];

    readonly HashSet<Clip> broken = [];

    /// <summary>The files of effects that haven't been played yet, by path.</summary>
    readonly ConcurrentDictionary<string, byte[]> unheard = [];
    readonly SoundDevice device = new();
    bool isSilent;

    /// <summary>Reads all effects during the first frames, in the background, so that none has to wait for the disk when it is played.</summary>
    public void ReadEffects() => Task.Run(() =>
    {
        foreach (var path in Content.List("sounds", ".wav"))
            if (Content.Find(path) is { } file)
                unheard[file] = File.ReadAllBytes(file);
    });

    /// <summary>Called once a frame: starts, updates and ends sounds to match the engine's voices.</summary>
    public void Follow()
    {
        if (isSilent)
            return;
        if (!device.Follow())
        {
            // Whatever was playing has ended with the device. The voices that still play when there is one again start over.
            EndAll();
            return;
        }
        for (var i = 0; i < Sounds.Voices.Count && !isSilent; i++)
            Follow(Sounds.Voices[i]);
        foreach (var (part, playback) in playing)
            if (!(part.Voice.IsPlaying && part.Voice.Cue == part.Cue) && playback.HasRungOut())
            {
                playing.Remove(part);
                playback.Dispose();
            }
    }

    void Follow(Voice voice)
    {
        if (broken.Contains(voice.Clip!))
            return;
        try
        {
            Find(voice).Follow(voice);
        }
        catch (NoAudioHardwareException)
        {
            isSilent = true;
            Log.Info("There is no sound device, so the game is silent.");
        }
        catch (Exception error) when (error is IOException or ArgumentException or InvalidOperationException)
        {
            broken.Add(voice.Clip!);
            Log.Error($"'{voice.Clip!.Path}' can't be played: {error.Message}");
        }
    }

    Playback Find(Voice voice) =>
        playing.TryGetValue((voice, voice.Cue), out var playback) ? playback : playing[(voice, voice.Cue)] = Start(voice);

    Playback Start(Voice voice)
    {
        if (voice.Clip!.File.EndsWith(".ogg"))
            return new StreamPlayback(voice);
        var output = Find(voice.Clip!).CreateInstance();
        output.IsLooped = voice.IsLooping;
        return new Playback { Output = output };
    }

    SoundEffect Find(Clip clip)
    {
        if (effects.TryGetValue(clip.File, out var effect))
            return effect;
        using Stream file = unheard.TryRemove(clip.File, out var bytes) ? new MemoryStream(bytes) : File.OpenRead(clip.File);
        return effects[clip.File] = SoundEffect.FromStream(file);
    }

    void EndAll()
    {
        foreach (var playback in playing.Values)
            playback.Dispose();
        playing.Clear();
    }

    public void Dispose()
    {
        EndAll();
        foreach (var effect in effects.Values)
            effect.Dispose();
    }
}
