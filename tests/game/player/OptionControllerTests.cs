using System.Reflection;

namespace Skirmora.Tests;

public sealed class OptionControllerTests : PlayerTest
{
    static OptionController Options => OptionController.Instance!;

    /// <summary>Everything that the options screen can set.</summary>
    static readonly PropertyInfo[] All =
    [
        .. typeof(OptionController).GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(option => option.GetSetMethod() != null),
    ];

    [Fact]
    public void OptionsOutliveTheProgram()
    {
        Start();
        Options.ChangeLanguage(99);
        foreach (var option in All)
            option.SetValue(Options, OtherThan(option.GetValue(Options)!));
        var (language, chosen) = (Texts.Language, Tell());
        SaveController.Instance!.Save();

        Start();
        Assert.Equal(chosen, Tell());
        Assert.Equal((language, Texts.Languages.Count - 1), (Texts.Language, Options.LanguageId));
        Assert.Equal(30, Screen.FrameLimit);

        static string[] Tell() => [.. All.Select(option => $"{option.Name} = {option.GetValue(Options)}")];
    }

    static object OtherThan(object value) => value switch
    {
        bool isOn => !isOn,
        int number => number == 1 ? 2 : 1,
        Enum => Enum.GetValues(value.GetType()).Cast<object>().First(other => !other.Equals(value)),
        _ => throw new NotSupportedException($"This test knows no other {value.GetType().Name} yet."),
    };

    /// <summary>In energy-saving mode, no match measures how fast the machine is, so a restart must keep the saved quality.</summary>
    [Fact]
    public void TheQualityOutlivesStartsBeforeAMatchHasMeasuredTheMachine()
    {
        Start();
        (Options.IsSaveEnergyMode, Options.CurrentQuality) = (true, Enums.Quality.Low);
        SaveController.Instance!.Save();
        Start();
        Assert.Equal((true, Enums.Quality.Low), (Options.IsSaveEnergyMode, Options.CurrentQuality));
    }

    /// <summary>The laptop may be slower, or run on its battery.</summary>
    [Fact]
    public void TheLaptopDoesntDecideHowThePcDraws()
    {
        Start();
        (Options.IsSaveEnergyMode, Options.CurrentQuality, Options.PlayerColorId) = (true, Enums.Quality.Low, 3);
        SaveController.Instance!.Save();
        var laptop = SaveController.Instance.CurrentSaveGame;
        (Options.IsSaveEnergyMode, Options.CurrentQuality, Options.PlayerColorId) = (false, Enums.Quality.High, 0);
        SaveController.Instance.Save();
        SaveController.Instance.LoadSave(laptop, isOverride: true);
        Assert.Equal((false, Enums.Quality.High, 3), (Options.IsSaveEnergyMode, Options.CurrentQuality, Options.PlayerColorId));
    }

    /// <param name="saved">
    /// The language and the colour that the player has chosen on the other machine. If that has a newer version, this one may not know them.
    /// </param>
    [Theory]
    [InlineData(3, "it", "Purple")]
    [InlineData(99, "en", "Blue")]
    public void ThePlayersOtherMachineKeepsItsLanguageAndColour(int saved, string spoken, string color)
    {
        Start();
        SaveController.Instance!.Save();
        var state = SaveGame.Read(SaveController.Instance.CurrentSaveGame.Write())!;
        foreach (var key in new[] { "LanguageId", "PlayerColorId" })
            state.Sections["OptionData"]![key] = saved;
        SaveController.Instance.LoadSave(state, isOverride: true);
        SaveController.Instance.Save();

        Start();
        var options = SaveController.Instance!.CurrentSaveGame.Sections["OptionData"];
        Assert.Equal((spoken, saved, saved), (Texts.Language, options.Int("LanguageId"), options.Int("PlayerColorId")));
        MainUIController.Instance!.OpenScreen(GameScreen.Options);
        Pass(1);
        var chosen = Seen<DropDown>(MainUIController.Instance.Element).Select(choice => choice.Label.Text).ToList();
        Assert.Contains(Texts.Get($"Language.{spoken}"), chosen);
        Assert.Contains(chosen, text => text.EndsWith(Texts.Get($"Color.{color}"), StringComparison.Ordinal));
    }

    [Fact]
    public void WhatIsSwitchedOnJustAfterTheMachineWokeUpStaysOn()
    {
        Start();
        Pass(3);
        MainUIController.Instance!.OpenScreen(GameScreen.Options);
        Pass(1);
        App.Pause();
        App.Resume();
        Options.IsSaveEnergyMode = true;
        Pass(1);
        Assert.True(Options.IsSaveEnergyMode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LongPausesCountAsStarts(bool isServerKnown)
    {
        Start();
        var now = Time.Utc.Date;
        Time.UtcClock = () => now;
        if (isServerKnown)
            UseServerClock();
        Assert.Equal(1, Options.AppStartCounter);
        foreach (var minutes in (int[])[10, 31])
        {
            App.Pause();
            now = now.AddMinutes(minutes);
            App.Resume();
        }
        Assert.Equal(2, Options.AppStartCounter);
        // The recorded time may be slightly late, because the game's clock may gain a second each time it asks the server.
        Assert.Equal(now, Options.LastUtcAppStartTime, TimeSpan.FromSeconds(2));
    }

    /// <summary>Makes the game use the server's clock, as released builds do.</summary>
    static void UseServerClock()
    {
        DebugController.IsDebugBuild = false;
        Reach((_, _) => new(200, """{ "data": {} }""") { Headers = new Dictionary<string, string> { ["date"] = Time.Utc.ToString("r") } });
        TimeController.Instance!.UpdateServerTime();
        App.Frame();
        Assert.True(TimeController.Instance.ServerTimeIsAvailable);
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
        CutOffWeb();
        Machine.Language = machine;
        Settings.Open(Folder);
        Veteran.Begin();
        FirstScene.Open();
        Pass(0.6);
        Assert.Equal(language, Texts.Language);
    }

    [Theory]
    [InlineData(25, 30, Enums.Quality.Low, false)]
    [InlineData(31, 30, Enums.Quality.Medium, false)]
    [InlineData(51, 30, Enums.Quality.High, false)]
    [InlineData(25, 15, Enums.Quality.Medium, true)] // the match is too short to be sure, so the next one measures again
    public void AMatchShowsWhatTheMachineCanDo(int fps, int seconds, Enums.Quality quality, bool measuresAgain)
    {
        Start();
        PlayMatch(fps, seconds);
        Assert.Equal(quality, Options.CurrentQuality);

        NetworkController.OnMatchStated.Raise();
        Assert.Equal(measuresAgain, Options.IsRunningPerformanceTest);
    }

    [Fact]
    public void AHigherQualityIsMeasuredAgain()
    {
        Start();
        PlayMatch(fps: 25, seconds: 30);
        Options.CurrentQuality = Enums.Quality.High;
        Options.ReportUserChangedQualitySettings((int)Enums.Quality.Low);
        NetworkController.OnMatchStated.Raise();
        Assert.True(Options.IsRunningPerformanceTest);
    }

    static void PlayMatch(int fps, int seconds)
    {
        for (var frame = 0; frame < 2 * fps; frame++)
            App.Frame(1f / fps);
        NetworkController.OnMatchStated.Raise();
        for (var frame = 0; frame < seconds * fps; frame++)
            App.Frame(1f / fps);
        GameController.OnMatchEnded.Raise();
    }
}
