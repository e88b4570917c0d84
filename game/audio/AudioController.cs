using System.Text.Json.Nodes;
using SoundType = Skirmora.Quillfen.Sound.SoundEffect.SoundType;

namespace Skirmora.Quillfen.Sound;

/// <summary>The real audio service. <see cref="NullAudioController"/> is the silent one.</summary>
public sealed class AudioController : Audio
{
    public enum GameMusic
    {
        MainTheme,
        BattleTheme,
    }

    /// <summary>Volumes in decibels.</summary>
    const float OnVolume = -3, BattleOnVolume = 0, HeldBack = -20;

    /// <summary>How many seconds it takes to turn the music down for another sound, and up again.</summary>
    const float Going = 0.3f, Returning = 1.5f;

    /// <summary>A sound isn't repeated within this many seconds.</summary>
    const float MinTimeBetweenIdenticalSounds = 0.1f;

    /// <summary>The usual speed of a crossfade. At 1 it takes about a second.</summary>
    const float BlendSpeed = 0.3f;
    const float LowestTone = 10, HighestTone = 22000;
    const string SettingsKey = "SoundSettings";

    readonly Dictionary<SoundId, SoundEffect> sounds = SoundEffect.ReadTable();

    /// <summary>The channel for the music of both the menu and the battle, so that both are turned down together.</summary>
    readonly Channel music = new("themes", Sounds.Music);
    MusicPlayer mainMusic = null!, battleMusic = null!;
    GameMusic? currentMusic;
    Tween? stepBack;

    /// <summary>The countdown sound before a match, or before a contest begins or ends. It stops with the match or the contest.</summary>
    Voice? countdown;

    public override bool MusicEnabled
    {
        get => IsHeard(Sounds.Music);
        set
        {
            if (value)
            {
                mainMusic.Restart();
                battleMusic.Restart();
            }
            Switch(Sounds.Music, value);
        }
    }

    public override bool EffectsEnabled { get => IsHeard(Sounds.Effects); set => Switch(Sounds.Effects, value); }
    public override bool UiEffectsEnabled { get => IsHeard(Sounds.Ui); set => Switch(Sounds.Ui, value); }

    static bool IsHeard(Channel channel) => channel.Volume > Channel.Silence;
    static void Switch(Channel channel, bool isOn) => channel.Volume = isOn ? OnVolume : Channel.Silence;

    protected override void Created()
    {
        mainMusic = new(Object, music, "main music", OnVolume);
        battleMusic = new(Object, music, "battle music", BattleOnVolume);
        MusicEnabled = EffectsEnabled = UiEffectsEnabled = true;
        AudioLocator.Provide(this);
    }

    protected override void Activated()
    {
        Hear(Multiplayer.OnLeft, StopCountdown);
        Hear(LeaderboardController.OnRoundFinished, StopCountdown);
        Hear(LiveMissionController.OnLiveMissionFinished, StopCountdown);
    }

    void StopCountdown() => countdown?.Stop();

    public override void PlaySound(SoundId soundId, float overrideVolumeScale = Default)
    {
        if (Find(soundId) is not { } sound
            || !Dice.Effects.Chance(sound.PlayProbability)
            || Time.Real - sound.LastPlayTime < MinTimeBetweenIdenticalSounds
            || Sounds.Find(sound.Path) is not { } clip)
            return;
        sound.LastPlayTime = Time.Real;
        var volume = overrideVolumeScale > Default ? overrideVolumeScale : sound.VolumeScale;
        var pitch = sound.Pitch * (1 + Dice.Effects.Float(-sound.PitchSpread, sound.PitchSpread));
        if (volume <= 0)
            volume = 1;
        if (soundId is SoundId.BattleCountdown or SoundId.Countdown)
            (countdown = new(ChannelOf(sound.Type)) { Clip = clip, Volume = volume, Pitch = pitch }).Play();
        else
            Sounds.Play(clip, ChannelOf(sound.Type), volume, pitch);
        if (sound.IsJingle)
            StepBack(clip.Length);
    }

