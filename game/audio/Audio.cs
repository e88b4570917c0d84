namespace Skirmora.Quillfen.Sound;

/// <summary>Plays all sounds and music of the game. Get it from <see cref="AudioLocator"/>.</summary>
public abstract class Audio : Component
{
    /// <summary>Pass this for the sound's usual volume, or for the usual speed of a crossfade.</summary>
    public const float Default = -1;

    public abstract bool MusicEnabled { get; set; }
    public abstract bool EffectsEnabled { get; set; }
    public abstract bool UiEffectsEnabled { get; set; }

    /// <param name="overrideVolumeScale">A factor that may exceed 1, or <see cref="Default"/>.</param>
    public abstract void PlaySound(SoundId soundId, float overrideVolumeScale = Default);

    /// <param name="delay">In seconds.</param>
    public abstract void PlayDelayedSound(SoundId soundId, float delay, float overrideVolumeScale = Default);

    /// <summary>
    /// Creates a voice that repeats a sound at the volume in the sound table. The caller plays, changes and stops it. Null if the sound isn't available.
    /// </summary>
    public abstract Voice? CreateLoop(SoundId soundId);

    /// <summary>Crossfades to the music of the menu or of the battle.</summary>
    public abstract void SetGameMusic(AudioController.GameMusic musicType);

    /// <summary>Replaces the music of the menu or of the battle at once. The new piece starts at this position, in seconds.</summary>
    public abstract void SwitchMusicClipAndPlay(SoundId soundId, AudioController.GameMusic battleTheme, float playTime);

    /// <summary>Crossfades to another piece, which starts at this position, in seconds.</summary>
    public abstract void SmoothlySwitchMusicAudioClipOnSource(SoundId soundId, float overrideBlendSpeed = Default, float playtime = 0);

    /// <summary>Fades the music of the menu or of the battle to a volume from 0 to 1, in this many seconds.</summary>
    public abstract void BlendMusicAudioSourceVolume(AudioController.GameMusic musicType, float targetVolume, float duration);

    /// <summary>Sets the frequency below which the music is cut off.</summary>
    [Unused] public abstract void SetMusicHighPassFreq(float herz);

    /// <summary>Mutes everything, or restores whatever the player has switched on.</summary>
    [Unused] public abstract void SetMuteState(bool mute);

    /// <summary>Turns the music down so that something else can be heard, or turns it up again.</summary>
    public abstract void HoldBackMusic(bool isHeldBack);

    public abstract Clip? GetAudioClip(SoundId soundId);

    public abstract void SaveValues();
    public abstract void LoadValues();
}
