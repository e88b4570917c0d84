namespace Skirmora.Tests;

public sealed class ShareTests : PlayerTest
{
    static ShareController Share => ShareController.Instance!;

    [Fact]
    public void TheFirstRewardIsThatForThePageAndAPendingOneOutlivesARestart()
    {
        var now = DateTime.UtcNow;
        Start();
        Time.UtcClock = () => now;
        var rubies = CurrencyRuby.Rubies;
        Assert.False(Share.FacebookLike(""));
        WebPage.Fake = _ => { };
        Assert.True(Share.FacebookLike("https://page.example"));
        Assert.Equal(rubies + 20, CurrencyRuby.Rubies);

        Share.SetRewardTimer();
        now = now.AddSeconds(100);
        App.Quit();
        Boot();
        Time.UtcClock = () => now;
        Pass(2);
        Assert.Equal((rubies + 20, true), (CurrencyRuby.Rubies, Share.IsShareRewardPending));
        now = now.AddSeconds(201);
        Pass(3);
        Assert.Equal((rubies + 25, false, 0), (CurrencyRuby.Rubies, Share.IsShareRewardPending, Share.RewardCount));

        for (var i = 0; i < 5; i++)
            Share.IncreaseShareRewardCount();
        Share.SetRewardTimer();
        Share.AddReward();
        Assert.Equal((rubies + 25, false), (CurrencyRuby.Rubies, Share.IsShareRewardPending));
    }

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
        Assert.False(isNew && Settings.Has("InvitedBy"));
        Assert.Equal(isNew, Settings.Text("PushTags").Contains("InstallFrom"));
    }
}
