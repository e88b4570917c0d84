namespace Skirmora.Quillfen.Sound;

/// <summary>Used when there is no real audio service. Plays nothing, but stores which kinds of sound are switched on.</summary>
public sealed class NullAudioController : Audio
{
    public override bool MusicEnabled { get; set; }
    public override bool EffectsEnabled { get; set; }
    public override bool UiEffectsEnabled { get; set; }

    public override void PlaySound(SoundId soundId, float overrideVolumeScale = Default) { }
    public override void PlayDelayedSound(SoundId soundId, float delay, float overrideVolumeScale = Default) { }
    public override Voice? CreateLoop(SoundId soundId) => null;
    public override void SetGameMusic(AudioController.GameMusic musicType) { }
    public override void SwitchMusicClipAndPlay(SoundId soundId, AudioController.GameMusic battleTheme, float playTime) { }
    public override void SmoothlySwitchMusicAudioClipOnSource(SoundId soundId, float overrideBlendSpeed = Default, float playtime = 0) { }
    public override void BlendMusicAudioSourceVolume(AudioController.GameMusic musicType, float targetVolume, float duration) { }
    public override void SetMusicHighPassFreq(float herz) { }
    public override void HoldBackMusic(bool isHeldBack) { }
    public override void SetMuteState(bool mute) { }
    public override Clip? GetAudioClip(SoundId soundId) => null;
    public override void SaveValues() { }
    public override void LoadValues() { }
}
