namespace Skirmora.Tests;

public sealed class SettingsTests : PlayerTest
{
    static MainUIController Menu => MainUIController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;
    static Element Options => MainUIController.Instance!.Element.GetInChildren<GuiOptionMenu>()!.Element;

    static void OpenSettings()
    {
        Menu.OpenScreen(GameScreen.Options);
        Pass(1);
    }

    /// <summary>Finds the control for the setting with this name.</summary>
    static T Find<T>(string key) where T : Control =>
        Seen<T>(Options).Single(control => Seen<Label>(control.Parent!).Any(label => label.Text == Texts.Get(key)));

    /// <summary>Opens the list that shows this text, and picks one of its choices.</summary>
    static void Choose(string shown, string choice)
    {
        Click(Seen<DropDown>(Options).Single(dropDown => dropDown.Label.Text.EndsWith(shown)));
        Click(Seen<Label>(Menu.Element).Last(label => label.Text.EndsWith(choice)));
    }

    static void Type(string text, Key? end = null)
    {
        Input.Type(text);
        if (end is { } key)
        {
            Input.Press(key);
            Input.Release(key);
        }
        Pass(0.5);
    }

    [Fact]
    public void NameColourLanguageAndSilenceSurviveARestart()
    {
        Start();
        Pass(4);
        OpenSettings();
        Click(Find<Switch>("Settings.Music"));
        Choose("Blue", "Yellow");
        Assert.Contains(Seen<Image>(Options), image => image.IsFigure && image.Picture?.Name == "cast/yellow");
        Choose("English", "Deutsch");
        foreach (var chosen in (string[])["Deutsch", "Gelb"])
            Assert.Single(Seen<DropDown>(Options), dropDown => dropDown.Label.Text.EndsWith(chosen));
        Assert.Contains(Seen<Label>(Menu.Element), label => label.Text == Texts.Get("Settings.Title") && label.Text == "OPTIONEN");

        Click(Seen<TextButton>(Options).Single());
        Type("Åsa é ole!", Key.Enter);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        Assert.Contains(Seen<Label>(Options), label => label.Text == "ASAEOLE");
        PressBack();
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);

        // Simulates a machine that is switched off: nothing is saved on exit.
        Start();
        Assert.Equal(("ASAEOLE", 4, "de"), (Player.Instance!.PlayerName, OptionController.Instance!.PlayerColorId, Texts.Language));
        Assert.Equal((false, true), (AudioLocator.GetAudio().MusicEnabled, AudioLocator.GetAudio().EffectsEnabled));
        Assert.Equal("ASAEOLE", Multiplayer.Client.Nick);
    }

    [Fact]
    public void SavingEnergyLowersTheQualityAndLeavesItLow()
    {
        Start();
        OptionController.Instance!.CurrentQuality = Enums.Quality.High;
        OpenSettings();
        var quality = Seen<DropDown>(Options).Single(dropDown => dropDown.Label.Text == "High");
        var saveEnergy = Find<Switch>("Settings.SaveEnergy");
        Click(saveEnergy);
        Assert.Equal(("Low", false), (quality.Label.Text, quality.IsUsable));
        Click(saveEnergy);
        Assert.Equal((Enums.Quality.Low, true), (OptionController.Instance.CurrentQuality, quality.IsUsable));
    }

    [Fact]
    public void OnlyRegionsWithAServerCanBeChosen()
    {
        Start();
        Multiplayer.Client.Regions = [Servers.At(new("ws://localhost:1"), "eu"), Servers.At(new("ws://localhost:1"), "us")];
        OptionController.Instance!.PreferedRegion = 3;
        OpenSettings();
        var region = Find<DropDown>("Settings.Region");
        Assert.Equal(["Automatic", "Europe", "US East"], region.Choices);
        Assert.Equal(0, region.Chosen);
        region.OnChoose!(2);
        Assert.Equal(1, OptionController.Instance.PreferedRegion);
    }

    [Fact]
    public void AGameTooOldForItsServerSaysSoWhereverOthersAreMissing()
    {
        const string Reason = "This server runs a different version, so you can only fight bots. Check for an update where you got the game.";
        Start();
        Pass(4);
        var server = new LoneServer();
        server.Cable.Overhear = message => message[1] += (byte)(message[0] == (byte)ClientMessage.Hello ? 1 : 0);
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("here", server.Cable.Connect) { Address = new("ws://localhost:1") }];
        Pass(8);
        Menu.OpenLeague();
        Pass(1);
        Assert.Equal(["OFFLINE", Reason, "OK"], Seen<Label>(Panels.Find<UINoInternetConnection>().Element).Select(label => label.Text));
        Panels.CloseAllFeedbackScreens();
        Menu.OpenScreen(GameScreen.Clan);
        Pass(1);
        Assert.Equal([Reason], Seen<Notice>(Menu.Element).SelectMany(Seen<Label>).Select(label => label.Text));
    }

    [Fact]
    public void TheChosenRegionIsKeptWhileThePlayerIsOnAServerThatIsntInIt()
    {
        foreach (var (server, regions, chosen) in ((string, string[], int)[])
            [("ws://localhost:1", ["eu", "us"], OptionController.NoRegion), ("ws://localhost:2", ["eu"], OptionController.NoRegion), ("ws://localhost:1", ["eu", "us"], 1)])
        {
            Boot();
            Multiplayer.Client.Regions = [.. regions.Select(region => Servers.At(new(server), region))];
            Pass(0.6);
            Assert.Equal(chosen, OptionController.Instance!.PreferedRegion);
            if (regions.Length > 1)
                OptionController.Instance.PreferedRegion = 1;
            App.Quit();
        }
    }

    /// <summary>A region without a server would keep the player offline for ever.</summary>
    [Fact]
    public void ARegionThatHasNoServerAnyMoreIsForgotten()
    {
        Start();
        OptionController.Instance!.PreferedRegion = 3;
        Settings.SetText(NetworkController.BestRegionKey, "jp");
        SaveController.Instance!.Save();
        Boot();
        Multiplayer.Client.Regions = [Servers.At(new("ws://localhost:1"), "eu")];
        Pass(0.6);
        Assert.Equal((OptionController.NoRegion, true), (OptionController.Instance!.PreferedRegion, Helpers.CanConnectToService()));
    }

    [Fact]
    public void WhoseSystemSpeaksAnotherLanguageLearnsWhyNobodyIsThereAndMayPlayInEnglish()
    {
        Start();
        Pass(5);
        Machine.Language = "pl";
        MainUIController.Instance!.OpenLeague();
        Pass(1);
        var window = UIFeedbackController.Instance!.Find<UIOnlineLanguage>();
        Assert.Contains(Texts.Get("Online.Language"), Seen<Label>(window.Element).Select(label => label.Text));
        Click(Seen<TextButton>(window.Element).Single(button => button.Caption.Text == "Play online in English"));
        Assert.Equal((false, true), (window.IsOn, Helpers.CanConnectToService()));
        Settings.Flush();

        Start();
        Machine.Language = "pl";
        Assert.True(Helpers.CanConnectToService());
    }
}
