namespace Skirmora.Tests;

/// <summary>Offers from a server. Anybody may run a server, so the game mustn't trust what it sends.</summary>
public sealed class OfferwallTests : PlayerTest
{
    readonly List<string> opened = [], told = [];
    string offers = "[]", account = "1050";
    int code = 200;

    void Begin()
    {
        Start(levelWithoutTutorial: 12);
        Player.Instance!.PlayerName = "OLE";
        WebPage.Fake = address => opened.Add(address.AbsoluteUri);
        Reach((request, form) =>
        {
            if (request == "POST transactions")
                told.Add(string.Join(' ', form.Select(field => field.Single())));
            return !request.EndsWith("user") && !request.EndsWith("users") && code != 200
                ? new(code, "")
                : new(200, $$$"""{"status":200,"data":{"user":{"multiplayer_id":"{{{account}}}","name":"OLE_{{{account}}}"},"offers":{{{offers}}}}}""");
        });
        Pass(1);
    }

    static string Offer(string id, int rubies, string address = "https://example.org/", string title = "A page", string picture = "file:///etc/passwd") =>
        $$"""{"id":"{{id}}","title":"{{title}}","text":"","picture":"{{picture}}","address":"{{address}}","rubies":{{rubies}}}""";

    static void Look()
    {
        FyberController.Instance!.Refresh();
        Pass(1);
    }

    [Fact]
    public void OnlyWhatCanBeAnOfferIsOne()
    {
        offers = $"[{Offer("a", 20)},{Offer("a", 90)},{Offer("", 90)},{Offer("b", -5)},{Offer("c", 2_000_000_000)},{Offer("d", 90, "file:///etc/passwd")},"
            + $"{Offer("e", 90, "javascript:alert(1)")},{Offer("f", 90, title: "")},{Offer(new('i', 5000), 90)},7,null,{Offer("g", 30, title: new('x', 5000))}]";
        Begin();
        Look();
        Assert.Equal(["a", "g"], FyberController.Instance!.AllOffers.Select(offer => offer.OfferID));
        Assert.InRange(FyberController.Instance.AllOffers[1].Title.Length, 1, 200);
        Assert.Equal(("g", 50), (FyberController.Instance.Data!.OfferID, PreOfferwallController.GetRewardByType(PreOfferwallType.OfferwallFyber)));

        // The offers stay if the server fails.
        code = 500;
        Look();
        Assert.Equal(2, FyberController.Instance.AllOffers.Count);
    }

    [Fact]
    public void WhatTheServerDidntHearItHearsWhenThePlayerIsBackFromThePage()
    {
        offers = $"[{Offer("a", 20)}]";
        Begin();
        Look();
        code = 503;
        AppOfTheDayController.Instance!.OpenAppOfTheDay(FyberController.Instance!.Data!);
        Pass(1);
        for (var time = 0; time < 2; time++)
        {
            Desk.IsInFront = false;
            Pass(0.2);
            Desk.IsInFront = true;
        }
        Pass(3);
        code = 200;
        for (var time = 0; time < 2; time++)
        {
            Desk.IsInFront = false;
            Pass(0.2);
            Desk.IsInFront = true;
            Pass(3);
        }
        Assert.Equal(["offer a", "offer a", "offer a"], told);
    }

    /// <summary>The server pays once per account. A player can have many accounts, so the game itself must prevent a second payment.</summary>
    [Fact]
    public void UnderAnotherAccountNoOfferPaysAgain()
    {
        offers = $"[{Offer("a", 20)}]";
        for (var time = 0; time < 2; time++)
        {
            Begin();
            Look();
            AppOfTheDayController.Instance!.OpenAppOfTheDay(FyberController.Instance!.AllOffers.Single());
            FacebookController.Instance!.Logout();
            account = "1051";
            Pass(1);
            Look();
            AppOfTheDayController.Instance.OpenAppOfTheDay(FyberController.Instance.AllOffers.Single());
            Assert.False(FyberController.Instance.FyberOffersAvailable);
            SaveController.Instance!.Save();
        }
        Assert.Equal((1, "offer a"), (opened.Count, told.Single()));
    }

