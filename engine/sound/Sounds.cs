namespace Skirmora.Engine;

/// <summary>Everything that is playing at the moment, even if there is no sound device.</summary>
public static class Sounds
{
    static readonly Dictionary<string, Clip> Clips = [];

    static Sounds()
    {
        Content.FolderChanged += Clips.Clear;
        App.OnRestart(Reset);
    }

    /// <summary>All sound passes through here.</summary>
    public static Channel Master { get; } = new("master");

    public static Channel Music { get; } = new("music", Master);
    public static Channel Effects { get; } = new("effects", Master);

    /// <summary>The sounds of buttons and screens.</summary>
    public static Channel Ui { get; } = new("ui", Master);

    /// <summary>All playing voices. The window reads them every frame to make them audible.</summary>
    public static IReadOnlyList<Voice> Voices => Playing;

    internal static List<Voice> Playing { get; } = [];

    /// <summary>Voices that have finished playing and can be reused.</summary>
    internal static Stack<Voice> Spare { get; } = [];

    /// <summary>The clip at a path in the content folder. Logs a warning and returns null if there is no such file.</summary>
    public static Clip? Find(string path)
    {
        if (!Clips.TryGetValue(path, out var clip) && Content.Find(path) is { } file)
            Clips[path] = clip = new(path, file);
        return clip;
    }

    /// <summary>Plays a clip once, to its end. To stop it early, use a <see cref="Voice"/> instead.</summary>
    public static void Play(Clip clip, Channel channel, float volume = 1, float pitch = 1)
    {
        var voice = Spare.TryPop(out var spare) ? spare : new(channel) { IsLent = true };
        (voice.Channel, voice.Clip, voice.Volume, voice.Pitch) = (channel, clip, volume, pitch);
        voice.Play();
    }

    /// <summary>Advances everything that is playing by this much real time.</summary>
    internal static void Advance(float seconds)
    {
        for (var i = Playing.Count - 1; i >= 0; i--)
            Playing[i].Advance(seconds);
    }

    static void Reset()
    {
        for (var i = Playing.Count - 1; i >= 0; i--)
            Playing[i].Stop();
        foreach (var channel in (Channel[])[Master, Music, Effects, Ui])
            (channel.Volume, channel.HighPass, channel.IsMuted) = (0, 0, false);
    }
}
