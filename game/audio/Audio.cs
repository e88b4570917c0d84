namespace Skirmora.Quillfen.Sound;

/// <summary>Plays all sounds and music of the game. Get it from <see cref="AudioLocator"/>.</summary>
public abstract class Audio : Component
{
    /// <summary>Stands for the sound's own volume or speed.</summary>
    public const float Default = -1;

    public abstract bool MusicEnabled { get; set; }
    public abstract bool EffectsEnabled { get; set; }
    public abstract bool UiEffectsEnabled { get; set; }

    /// <param name="overrideVolumeScale">A factor that may exceed 1, or <see cref="Default"/>.</param>
    public abstract void PlaySound(SoundId soundId, float overrideVolumeScale = Default);

    /// <param name="delay">In seconds.</param>
    public abstract void PlayDelayedSound(SoundId soundId, float delay, float overrideVolumeScale = Default);

    /// <summary>
    /// A voice that repeats an effect at the volume in the table, for the caller to play, change and stop. Null while there is no sound.
    /// </summary>
    public abstract Voice? CreateLoop(SoundId soundId);

    /// <summary>Crossfades to the music of the menu or of the battle.</summary>
    public abstract void SetGameMusic(AudioController.GameMusic musicType);

    /// <summary>Plays another piece as the music of the menu or of the battle, starting at this many seconds.</summary>
    public abstract void SwitchMusicClipAndPlay(SoundId soundId, AudioController.GameMusic battleTheme, float playTime);

    /// <summary>Crossfades to another piece, starting at this many seconds.</summary>
    public abstract void SmoothlySwitchMusicAudioClipOnSource(SoundId soundId, float overrideBlendSpeed = Default, float playtime = 0);

    /// <summary>Fades the music of the menu or of the battle to a volume from 0 to 1, in this many seconds.</summary>
    public abstract void BlendMusicAudioSourceVolume(AudioController.GameMusic musicType, float targetVolume, float duration);

    /// <summary>Cuts off the low frequencies of the music.</summary>
    public abstract void SetMusicHighPassFreq(float herz);

    /// <summary>Silences everything, or brings back whatever is switched on.</summary>
    public abstract void SetMuteState(bool mute);

    /// <summary>Turns the music down while something else is heard, and up again afterwards.</summary>
    public abstract void HoldBackMusic(bool isHeldBack);

    public abstract Clip? GetAudioClip(SoundId soundId);

    public abstract void SaveValues();
    public abstract void LoadValues();
}
