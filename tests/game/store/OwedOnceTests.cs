using Skirmora.Server;

namespace Skirmora.Tests;

/// <summary>
/// A player opens an offer of a real server, and the server's owner gives a gift. The offer's reward and the gift arrive exactly once, whatever is
/// killed in between.
/// </summary>
public sealed class OwedOnceTests : PlayerTest
{
    readonly ServerBridge bridge = new();
    readonly List<Uri> pages = [];

    public override void Dispose()
    {
        base.Dispose();
        bridge.Dispose();
    }

    void Begin(int? last = null, bool hearsLast = false)
    {
        bridge.Start(last, hearsLast);
        Start();
        Player.Instance!.PlayerName = "OLE";
        WebPage.Fake = pages.Add;
        Reach(bridge.Forward);
    }

    /// <summary>
    /// The player looks at the offers, opens each one that gives a reward, and closes each window after a moment. Ends early if game and server are
    /// killed.
    /// </summary>
    void Live(double seconds)
    {
        FyberController.Instance!.Refresh();
        for (var end = Time.Now + seconds; Time.Now < end && !bridge.IsDead;)
        {
            UIFeedbackController.Instance?.CloseAllFeedbackScreens();
            if (FyberController.Instance?.Data is { } offer)
                AppOfTheDayController.Instance!.OpenAppOfTheDay(offer);
            Pass(0.05);
        }
    }

    void Owe(int round)
    {
        File.WriteAllText(Path.Combine(bridge.Folder, "offers.json"),
            $$"""[{ "id": "page-{{round}}", "title": { "en": "A page" }, "address": "https://example.org/{{round}}", "rubies": 25 }]""");
        Assert.True(Gift.Book(["OLE_1000", "500", "gold", "--data", bridge.Folder], out var answer), answer);
    }

    [Fact]
    public void WhateverIsKilledEachArrivesOnce()
    {
        Begin();
        for (var (round, most) = (0, 0); round <= 2 * most; round++)
        {
            var (gold, rubies) = (CurrencyGold.Gold, CurrencyRuby.Rubies);
            App.Quit();
            Owe(round);
            // The first round counts the requests. Each later round kills the game and the server at one of them, just before or just after the
            // server handles it.
            if (round == 0)
            {
                Begin();
                Live(6);
                most = bridge.Requests;
            }
            else
            {
                Begin(last: (round + 1) / 2, hearsLast: round % 2 == 0);
                Live(6);
                Assert.True(bridge.IsDead);
                Begin();
                Live(6);
            }
            Assert.Equal((round, 500, 25), (round, CurrencyGold.Gold - gold, CurrencyRuby.Rubies - rubies));
        }
        // The player never has to open a page twice to get its reward.
        Assert.Equal(pages.Distinct(), pages);
    }
}