    /// <summary>Turns the music down for a jingle, and up again as the jingle fades.</summary>
    void StepBack(float seconds)
    {
        stepBack?.Stop();
        stepBack = Object.Sequence()
            .Then(Fade(music.Volume, HeldBack, Going))
            .Pause(Math.Max(0, seconds - Going - Returning))
            .Then(Fade(HeldBack, 0, Returning));
    }

    public override void HoldBackMusic(bool isHeldBack)
    {
        stepBack?.Stop();
        stepBack = Fade(music.Volume, isHeldBack ? HeldBack : 0, isHeldBack ? Going : Returning);
    }

    Tween Fade(float from, float to, float seconds) => Object.Tween(music, from, to, seconds, static (music, value) => music.Volume = value);

    SoundEffect? Find(SoundId soundId)
    {
        if (sounds.TryGetValue(soundId, out var sound))
            return sound;
        Log.Warning($"Unable to play sound with SoundId '{soundId}', not found!");
        return null;
    }

    static Channel ChannelOf(SoundType type) => type switch
    {
        SoundType.Effect => Sounds.Effects,
        SoundType.Ui => Sounds.Ui,
        _ => Sounds.Music,
    };

    public override void PlayDelayedSound(SoundId soundId, float delay, float overrideVolumeScale = Default) =>
        After(delay, () => PlaySound(soundId, overrideVolumeScale));

    public override Voice? CreateLoop(SoundId soundId) => Find(soundId) is { } sound && Sounds.Find(sound.Path) is { } clip
        ? new(ChannelOf(sound.Type)) { Clip = clip, Volume = sound.VolumeScale, Pitch = sound.Pitch, IsLooping = true }
        : null;

    public override Clip? GetAudioClip(SoundId soundId) => Find(soundId) is { } sound ? Sounds.Find(sound.Path) : null;

    public override void SetGameMusic(GameMusic musicType)
    {
        if (musicType == currentMusic)
            return;
        currentMusic = musicType;
        var (next, last) = musicType == GameMusic.MainTheme ? (mainMusic, battleMusic) : (battleMusic, mainMusic);
        next.BeginTurn(BlendSpeed);
        last.EndTurn(BlendSpeed);
    }

    public override void SwitchMusicClipAndPlay(SoundId soundId, GameMusic battleTheme, float playTime)
    {
        if (Find(soundId) is { } sound && Sounds.Find(sound.Path) is { } clip)
            PlayerOf(battleTheme).Play(clip, sound.VolumeScale, playTime);
    }

    public override void SmoothlySwitchMusicAudioClipOnSource(SoundId soundId, float overrideBlendSpeed = Default, float playtime = 0)
    {
        if (Find(soundId) is not { } sound || Sounds.Find(sound.Path) is not { } clip)
            return;
        var player = PlayerOf(sound.Type == SoundType.MainMusic ? GameMusic.MainTheme : GameMusic.BattleTheme);
        player.BlendTo(clip, sound.VolumeScale, playtime, overrideBlendSpeed > 0 ? overrideBlendSpeed : BlendSpeed);
    }

    public override void BlendMusicAudioSourceVolume(GameMusic musicType, float targetVolume, float duration) =>
        PlayerOf(musicType).Fade(targetVolume, duration);

    MusicPlayer PlayerOf(GameMusic music) => music == GameMusic.MainTheme ? mainMusic : battleMusic;

    public override void SetMusicHighPassFreq(float herz) =>
        Sounds.Music.HighPass = (herz - LowestTone) / (HighestTone - LowestTone);

    // Doesn't change the sound settings, because if they were saved in the meantime, the game would stay muted.
    public override void SetMuteState(bool mute) => Sounds.Master.IsMuted = mute;

    public override void SaveValues() => SavedRecord.Save(SettingsKey, new JsonObject
    {
        ["PlayMusic"] = MusicEnabled,
        ["PlayEffects"] = EffectsEnabled,
        ["PlayUiEffects"] = UiEffectsEnabled,
    });

    public override void LoadValues() => SavedRecord.Load(SettingsKey, saved =>
    {
        MusicEnabled = saved.Bool("PlayMusic", missing: true);
        EffectsEnabled = saved.Bool("PlayEffects", missing: true);
        UiEffectsEnabled = saved.Bool("PlayUiEffects", missing: true);
    });
}
