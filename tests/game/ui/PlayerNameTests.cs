namespace Skirmora.Tests;

public sealed class PlayerNameTests : PlayerTest
{
    public PlayerNameTests()
    {
        AsksForName = true;
        Registry.Fill();
    }

    static UIFeedbackController Panels => UIFeedbackController.Instance!;
    static bool IsAsked => Panels.CurrentFeedbackScreen == FeedbackScreen.PlayerName && Panels.IsAnyFeedbackScreenOpen;
    static string Name => Player.Instance!.PlayerName;

    static void Type(string text, Key end)
    {
        Input.Type(text);
        Input.Press(end);
        Input.Release(end);
        Pass(0.3);
    }

    [Fact]
    public void WhoHasNoNameIsAskedOnceAndNeedNotAnswer()
    {
        Start();
        Pass(6);
        Assert.True(IsAsked);
        Type("OLAF", Key.Escape);
        Assert.Equal((false, "VIKING"), (IsAsked, Name));
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);

        OptionController.Instance!.ChangeLanguage(Texts.Languages.ToList().IndexOf("de"));
        Assert.Equal("WIKINGER", Name);
        SaveController.Instance!.Save();
        Start();
        Pass(6);
        Assert.Equal((false, "WIKINGER", "de"), (IsAsked, Name, Texts.Language));
    }

    [Fact]
    public void AChosenNameStaysInEveryLanguage()
    {
        Start();
        Pass(6);
        Type("", Key.Enter);
        Assert.True(IsAsked);
        Type("olaf", Key.Enter);
        Assert.Equal((false, "OLAF"), (IsAsked, Name));
        OptionController.Instance!.ChangeLanguage(1);
        Assert.Equal("OLAF", Name);
    }

    [Theory]
    [InlineData("registered", false, "VIKING")]
    [InlineData("not registered", false, "OLAF")]
    [InlineData("refused", true, "VIKING")]
    [InlineData("silent", true, "VIKING")]
    public void TheServersAnswerDecides(string answer, bool isOpen, string name)
    {
        Start();
        Pass(6);
        Add(new ServerCommunicationController());
        Type("OLAF", Key.Enter);
        Assert.Equal((true, "VIKING"), (IsAsked, Name));
        switch (answer)
        {
            case "registered": ServerCommunicationController.OnPlayerRegistered.Raise("12"); break;
            case "not registered": ServerCommunicationController.OnPlayerRegisteredFailed.Raise(true); break;
            case "refused": ServerCommunicationController.OnPlayerUpdateFailed.Raise(); break;
            case "silent": Pass(15.1); break;
        }
        Pass(0.1);
        Assert.Equal((isOpen, name), (IsAsked, Name));
        if (!isOpen)
            return;
        // Another try is possible.
        Assert.Equal(answer == "silent" ? "OLAF" : "", Seen<TextField>(Panels.Element).Single().Text);
        Type("OLE", Key.Enter);
        ServerCommunicationController.OnPlayerRegisteredFailed.Raise(true);
        Assert.Equal("OLE", Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAnswerThatComesLateStillCountsUnlessAnotherNameIsTyped(bool isTyping)
    {
        Start();
        Pass(6);
        Add(new ServerCommunicationController());
        Type("OLAF", Key.Enter);
        Pass(15.1);
        if (isTyping)
            Input.Type("OLE");
        Pass(0.1);
        ServerCommunicationController.OnPlayerUpdated.Raise();
        Pass(0.1);
        Assert.Equal(isTyping, IsAsked);
        Assert.DoesNotContain(Texts.Get("Panel.Name.NoAnswer"), Seen<Label>(Panels.Element).Select(label => label.Text));
    }

    [Theory]
    [InlineData("é È ü", "EEU")]
    [InlineData("Straße 7!", "STRASSE7")]
    [InlineData("Łódź_Ærø\n", "LODZAERO")]
    [InlineData("Донал 王🐐", "")]
    [InlineData("abcdefghijklmnop", "ABCDEFGHIJKL")]
    public void NamesHaveOnlyLettersAndDigits(string typed, string name) => Assert.Equal(name, NameRule.Clean(typed));
}
