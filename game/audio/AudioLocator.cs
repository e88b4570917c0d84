namespace Skirmora.Quillfen.Sound;

/// <summary>Provides the audio service. If there is none, provides a silent one instead of null.</summary>
public static class AudioLocator
{
    static readonly NullAudioController Silence = new();
    static Audio? service;

    public static Audio GetAudio() => service.OrNone() ?? Silence;

    public static void Provide(Audio? audio)
    {
        service = audio.OrNone();
        if (service != null)
            return;
        Log.Warning("Audio-Service not set, returning NULL-Service!");
        Log.Warning("Make sure the AudioController-Prefab has been added to the scene!");
    }
}
