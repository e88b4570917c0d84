namespace Skirmora.Tests;

/// <summary>What each task pays, when, and how many times, even across a restart.</summary>
public sealed class TaskTests : PlayerTest
{
    static readonly DateTime Today = DateTime.UtcNow;

    readonly List<string> opened = [];

    static PreOfferwallController Tasks => PreOfferwallController.Instance!;

    static string States => string.Join(' ', Tasks.GetOfferList().Select(task => $"{task.Type}:{task.State}"));

    /// <summary>Whether a window shows this text.</summary>
    static bool IsRead(string key) => Seen<Label>(UIFeedbackController.Instance!.Element).Any(label => label.Text == Texts.Get(key));

    /// <param name="minutes">Minutes since the first start.</param>
    void StartWithPage(string page, int minutes = 0)
    {
        Start(levelWithoutTutorial: 12);
        Time.UtcClock = () => Today.AddMinutes(minutes).AddSeconds(Time.Now);
        Pass(5);
        Balancing.Instance.UrlAboutUs = page;
        WebPage.Fake = address => opened.Add(address.Host);
    }

    [Theory]
    [InlineData(PreOfferwallType.ActivatePush, "https://example.org/", 5)]
    [InlineData(PreOfferwallType.FacebookLike, "https://example.org/", 20)]
    [InlineData(PreOfferwallType.FacebookLike, "file:///etc/passwd", 0)]
    [InlineData(PreOfferwallType.FacebookConnect, "https://example.org/", 0)] // needs a server, and there is none here
    [InlineData(PreOfferwallType.RewardedVideo, "https://example.org/", 0)]
    [InlineData(PreOfferwallType.OfferwallTapjoy, "https://example.org/", 0)]
    public void ATaskPaysOnceSomeTimeAfterItWasBegun(PreOfferwallType type, string page, int reward)
    {
        StartWithPage(page);
        var rubies = CurrencyRuby.Rubies;
        Assert.Equal(reward > 0, States.Contains($"{type}:Open"));
        Tasks.StartAction(type);
        Tasks.StartAction(type);
        Assert.Equal(type == PreOfferwallType.FacebookLike && reward > 0 ? 1 : 0, opened.Count);
        Pass(30);
        Assert.Equal((rubies, reward > 0), (CurrencyRuby.Rubies, States.Contains($"{type}:Pending")));

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Settings.Flush();
        StartWithPage(page, minutes: 1);
        Pass(3);
        Assert.Equal((rubies + reward, reward > 0), (CurrencyRuby.Rubies, States.Contains($"{type}:Done")));
        Assert.Equal(reward > 0, IsRead($"PreOfferwall.{type}.Gift"));
        Tasks.StartAction(type);
        Pass(45);
        Assert.Equal(rubies + reward, CurrencyRuby.Rubies);
    }

    [Fact]
    public void AnInvitationPaysFiveTimes()
    {
        Start(levelWithoutTutorial: 12);
        Player.Instance!.PlayerName = "OLE";
        Reach((_, _) => new(200, """{"status":200,"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"}}}"""));
        Pass(4);
        Time.UtcClock = () => Today.AddSeconds(Time.Now);
        Assert.True(ServerCommunicationController.Instance!.IsRegisteredOnServer);
        var rubies = CurrencyRuby.Rubies;
        for (var i = 0; i < 7; i++)
        {
            Tasks.StartAction(PreOfferwallType.NativeShare);
            Pass(45);
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        }
        Assert.Equal((rubies + 25, 5), (CurrencyRuby.Rubies, ShareController.Instance!.RewardCount));
        Assert.DoesNotContain("NativeShare", States);
    }

    [Fact]
    public void WhoAllowsNotificationsElsewhereIsPaidToo()
    {
        StartWithPage("");
        var rubies = CurrencyRuby.Rubies;
        for (var time = 0; time < 2; time++)
        {
            RemoteNotificationController.Instance!.ChangedNotificationSettings(true);
            Pass(45);
            Assert.Equal((rubies + 5, "ActivatePush:Done"), (CurrencyRuby.Rubies, States));
        }
    }

    [Fact]
    public void WhoSwitchesNotificationsOffAgainIsNotPaid()
    {
        StartWithPage("");
        var rubies = CurrencyRuby.Rubies;
        Tasks.StartAction(PreOfferwallType.ActivatePush);
        RemoteNotificationController.Instance!.ChangedNotificationSettings(false);
        Pass(45);
        Assert.Equal((rubies, "ActivatePush:Open"), (CurrencyRuby.Rubies, States));
        Tasks.StartAction(PreOfferwallType.ActivatePush);
        Assert.True(OptionController.Instance!.IsNotificationActivate);
        Pass(45);
        Assert.Equal((rubies + 5, "ActivatePush:Done"), (CurrencyRuby.Rubies, States));
    }
}
