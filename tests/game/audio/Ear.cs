using GameMusic = Skirmora.Quillfen.Sound.AudioController.GameMusic;

namespace Skirmora.Tests;

/// <summary>Writes down what would be heard: "Drums", "Drums+0.7" after 0.7 seconds, "Drums*2" at volume 2, "~BattleTheme02" as music.</summary>
sealed class Ear : Audio
{
    readonly List<string> heard = [];

    public override bool MusicEnabled { get; set; }
    public override bool EffectsEnabled { get; set; }
    public override bool UiEffectsEnabled { get; set; }

    /// <summary>Everything heard since the last call, sorted by name.</summary>
    public string Tell()
    {
        var all = string.Join(" ", heard.Order(StringComparer.Ordinal));
        heard.Clear();
        return all;
    }

    public override void PlaySound(SoundId soundId, float overrideVolumeScale = Default) => PlayDelayedSound(soundId, 0, overrideVolumeScale);

    public override void PlayDelayedSound(SoundId soundId, float delay, float overrideVolumeScale = Default) =>
        heard.Add(FormattableString.Invariant($"{soundId}{(delay > 0 ? $"+{delay:0.##}" : "")}{(overrideVolumeScale > Default ? $"*{overrideVolumeScale}" : "")}"));

    public override void SwitchMusicClipAndPlay(SoundId soundId, GameMusic battleTheme, float playTime) => heard.Add($"~{soundId}");
    public override void SmoothlySwitchMusicAudioClipOnSource(SoundId soundId, float overrideBlendSpeed = Default, float playtime = 0) => heard.Add($"~{soundId}");
    public override Voice? CreateLoop(SoundId soundId) => null;
    public override Clip? GetAudioClip(SoundId soundId) => null;
    public override void SetGameMusic(GameMusic musicType) { }
    public override void BlendMusicAudioSourceVolume(GameMusic musicType, float targetVolume, float duration) { }
    public override void SetMusicHighPassFreq(float herz) { }
    public override void HoldBackMusic(bool isHeldBack) { }
    public override void SetMuteState(bool mute) { }
    public override void SaveValues() { }
    public override void LoadValues() { }
}
