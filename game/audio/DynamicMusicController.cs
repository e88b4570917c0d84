using Skirmora.UI;
using GameMusic = Skirmora.Quillfen.Sound.AudioController.GameMusic;
using PlayScene = Skirmora.NetworkController.PlayScene;

namespace Skirmora.Quillfen.Sound;

/// <summary>Chooses the music of the screens and of the maps.</summary>
public sealed class DynamicMusicController : Component
{
    public static DynamicMusicController? Instance { get => field.OrNone(); private set; }

    static Audio Audio => AudioLocator.GetAudio();

    protected override void Created() => Instance = this;

    protected override void Activated() => MainUIController.OnGameScreenChanged += HandleOnGameScreenChanged;

    protected override void Deactivated() => MainUIController.OnGameScreenChanged -= HandleOnGameScreenChanged;

    void HandleOnGameScreenChanged(GameScreen gameScreen)
    {
        switch (gameScreen)
        {
            case GameScreen.MainScreen:
                PlayMenuMusic(SoundId.MainTheme);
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
    public void PlayMenuMusic(SoundId piece)
    {
        Audio.SwitchMusicClipAndPlay(piece, GameMusic.MainTheme, 0);
        Audio.SetGameMusic(GameMusic.MainTheme);
    }

    /// <summary>Blends over to the music of the map, also back from that of a special moment.</summary>
    public void SwitchToBattleMusic()
    {
        Audio.SmoothlySwitchMusicAudioClipOnSource(GetBattleMusic());
        Audio.SetGameMusic(GameMusic.BattleTheme);
    }

    static SoundId GetBattleMusic() => TutorialController.IsInTutorial ? SoundId.BattleTheme01
        : NetworkController.Instance?.CurrentPlayScene switch
        {
            PlayScene.Level_01_VolcanoIsland => SoundId.VolcanoIslandCooldownMusic,
            PlayScene.Level_02_MagicForest => SoundId.MagicForestCooldownMusic,
            PlayScene.Level_03_ThunderIsland => SoundId.ThunderIslandCooldownMusic,
            _ => SoundId.BattleTheme02,
        };
}
