namespace Skirmora.Tests;

public sealed class StartTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("skirmora-").FullName;

    public override void Dispose()
    {
        App.Restart();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>Starts the program anew; what it asks the web for is there in the next frame.</summary>
    void Start(int? levelWithoutTutorial = null)
    {
        App.Restart();
        Lines.Clear();
        Machine.Language = "en";
        Web.Fake = request => new Uri(request.Url) is { IsFile: true } file
            ? new(200, File.ReadAllText(file.LocalPath))
            : new(0, []) { Error = "There is no server." };
        Settings.Open(folder);
        FirstScene.Open(levelWithoutTutorial);
    }

    [Fact]
    public void TuningSettingsAndSavedGameComeInThisOrder()
    {
        Start();
        Pass(0.4);
        Assert.False(SaveController.Instance!.SavegameLoaded);
        Pass(0.2);
        Assert.True(SaveController.Instance!.SavegameLoaded);

        string[] expected =
        [
            "The tuning file is applied.",
            "Settings loaded: PlayerData, PlayerStatsData, TutorialData, OptionData.",
            "The saved game is loaded.",
        ];
        Assert.Equal(expected, Lines.Intersect(expected));
        Assert.Equal(("VIKING", 1, 2000), (Player.Instance!.PlayerName, Level.PlayerLevel, CurrencyGold.Gold));
        Assert.Equal(Enums.NationType.Vikings, Player.Instance.CurrentNation!.NationType);
    }
}
