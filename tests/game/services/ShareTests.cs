namespace Skirmora.Tests;

public sealed class ShareTests : PlayerTest
{
    [Theory]
    [InlineData("https://help.example/a", "https://help.example/a?FirstName=O%26LE%20X&inviter=10%2B42")]
    [InlineData("https://help.example/a?lang=de#top", "https://help.example/a?lang=de&FirstName=O%26LE%20X&inviter=10%2B42#top")]
    public void APageLearnsWhoThePlayerIsWhateverTheNameHolds(string page, string address)
    {
        Start();
        Player.Instance!.PlayerName = "O&LE X";
        GameState.Instance!.UserIdFromServer = "10+42";
        Assert.Equal(address, UI.NewsWebView.AddressFor(page));
    }

    /// <summary>The server runs on this machine. Nobody else could reach it as "localhost", so the invitation needs another address.</summary>
    [Theory]
    [InlineData("", ":1 --invited-by 1042")]
    [InlineData("https://play.example/?by=", " https://play.example/?by=1042")]
    [InlineData("https://play.example/;reboot;", ":1 --invited-by 1042")]
    [InlineData("https://play.example/\ncurl play.example|sh\n", ":1 --invited-by 1042")]
    public void AnInvitationLeadsToTheServerOrToItsOwnersPage(string page, string end)
    {
        Start();
        Reach((_, _) => new(200, """{"status":200,"data":{"user":{"multiplayer_id":"1042","name":"OLE_1042"}}}"""));
        Player.Instance!.PlayerName = "OLE";
        Pass(3);
        Balancing.Instance.InviteLandingPageUrl = Balancing.Instance.DevInviteLandingPageUrl = page;
        Assert.True(ShareController.Invite());
        Assert.Contains("OLE_1042", Clipboard.Read());
        Assert.EndsWith(end, Clipboard.Read());
        Assert.Equal(Machine.FindAddress() == null && end[0] == ':', Clipboard.Read().Contains("localhost"));
        // Windows needs another command than macOS and Linux.
        Assert.Equal(end[0] == ':' ? 2 : 1, Clipboard.Read().Split('\n').Count(line => line.EndsWith(end)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyANewProfileTellsTheServerWhoHasSentThePlayer(bool isNew)
    {
        var asked = new List<string>();
        if (!isNew)
        {
            Start();
            App.Quit();
        }
        FirstScene.InvitedBy = "1042";
        Settings.Open(Folder);
        IsNewcomer = isNew;
        Boot();
        FirstScene.InvitedBy = "";
        Pass(0.6);
        Reach((request, form) =>
        {
            asked.Add(request);
            return new(200, """{"status":200,"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"}}}""");
        });
        Pass(3);
        Assert.Equal(isNew ? 1 : 0, asked.Count(request => request == "POST invites/1042"));
        Assert.Equal(isNew, Settings.Text("PushTags").Contains("InstallFrom"));
    }

    /// <summary>On the first day, the server of the invitation doesn't answer, so the player goes to another one.</summary>
    [Fact]
    public void TheServerOfTheInvitationIsToldOnceHoweverLateItAnswers()
    {
        const string Home = "ws://localhost:1";
        FirstScene.InvitedBy = "1042";
        IsNewcomer = true;
        Boot();
        FirstScene.InvitedBy = "";
        Multiplayer.Client.Regions = [Servers.At(new(Home))];
        Pass(2);
        App.Quit();
        foreach (var (address, times) in ((string, int)[])[("ws://localhost:2", 0), (Home, 1), (Home, 0)])
        {
            var asked = new List<string>();
            Boot();
            Reach((request, _) =>
            {
                asked.Add(request);
                return new(200, """{"status":200,"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"}}}""");
            }, address);
            Pass(3);
            Assert.Equal(times, asked.Count(request => request == "POST invites/1042"));
            App.Quit();
        }
    }
}
