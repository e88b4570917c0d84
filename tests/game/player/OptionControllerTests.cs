namespace Skirmora.Tests;

public sealed class OptionControllerTests : PlayerTest
{
    static OptionController Options => OptionController.Instance!;

    [Fact]
    public void OptionsOutliveTheProgram()
    {
        Start();
        Options.ChangeLanguage(99);
        Options.CurrentQuality = Enums.Quality.High;
        Options.IsSaveEnergyMode = true;
        Options.PlayerColorId = 4;
        Options.PreferedRegion = 1;
        Options.IsNotificationActivate = false;
        var language = Texts.Language;
        SaveController.Instance!.Save();

        Start();
        Assert.Equal((language, Texts.Languages.Count - 1), (Texts.Language, Options.LanguageId));
        Assert.Equal((true, 4, 1, false), (Options.IsSaveEnergyMode, Options.PlayerColorId, Options.PreferedRegion, Options.IsNotificationActivate));
        Assert.Equal(30, Screen.FrameLimit);
    }

    [Fact]
    public void LongPausesCountAsStarts()
    {
        Start();
        Assert.Equal(1, Options.AppStartCounter);
        var now = DateTime.UtcNow;
        foreach (var minutes in (int[])[10, 31])
        {
            App.Pause();
            now = now.AddMinutes(minutes);
            Time.UtcClock = () => now;
            App.Resume();
        }
        Assert.Equal(2, Options.AppStartCounter);
        Assert.Equal(now, Options.LastUtcAppStartTime, TimeSpan.FromSeconds(1));
    }

    [Theory]
    [InlineData(2, Enums.Quality.Low)]
    [InlineData(3, Enums.Quality.Medium)]
    public void AWeakMachineGetsALowQuality(int cores, Enums.Quality quality)
    {
        Boot();
        Machine.Cores = cores;
        Pass(0.6);
        Assert.Equal(quality, Options.CurrentQuality);
    }

    [Theory]
    [InlineData("de", "de")]
    [InlineData("xx", "en")]
    public void ANewPlayerReadsTheMachinesLanguage(string machine, string language)
    {
        App.Restart();
        Machine.Language = machine;
        Settings.Open(Folder);
        FirstScene.Open();
        Pass(0.6);
        Assert.Equal(language, Texts.Language);
    }
}
