namespace Skirmora.Tests;

/// <summary>The sounds of heroes.</summary>
public sealed class HeroSoundTests : PlayerTest
{
    public HeroSoundTests() => Start(12);

    static string[] Heard() => [.. Sounds.Voices.Where(voice => voice.Volume * voice.Channel.Gain > 0.001f).Select(voice => Path.GetFileNameWithoutExtension(voice.Clip!.Path))];

    [Fact]
    public void EachHeroHasAVoiceAndNobodyElse()
    {
        foreach (var hero in Player.Instance!.CurrentNation!.Heroes.Values)
        {
            var voice = HeroSounds.GetHeroSoundSet(hero.Id)!;
            Assert.Equal(4, voice.MoveOrders.Distinct().Count());
            Assert.StartsWith("Hero", $"{voice.Skill}");
        }
        Assert.Null(HeroSounds.GetHeroSoundSet(-1));
        Assert.Null(HeroSounds.GetHeroSoundSet(106));
        Assert.Contains(Lines, line => line.Contains("No HeroSoundSet defined for HeroID 106"));
    }

    /// <summary>If the player leaves the battle before the goat's run ends, the menu's music must go on.</summary>
    [Fact]
    public void TheGoatHasMusicOfItsOwnAsLongAsItRuns()
    {
        MainUIController.OnGameScreenChanged.Raise(GameScreen.Battle);
        Pass(8);
        var piece = Heard().Single();
        var (own, goat) = (Multiplayer.Client.LocalPlayer.Actor, new TerrorGoat(new(), new()));
        TerrorGoat.OnTerrorGoatStateChanged.Raise(goat, own + 1, true);
        Pass(8);
        Assert.Equal([piece], Heard());
        TerrorGoat.OnTerrorGoatStateChanged.Raise(goat, own, true);
        Pass(8);
        Assert.Equal(["rampage"], Heard());
        // If a power star that the army used earlier ends now, the goat's music goes on.
        DynamicMusicController.Instance!.End(SoundId.PowerStar);
        Pass(8);
        Assert.Equal(["rampage"], Heard());
        TerrorGoat.OnTerrorGoatStateChanged.Raise(goat, own, false);
        Pass(8);
        Assert.Equal([piece], Heard());

        TerrorGoat.OnTerrorGoatStateChanged.Raise(goat, own, true);
        Pass(2);
        GameController.OnCancelGame.Raise(true, false);
        TerrorGoat.OnTerrorGoatStateChanged.Raise(goat, own, false);
        Pass(8);
        Assert.Equal(["menu"], Heard());
    }
}
