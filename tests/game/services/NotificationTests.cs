namespace Skirmora.Tests;

public sealed class NotificationTests : PlayerTest
{
    readonly List<string> shown = [];
    readonly Action<string> before = Desk.Notify;
    DateTime now = DateTime.UtcNow;

    public NotificationTests() => Desk.Notify = shown.Add;

    public override void Dispose()
    {
        Desk.Notify = before;
        base.Dispose();
    }

    static LocalNotificationController Controller => LocalNotificationController.Instance!;

    void Begin()
    {
        Start();
        Time.UtcClock = () => now;
    }

    /// <summary>News from the server. Others can send any number, so it takes a moment until the player is told.</summary>
    static void Hear(News news)
    {
        Multiplayer.OnNewsCame.Raise(news);
        Pass(0.6);
    }

    [Fact]
    public void WhatTheSmithHasFinishedIsToldOnlyBehindOtherWindowsAndGoesWhenThePlayerComes()
    {
        Begin();
        var upgrade = UpgradeController.Instance!.GetArmyUpgrades().First(upgrade => UpgradeController.Instance.GetOffer(upgrade).Gold != null);
        CurrencyGold.AddGold(100_000);
        UpgradeController.Instance.StartUpgrade(upgrade.ID);
        Desk.IsInFront = false;
        now = now.AddSeconds(upgrade.GetUpgradeDuration() + 1);
        Pass(2);
        var sentence = Texts.Get("Push.Forge", Texts.Get(upgrade.Title));
        Assert.Equal([sentence], shown);

        Hear(new(News.Invitation, "OLE_1042", "room"));
        Assert.Equal($"{sentence}\n{Texts.Get("Push.Invitation", "OLE")}", shown[^1]);
        Desk.IsInFront = true;
        Hear(new(News.Invitation, "BO_7", "room"));
        Assert.Equal(("", 3), (shown[^1], shown.Count));

        RemoteNotificationController.Instance!.ChangedNotificationSettings(false);
        Desk.IsInFront = false;
        Hear(new(News.Invitation, "BO_7", "room"));
        Assert.Equal(3, shown.Count);
    }

    [Fact]
    public void GiftsAreToldThoseOfTheServerAndOfANewDay()
    {
        Begin();
        Pass(5);
        PlayerOfferController.DailyRewardRewardedDay = 0;
        Desk.IsInFront = false;
        Hear(new(News.Gift));
        Assert.Equal([Texts.Get("Push.Gift")], shown);
        now = now.AddDays(1);
        Pass(2);
        Assert.Equal([Texts.Get("Push.Gift"), Texts.Get("Push.Gift")], shown);
    }

    [Fact]
    public void AReminderOutlivesARestartUnlessItFellDueMeanwhile()
    {
        Begin();
        Controller.SetLocalNotification("missed", 60);
        Controller.SetLocalNotification("kept", 600);
        Controller.SetLocalNotification("Push.League", 600, "ODIN");
        Controller.DeleteNotificationByID(Controller.SetLocalNotification("taken back", 600));
        App.Quit();

        now = now.AddSeconds(300);
        Boot();
        Time.UtcClock = () => now;
        Pass(0.6);
        Texts.Language = "de";
        Desk.IsInFront = false;
        Pass(2);
        Assert.Empty(shown);
        now = now.AddSeconds(301);
        Pass(5);
        // Reminders appear in the current language, not the one in which they were set.
        Assert.Equal($"kept\n{Texts.Get("Push.League", "ODIN")}", shown[^1]);
        Assert.Contains("ODIN", shown[^1]);
    }
}
