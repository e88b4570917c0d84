namespace Skirmora.Tests;

public sealed class AudioControllerTests : PlayerTest
{
    static readonly string[] ForestMusic = ["island-calm.ogg", "skylands.ogg"];

    public AudioControllerTests() => Start();

    static Audio Audio => AudioLocator.GetAudio();

    /// <summary>The current volume of each file that is playing, except silent ones.</summary>
    static Dictionary<string, float> Heard() => Sounds.Voices
        .Select(voice => (File: Path.GetFileName(voice.Clip!.Path), Gain: voice.Volume * voice.Channel.Gain))
        .Where(voice => voice.Gain > 0.001f)
        .GroupBy(voice => voice.File)
        .ToDictionary(group => group.Key, group => group.Sum(voice => voice.Gain));

    static void Show(GameScreen screen) => MainUIController.OnGameScreenChanged.Raise(screen);

    [Fact]
    public void EverySoundIsInTheTableAndLoads()
    {
        Assert.All(Enum.GetValues<SoundId>(), id => Assert.True(Audio.GetAudioClip(id) is { Length: > 0 }, $"{id} can't be played"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheSameSoundIsHeardOnceInATenthOfASecond()
    {
        var before = Sounds.Voices.Count;
        Audio.PlaySound(SoundId.Victory);
        Audio.PlaySound(SoundId.Victory);
        Audio.PlaySound(SoundId.Defeat);
        Assert.Equal(before + 2, Sounds.Voices.Count);
        Pass(0.1);
        Audio.PlaySound(SoundId.Victory);
        Assert.Equal(before + 3, Sounds.Voices.Count);
    }

    [Fact]
    public void AFrequentSoundIsNeverQuiteTheSame()
    {
        var tones = new HashSet<float>();
        for (var i = 0; i < 10; i++)
        {
            Audio.PlaySound(SoundId.PickupSoldier);
            tones.Add(Sounds.Voices[^1].Pitch);
            Pass(0.1);
        }
        Assert.Equal(10, tones.Count);
        Assert.All(tones, tone => Assert.InRange(tone, 0.8f, 1.2f));
    }

    [Fact]
    public void TheMusicStepsBackForAJingle()
    {
        Show(GameScreen.Battle);
        Pass(4);
        var (music, before) = Heard().Single();
        Audio.PlaySound(SoundId.Victory);
        Pass(1);
        Assert.InRange(Heard()[music], 0, before / 5);
        Pass(3);
        Assert.Equal(before, Heard()[music], 3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACutscenesMusicIsHeardInPlaceOfTheMenusIfAtAll(bool hasMusic)
    {
        Show(GameScreen.MainScreen);
        Pass(4);
        var before = Heard()["menu.ogg"];
        Audio.MusicEnabled = hasMusic;
        CutsceneController.Instance!.ShowCutscene(GameScreen.Forge);
        Pass(3);
        var heard = Heard();
        Assert.Equal(hasMusic, heard.ContainsKey("island-dreams.ogg"));
        Assert.InRange(heard.GetValueOrDefault("menu.ogg"), 0, before / 5);
        Pass(4);
        Assert.Equal(hasMusic ? before : 0, Heard().GetValueOrDefault("menu.ogg"), 3);
        Assert.DoesNotContain("island-dreams.ogg", Heard().Keys);
    }

    [Fact]
    public void TheMusicFollowsScreenAndBattle()
    {
        NetworkController.Instance!.CurrentPlayScene = NetworkController.PlayScene.Level_02_MagicForest;
        for (var round = 0; round < 2; round++)
        {
            Show(GameScreen.MainScreen);
            Pass(4);
            Assert.Equal(["menu.ogg"], Heard().Keys);

            LogoAnimationCanvas.OnMatchCountdownStarted.Raise();
            Pass(1.5);
            Assert.Equal(["countdown-short.wav"], Heard().Keys);

            Show(GameScreen.Battle);
            Pass(4);
            var music = Heard().Keys.Single(ForestMusic.Contains);
            Assert.DoesNotContain("menu.ogg", Heard().Keys);

            GameController.OnCancelGame.Raise(true, false);
            Pass(0.8);
            Assert.Equal(["menu.ogg", music], Heard().Keys.ToHashSet());
        }
    }

    [Fact]
    public void NothingIsCountedDownOnceTheRoundIsOverOrThePlayerHasLeft()
    {
        foreach (var end in (Action[])[static () => LeaderboardController.OnRoundFinished.Raise(Multiplayer.Client.Room.Local), Multiplayer.OnLeft.Raise])
        {
            LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(10), false);
            Pass(1);
            Assert.Contains("countdown.wav", Heard().Keys);
            end();
            Pass(1);
            Assert.DoesNotContain("countdown.wav", Heard().Keys);
        }
    }

    [Fact]
    public void ContestsHaveLivelyMusicAndPausesCalmOne()
    {
        NetworkController.Instance!.CurrentPlayScene = NetworkController.PlayScene.Level_02_MagicForest;
        Show(GameScreen.Battle);
        var (calm, lively) = (new HashSet<string>(), new HashSet<string>());
        for (var contest = 0; contest < 3; contest++)
        {
            Pass(20);
            var (piece, volume) = Heard().Single();
            calm.Add(piece);
            LiveMissionController.OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(9), true);
            Pass(9);
            Assert.InRange(Heard()[piece], volume / 10, volume / 2);

            LiveMissionController.OnLiveMissionStarted.Raise(new());
            Pass(1);
            // Two pieces of music take turns, so the third contest continues the first piece, which had played for 40 s.
            Assert.Equal(contest / 2 * 40 + 1, Sounds.Voices.Single(voice => voice.Clip!.Path.Contains("battle-")).Position, 0.5f);
            Pass(39);
            lively.Add(Heard().Keys.Single());
            LiveMissionController.OnLiveMissionFinished.Raise("", LiveMission.NoWinner);
        }
        Assert.Equal(ForestMusic, calm.Order());
        Assert.Equal(["battle-1.ogg", "battle-2.ogg"], lively.Order());
    }

    [Fact]
    public void SwitchesSilenceTheirSoundsAndAreRemembered()
    {
        Show(GameScreen.MainScreen);
        Audio.PlaySound(SoundId.HitSkull);
        Audio.PlaySound(SoundId.Button);
        Audio.MusicEnabled = Audio.EffectsEnabled = false;
        Assert.Equal(["ui-click.wav"], Heard().Keys);

        // A temporary mute isn't saved with the player's settings.
        Audio.SetMuteState(true);
        Assert.Empty(Heard());
        App.Quit();
        Start();
        Assert.Equal((false, false, true), (Audio.MusicEnabled, Audio.EffectsEnabled, Audio.UiEffectsEnabled));
        Audio.PlaySound(SoundId.Button);
        Assert.Single(Heard());
    }
}