    /// <summary>The saved game has a limit. If a server's ids are too long for it, the game forgets the oldest ones.</summary>
    [Fact]
    public void HoweverManyPagesThePlayerOpensTheSavedGameStaysShort()
    {
        offers = $"[{string.Join(',', Enumerable.Range(10, 50).Select(static id => Offer($"{id}{new string('ä', 48)}", 20)))}]";
        Begin();
        Look();
        foreach (var offer in FyberController.Instance!.AllOffers)
            AppOfTheDayController.Instance!.OpenAppOfTheDay(offer);
        var record = AppOfTheDayController.Instance!.SaveValues();
        Assert.Equal(50, opened.Count);
        Assert.InRange(Json.CountBytes(record), 3000, 4096);
        Assert.StartsWith("59", record.List("Opened")![^1].AsText());
    }

    [Fact]
    public void WhenTheServerGoesTheTasksThatNeedItGoToo()
    {
        offers = $"[{Offer("a", 20)}]";
        Begin();
        MainUIController.Instance!.OpenScreen(GameScreen.Offerwall);
        Pass(2);
        int Rows() => Seen<Row>(MainUIController.Instance!.Element).Count;
        Assert.Equal(4, Rows());
        Balancing.Instance.isBackendServerOnline = false;
        Pass(2);
        Assert.Equal(1, Rows());
    }

    [Fact]
    public void TheServerHearsWhatTheStoreHasSold()
    {
        Begin();
        IABController.Instance!.CompletePurchase(IABController.Instance.GetItemInfo("skirmora.ruby.100")!);
        Pass(1);
        Assert.Equal(["gems 100 purchase"], told);
    }

    [Fact]
    public void TheShopFetchesThePictureOfAnOfferOnce()
    {
        offers = $"[{Offer("a", 20, picture: "https://example.org/a.png")}]";
        Begin();
        var (others, fetched) = (Web.Fake!, 0);
        Web.Fake = request =>
        {
            fetched += request.Url.EndsWith("/a.png") ? 1 : 0;
            return others(request);
        };
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(2);
        Assert.Equal(1, fetched);
    }

    [Fact]
    public void EachWayLeadsToTheOffersWhileThereAreSome()
    {
        Begin();
        Look();
        Assert.DoesNotContain(PreOfferwallController.Instance!.GetOfferList(), task => task.Type == PreOfferwallType.OfferwallFyber);
        Assert.False(FyberController.Instance!.ShowOfferwall());

        Balancing.Instance.DailyOffers = [new() { OfferType = DailyOfferType.Offerwall }];
        offers = $"[{Offer("a", 20)},{Offer("b", 30, "https://example.org/b")}]";
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(2);
        var tile = Seen<UIAppOfTheDayTile>(MainUIController.Instance.Element).Single();
        Assert.True(tile.IsShown);
        tile.ActionBuy();
        Pass(1);
        Assert.Equal(["https://example.org/b", "offer b"], opened.Concat(told));
        var today = Seen<GuiDailyOffer>(MainUIController.Instance.Element).Single();
        Assert.True(today.IsShown);
        today.ActionBuy();
        Pass(2);
        Assert.Equal(GameScreen.Offerwall, MainUIController.Instance.CurrentGameScreen);

        // The list still contains the offer that the player has opened, but the game doesn't open its page again.
        AppOfTheDayController.Instance!.OpenAppOfTheDay(FyberController.Instance.AllOffers[1]);
        Assert.Single(opened);
        PreOfferwallController.Instance.StartAction(PreOfferwallType.OfferwallFyber);
        Pass(1);
        Assert.Equal("a", FyberController.Instance.Data!.OfferID);
        AppOfTheDayController.Instance.OpenAppOfTheDay(FyberController.Instance.Data);
        Assert.False(FyberController.Instance.FyberOffersAvailable);
    }

    [Fact]
    public void LongTitlesAreBrokenIntoLinesWhereverTheyAreShown()
    {
        offers = $"[{Offer("a", 20, title: new('X', 5000))},{Offer("b", 10, title: new('X', 5000))}]";
        Begin();
        Look();
        foreach (var (open, titles) in new (Action, int)[]
            { (() => MainUIController.Instance!.OpenScreen(GameScreen.Shop), 1), (() => FyberController.Instance!.ShowOfferwall(), 2) })
        {
            open();
            Pass(2);
            var labels = Seen<Label>(MainUIController.Instance!.Element).Where(label => label.Text.StartsWith("XXX")).ToList();
            Assert.Equal(titles, labels.Count);
            Assert.All(labels, label => Assert.True(label.Wraps));
        }
    }
}
