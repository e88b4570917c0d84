namespace Skirmora.Tests;

public sealed class PlayerNameTests : PlayerTest
{
    public PlayerNameTests() => AsksForName = true;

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

        // When asked again, the player can just confirm the current name.
        Panels.OpenFeedbackScreen(FeedbackScreen.PlayerName);
        Pass(0.5);
        Type("", Key.Enter);
        Assert.Equal((false, "OLAF"), (IsAsked, Name));
    }

    /// <summary>Starts with a server that knows the player, and that answers a new name with this status code, or never if the code is 0.</summary>
    void StartAtServer(int code)
    {
        Start();
        Reach((request, form) => request.StartsWith("PUT user") && form["name"].Contains("OLAF") && code != 200
            ? new(code, """{ "data": {} }""")
            : new(200, """{ "data": { "user": { "multiplayer_id": "12", "name": "NAME_12" } } }""".Replace("NAME", form["name"].FirstOrDefault("VIKING"))));
        // Leaves the window open until the game has registered the player as "VIKING".
        Pass(35);
    }

    [Theory]
    [InlineData(200, false, "OLAF")]
    [InlineData(400, true, "VIKING")]
    [InlineData(0, true, "VIKING")]
    public void TheServersAnswerDecides(int code, bool isOpen, string name)
    {
        StartAtServer(code);
        Type("OLAF", Key.Enter);
        if (code == 0)
            Pass(15.1);
        Assert.Equal((isOpen, name), (IsAsked, Name));
        if (!isOpen)
            return;
        // The player can try again.
        Assert.Equal(code == 0 ? "OLAF" : "", Seen<TextField>(Panels.Element).Single().Text);
        Type("OLE", Key.Enter);
        Assert.Equal((false, "OLE"), (IsAsked, Name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAnswerThatComesLateStillCountsUnlessAnotherNameIsTyped(bool isTyping)
    {
        StartAtServer(0);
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
    [InlineData("ışık Ģirts", "ISIKGIRTS")]
    [InlineData("Þóra Ðuríð", "THORADURID")]
    [InlineData("Nguyễn Đức", "NGUYENDUC")]
    [InlineData("Донал 王🐐", "")]
    [InlineData("abcdefghijklmnop", "ABCDEFGHIJKL")]
    public void NamesHaveOnlyLettersAndDigits(string typed, string name) => Assert.Equal(name, NameRule.Clean(typed));
}
