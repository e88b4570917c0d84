using GameMusic = Skirmora.Quillfen.Sound.AudioController.GameMusic;
using PlayScene = Skirmora.NetworkController.PlayScene;

namespace Skirmora.Quillfen.Sound;

/// <summary>Chooses the music of the screens and of the maps.</summary>
public sealed class DynamicMusicController : Component
{
    /// <summary>For so many seconds a piece is heard at least; a short one is repeated.</summary>
    const float LeastSeconds = 80;

    readonly Dictionary<PlayScene, Playlist> playlists = new()
    {
        [PlayScene.Level_01_VolcanoIsland] = new(SoundId.VolcanoIslandCooldownMusic, SoundId.LavaMusic, SoundId.BattleTheme01),
        [PlayScene.Level_02_MagicForest] = new(SoundId.MagicForestCooldownMusic, SoundId.ForestMusic),
        [PlayScene.Level_03_ThunderIsland] = new(SoundId.ThunderIslandCooldownMusic, SoundId.ThunderIslandBattleMusic),
    };

    /// <summary>The last one that was chosen for the map.</summary>
    SoundId piece = SoundId.BattleTheme01;
    double pieceBegan;

    /// <summary>What is played of the battle's music; none in the menu.</summary>
    SoundId? current;

    public static DynamicMusicController? Instance { get => field.OrNone(); private set; }

    static Audio Audio => AudioLocator.GetAudio();

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);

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
                // After a battle its music goes on until the main screen.
                Audio.SwitchMusicClipAndPlay(SoundId.MainMenuMusic, GameMusic.MainTheme, 0);
                break;
            case GameScreen.Battle or GameScreen.Leaderboard:
                SwitchToBattleMusic();
                break;
        }
    }

    /// <summary>Blends back to the menu.</summary>
    public void PlayMenuMusic(SoundId menuMusic)
    {
        Cancel(PlayNextPiece);
        current = null;
        Audio.SwitchMusicClipAndPlay(menuMusic, GameMusic.MainTheme, 0);
        Audio.SetGameMusic(GameMusic.MainTheme);
    }

    /// <summary>Blends over to the next piece of the map, or back to the last one from the music of a special moment, as if it had gone on.</summary>
    public void SwitchToBattleMusic(bool continuesPiece = false)
    {
        if (continuesPiece)
            Play(piece, (float)(Time.Real - pieceBegan));
        else
            PlayNextPiece();
        Audio.SetGameMusic(GameMusic.BattleTheme);
    }

    void PlayNextPiece()
    {
        (piece, pieceBegan) = (ChoosePiece(), Time.Real);
        Play(piece);
    }

    /// <summary>Blends over to a piece of the battle. As a battle is much longer, another one follows.</summary>
    public void Play(SoundId battleMusic) => Play(battleMusic, heard: 0);

    /// <summary>A special moment is over. Leaves any other music than its own alone.</summary>
    public void End(SoundId battleMusic)
    {
        if (current == battleMusic)
            SwitchToBattleMusic(continuesPiece: true);
    }

    /// <param name="heard">Seconds since the piece began.</param>
    void Play(SoundId battleMusic, float heard)
    {
        var length = Audio.GetAudioClip(battleMusic)?.Length ?? 0;
        var left = length > 0 ? MathF.Ceiling(LeastSeconds / length) * length - heard : 0;
        if (left <= 0 && heard > 0)
        {
            PlayNextPiece();
            return;
        }
        current = battleMusic;
        Audio.SmoothlySwitchMusicAudioClipOnSource(battleMusic, playtime: length > 0 ? heard % length : 0);
        Cancel(PlayNextPiece);
        if (left > 0)
            After(left, PlayNextPiece);
    }

    SoundId ChoosePiece()
    {
        if (TutorialController.IsInTutorial)
            return SoundId.BattleTheme01;
        return NetworkController.Instance is { } network && playlists.TryGetValue(network.CurrentPlayScene, out var playlist)
            ? playlist.Next()
            : SoundId.BattleTheme02;
    }
}
