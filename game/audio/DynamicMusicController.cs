using GameMusic = Skirmora.Quillfen.Sound.AudioController.GameMusic;

namespace Skirmora.Quillfen.Sound;

/// <summary>Chooses the music of the screens and of the battle: lively pieces during a contest, calm ones in between.</summary>
public sealed class DynamicMusicController : Component
{
    /// <summary>The last seconds before a contest begins or ends, during which the music fades to <see cref="FadedVolume"/>.</summary>
    const int SecondsOfFade = 9;
    const float FadedVolume = 0.1f;

    readonly Dictionary<PlayScene, (Playlist Contest, Playlist Pause)> dynamicSoundSets = new()
    {
        [PlayScene.Level_01_VolcanoIsland] =
            (new(SoundId.VolcanoIslandBattleMusic, SoundId.BattleTheme01), new(SoundId.VolcanoIslandCooldownMusic)),
        [PlayScene.Level_02_MagicForest] =
            (new(SoundId.MagicForestBattleMusic, SoundId.BattleTheme01), new(SoundId.MagicForestCooldownMusic, SoundId.ForestMusic)),
        [PlayScene.Level_03_ThunderIsland] =
            (new(SoundId.ThunderIslandBattleMusic, SoundId.BattleTheme02), new(SoundId.ThunderIslandCooldownMusic)),
    };

    /// <summary>Where each piece was interrupted, in seconds. It continues from there; otherwise players would only ever hear its beginning.</summary>
    readonly Dictionary<SoundId, float> places = [];

    /// <summary>
    /// The piece for the current contest, or for the time between contests. After the music of a special moment, it continues as if it had been
    /// playing all along.
    /// </summary>
    SoundId currentMusicClipSoundId = SoundId.BattleTheme01;
    double begun;

    /// <summary>The piece of battle music that is playing; null in the menu.</summary>
    SoundId? current;

    public static DynamicMusicController? Instance { get => field.OrNone(); private set; }

    static Audio Audio => AudioLocator.GetAudio();

    static bool IsContest => LiveMissionController.Instance?.CurrentLiveMission != null;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
        Hear(LiveMissionController.OnLiveMissionTimerTicked, HandleOnLiveMissionTimerTicked);
    }

    void HandleOnGameScreenChanged(GameScreen gameScreen)
    {
        switch (gameScreen)
        {
            case GameScreen.MainScreen:
                PlayMenuMusic(SoundId.MainTheme);
                break;
            case GameScreen.Shop:
                PlayMenuMusic(SoundId.ShopMusic);
                break;
            case GameScreen.TreasureChamber:
                PlayMenuMusic(SoundId.MainMenuMusic);
                break;
            case GameScreen.Upgrades:
                // Doesn't fade out the battle's music yet: after a round, that continues until the treasure room has opened.
                Audio.SwitchMusicClipAndPlay(SoundId.MainMenuMusic, GameMusic.MainTheme, 0);
                break;
            case GameScreen.Battle or GameScreen.Leaderboard:
                SwitchToBattleMusic();
                break;
        }
    }

    /// <summary>Starts the contest's music at once, together with the horn.</summary>
    void HandleOnLiveMissionStarted(LiveMissionData mission)
    {
        ChoosePiece(isContest: true);
        current = currentMusicClipSoundId;
        Audio.SwitchMusicClipAndPlay(currentMusicClipSoundId, GameMusic.BattleTheme, Place);
    }

    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        ChoosePiece(isContest: false);
        Play(currentMusicClipSoundId, Place);
    }

    void HandleOnLiveMissionTimerTicked(TimeSpan left, bool isPause)
    {
        if (left.TotalSeconds == SecondsOfFade && (!isPause || LiveMissionController.FitsIntoRound(SecondsOfFade)))
            Audio.BlendMusicAudioSourceVolume(GameMusic.BattleTheme, FadedVolume, SecondsOfFade);
    }

    /// <summary>Crossfades to the menu's music.</summary>
    public void PlayMenuMusic(SoundId menuMusic)
    {
        current = null;
        Audio.SwitchMusicClipAndPlay(menuMusic, GameMusic.MainTheme, 0);
        Audio.SetGameMusic(GameMusic.MainTheme);
    }

    /// <summary>Crossfades to a piece that belongs to the current map.</summary>
    public void SwitchToBattleMusic()
    {
        ChoosePiece(IsContest);
        Play(currentMusicClipSoundId, Place);
        Audio.SetGameMusic(GameMusic.BattleTheme);
    }

    /// <summary>Crossfades to the music of a special moment.</summary>
    public void Play(SoundId battleMusic) => Play(battleMusic, place: 0);

    /// <summary>Ends the music of a special moment, unless another piece has already replaced it.</summary>
    public void End(SoundId battleMusic)
    {
        if (current == battleMusic)
            Play(currentMusicClipSoundId, Place);
    }

    void Play(SoundId battleMusic, float place)
    {
        current = battleMusic;
        Audio.SmoothlySwitchMusicAudioClipOnSource(battleMusic, playtime: place);
    }

    /// <summary>The current position in the piece, in seconds.</summary>
    float Place => (float)((Time.Real - begun) % Math.Max(1, Audio.GetAudioClip(currentMusicClipSoundId)?.Length ?? 0));

    void ChoosePiece(bool isContest)
    {
        if (current != null)
            places[currentMusicClipSoundId] = Place;
        currentMusicClipSoundId = Next(isContest);
        begun = Time.Real - places.GetValueOrDefault(currentMusicClipSoundId);
    }

    SoundId Next(bool isContest)
    {
        if (!MatchRules.Now.IsWholeRound)
            return SoundId.BattleTheme01;
        return NetworkController.Instance is { } network && dynamicSoundSets.TryGetValue(network.CurrentPlayScene, out var set)
            ? (isContest ? set.Contest : set.Pause).Next()
            : isContest ? SoundId.BattleTheme01 : SoundId.BattleTheme02;
    }
}
