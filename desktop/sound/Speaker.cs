using Microsoft.Xna.Framework.Audio;

namespace Skirmora.Desktop;

/// <summary>Makes heard what the engine plays. Without a sound device it says so once and stays silent.</summary>
sealed class Speaker : IDisposable
{
    readonly Dictionary<string, SoundEffect> effects = [];
    readonly Dictionary<Voice, Playback> playing = [];
    readonly List<Voice> ended = [];
    bool isSilent;

    /// <summary>Once a frame: begins, changes and ends sounds as the voices say.</summary>
    public void Follow()
    {
        if (isSilent)
            return;
        for (var i = 0; i < Sounds.Voices.Count; i++)
            Follow(Sounds.Voices[i]);

        foreach (var (voice, playback) in playing)
            if (!voice.IsPlaying && playback.HasRungOut())
                ended.Add(voice);
        foreach (var voice in ended)
            if (playing.Remove(voice, out var playback))
                playback.Dispose();
        ended.Clear();
    }

    void Follow(Voice voice)
    {
        var isKnown = playing.TryGetValue(voice, out var playback);
        if (playback == null || playback.Cue != voice.Cue)
        {
            playback?.Dispose();
            if (isKnown)
                playing.Remove(voice);
            if (Start(voice) is not { } started)
                return;
            playing.Add(voice, playback = started);
        }
        playback.Follow(voice);
    }

    Playback? Start(Voice voice)
    {
        try
        {
            if (voice.Clip!.File.EndsWith(".ogg"))
                return new StreamPlayback(voice);
            var output = Find(voice.Clip).CreateInstance();
            output.IsLooped = voice.IsLooping;
            return new Playback(voice, output);
        }
        catch (NoAudioHardwareException)
        {
            isSilent = true;
            Log.Info("There is no sound device, so the game is silent.");
        }
        catch (Exception error) when (error is IOException or ArgumentException or InvalidOperationException)
        {
            Log.Error($"'{voice.Clip!.Path}' can't be played: {error.Message}");
        }
        return null;
    }

    SoundEffect Find(Clip clip)
    {
        if (effects.TryGetValue(clip.File, out var effect))
            return effect;
        using var file = File.OpenRead(clip.File);
        return effects[clip.File] = SoundEffect.FromStream(file);
    }

    public void Dispose()
    {
        foreach (var playback in playing.Values)
            playback.Dispose();
        foreach (var effect in effects.Values)
            effect.Dispose();
    }
}
