namespace Skirmora.Tests;

public sealed class MessageTests : PlayerTest
{
    const string Messages = """
        {"status":200,"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"},"messages":[
            {"id":"gold","text":{"en":"Here is gold.","de":"Gold!"},"data":{"GiftGold":"150","GiftRubies":"many","GiftSkill":"none","OpenGameScreen":"Stats"}},
            {"id":"frost","text":{"en":"Here is a card that only a newer game knows."},"data":{"GiftSkill":"999999"}},
            {"id":"rich","text":{"en":"For the rich."},"tags":{"GoldReached":"2000+"},"data":{"GiftGold":"-5","OpenGameScreen":"Loading"}},
            {"id":"new","text":{"en":"For newcomers."},"tags":{"Tutorial":"Running"}},
            {"id":"","text":{"en":"Nameless."}}, 7, {"id":"mute"}]}}
        """;

    void Begin()
    {
        Start();
        Reach((_, _) => new(200, Messages));
        Pass(2);
    }

    static UIServerMessage Window => UIFeedbackController.Instance!.Find<UIServerMessage>();

    [Fact]
    public void EachFittingMessageComesOnceWithItsGiftAndItsScreen()
    {
        Begin();
        Assert.True(Window.IsOn);
        Assert.Contains(Seen<Label>(Window.Element), label => label.Text == "Here is gold.");
        var waiting = Settings.Text("WaitingGifts");
        Assert.Contains("150", waiting);
        Window.ActionClose();
        Pass(1);
        Assert.Equal(GameScreen.Stats, MainUIController.Instance!.CurrentGameScreen);
        App.Quit();

        // The gift has made the player rich enough for the next message, whose own gift and screen are invalid and therefore ignored.
        Begin();
        Assert.Contains(Seen<Label>(Window.Element), label => label.Text == "For the rich.");
        Window.ActionClose();
        Pass(1);
        Assert.Equal(("", GameScreen.MainScreen), (Settings.Text("WaitingGifts").Trim('[', ']'), MainUIController.Instance!.CurrentGameScreen));
        App.Quit();

        Begin();
        Assert.False(Window.IsOn);
    }

    /// <summary>A hostile server could freeze the window with a long text, and make the saved game too long with a long id.</summary>
    [Fact]
    public void HoweverMuchAMessageSaysItFitsIntoTheWindowAndTheSavedGame()
    {
        var (text, id) = (string.Concat(Enumerable.Repeat("Come in! ", 30_000)), new string('1', 300_000));
        Start();
        Reach((_, _) => new(200, $$$"""
            {"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"},"messages":[
                {"id":"{{{id}}}","text":{"en":"Hello!"}}, {"id":"1","text":{"en":"{{{text}}}"},"data":{"GiftGold":"2147483647"}}]}}
            """));
        Pass(2);
        Assert.Contains(Seen<Label>(Window.Element), label => label.Text == text[..500]);
        Assert.Contains("\"TakenMessages\":[\"1\"]", Settings.Text("Servers"));
        Assert.Contains("\"value\":1000000,", Settings.Text("WaitingGifts"));
    }

    [Theory]
    [InlineData("LeagueInvite", GameScreen.LeagueInvite)]
    [InlineData("Offerwall", GameScreen.Offerwall)]
    [InlineData("Potions", GameScreen.Potions)]
    // This screen needs a card to repair. There is none, so the screen with all cards opens instead.
    [InlineData("VideoSkillRepair", GameScreen.SkillCardMenu)]
    public void AMessageLeadsToEachScreenThatNeedsNothingElse(string name, GameScreen screen)
    {
        Start();
        Reach((_, _) => new(200, Messages.Replace("Stats", name)));
        Pass(2);
        Window.ActionClose();
        Pass(1);
        Assert.Equal(screen, MainUIController.Instance!.CurrentGameScreen);
    }

    /// <summary>The server lets its owner name exactly these screens and tags.</summary>
    [Fact]
    public void EachScreenThatAMessageCanNameExistsAndUnlistedTagsAreReported()
    {
        var listed = Content.ReadJson("data/messages.json").List("Screens")!.Select(name => Enum.Parse<GameScreen>(name.AsText())).ToArray();
        var known = Enum.GetValues<GameScreen>().Where(screen => screen == GameScreen.Battle || Screens.Have(screen) && screen != GameScreen.VideoSkillRepair);
        Assert.Equal(known.Order(), listed.Order());

        Start();
        Assert.Empty(Errors);
        OneSignalController.Instance!.SendTag("Tutoriel", "Finished");
        OneSignalController.Instance.SendTag("GoldReached", "7");
        Assert.Equal(2, Errors.Count);
        Errors.Clear();
    }

    [Fact]
    public void WhoGoesOnAtAnotherMachineGetsNoGiftTwice()
    {
        Begin();
        Window.ActionClose();
        Pass(1);
        SaveController.Instance!.Save();
        var record = SaveGame.Read(SaveController.Instance.CurrentSaveGame.Write())!;
        App.Quit();

        Start();
        Settings.Delete("Servers");
        Assert.True(SaveController.Instance!.LoadSave(record, isOverride: true));
        Reach((_, _) => new(200, Messages));
        Pass(2);
        Assert.Contains(Seen<Label>(Window.Element), label => label.Text == "For the rich.");
    }
}
