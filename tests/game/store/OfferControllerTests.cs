using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class OfferControllerTests : PlayerTest
{
    /// <summary>The gifts that the server has for the player, and whether the player's confirmations get lost.</summary>
    readonly List<(string Id, string Currency, int Amount)> owed = [];
    bool isDeaf;

    /// <summary>The HTTP status with which the server answers when the game sends its state.</summary>
    int answerToSave = 200;

    void Begin(string address = "ws://localhost:1")
    {
        Start();
        Player.Instance!.PlayerName = "OLE";
        Reach((request, _) =>
        {
            if (request.StartsWith("DELETE offer/") && !isDeaf)
                owed.RemoveAll(one => request.EndsWith("/" + one.Id));
            if (request == "PUT save")
                return new(answerToSave, """{ "data": {} }""");
            var data = new JsonObject
            {
                ["user"] = new JsonObject { ["multiplayer_id"] = "1042", ["name"] = "OLE_1042" },
                ["guests"] = new JsonArray("BO"),
                ["key"] = "KEY",
                ["transactions"] = new JsonArray([.. owed.Select(one => new JsonObject
                {
                    ["transactionId"] = one.Id,
                    ["type"] = one.Currency == "gems" ? "invite" : "league_gold",
                    ["currency"] = one.Currency,
                    ["amount"] = one.Amount,
                })]),
            };
            return isDeaf && request.StartsWith("DELETE") ? new(0, "") : new(200, new JsonObject { ["data"] = data }.ToJsonString());
        }, address);
        Pass(4);
    }

    /// <summary>How many gifts are waiting for the player or being shown.</summary>
    static int Gifts() => (Json.Parse(Settings.Text("WaitingGifts"), out _) as JsonArray ?? []).Count
        + (UIFeedbackController.Instance!.Find<UIVideoRewardResult>().IsOn ? 1 : 0);

    [Fact]
    public void AGiftIsHandedOutOnceThoughTheServerNeverHearsOfIt()
    {
        isDeaf = true;
        // Wood is for a newer game, so it stays there.
        owed.AddRange([.. Enumerable.Range(100, 60).Select(static id => ($"{id}", "wood", 3)), ("7", "gold", 1500), ("8", "gems", 5)]);
        Begin();
        Assert.Equal(2, Gifts());
        OfferController.CheckFinishedOffers();
        Pass(2);
        Assert.Equal(2, Gifts());
        Assert.Equal((1, 1), (LeagueController.GetRewardedLeagueInvites(), ShareController.Instance!.RewardCount));
        SaveController.Instance!.Save();

        isDeaf = false;
        Settings.SetText("WaitingGifts", "[]");
        Settings.Flush();
        Begin();
        Assert.Equal((0, 60), (Gifts(), owed.Count));
        // The same server may have several names, and another one has other numbers.
        owed.AddRange([("7", "gold", 1500), ("10", "gold", 1500)]);
        Begin("ws://127.0.0.1:1");
        Assert.Equal((1, 60), (Gifts(), owed.Count));
    }

    /// <summary>The player has received a kind of gift, a card and gold on a machine with a newer game, but hasn't opened them yet.</summary>
    [Fact]
    public void AGiftThatOnlyANewerGameKnowsWaitsForIt()
    {
        Begin();
        var gifts = new JsonArray([.. new[] { (99, 3), ((int)RewardType.Skill, 999999), ((int)RewardType.Gold, 150) }.Select(
            static gift => new JsonObject { ["type"] = gift.Item1, ["value"] = gift.Item2 })]);
        DailyRewardController.LoadGifts(new() { ["WaitingGifts"] = gifts });
        Pass(3);
        Assert.True(UIFeedbackController.Instance!.Find<UIVideoRewardResult>().IsOn);
        UIFeedbackController.Instance.CloseAllFeedbackScreens();
        Pass(3);
        Assert.Equal((2150, 2, false), (CurrencyGold.Gold, Gifts(), DailyRewardController.IsAnyWaiting));
    }

    /// <summary>
    /// A machine wakes up whose player has since received more gifts elsewhere than the game remembers. Of its gifts, only the one that has arrived nowhere
    /// else is added.
    /// </summary>
    [Fact]
    public void AGiftThatWasForgottenLongAgoIsntGivenAgain()
    {
        Begin();
        for (var gift = 0; gift < 250; gift += 50)
            Assert.True(TakeFromOther(Enumerable.Range(gift, 50)));
        var before = Gifts();
        Assert.True(TakeFromOther([0, 1, 2, 1000]));
        Assert.False(TakeFromOther([0, 1, 2, 1000]));
        Assert.Equal(before + 1, Gifts());
        // The other machine can still get the latest one from this state.
        Assert.EndsWith("1000", OfferController.Instance!.SaveValues().List("Recent")![^1].Text("number"));
    }

    /// <summary>The other state may come from a hostile server, and each gift makes the list longer that is read for the next one.</summary>
    [Fact]
    public void AnotherStateBringsNoMoreGiftsThanTheGameRemembers()
    {
        Begin();
        Assert.True(TakeFromOther(Enumerable.Range(0, 1000)));
        Assert.InRange(Gifts(), 1, 50);
    }

    [Fact]
    public void AFriendCountsEvenIfTheGiftComesFromAnotherState()
    {
        Begin();
        Assert.True(TakeFromOther([1, 2], reason: "invite"));
        Assert.False(TakeFromOther([1, 2], reason: "invite"));
        Assert.Equal((2, 2), (Gifts(), ShareController.Instance!.RewardCount));
    }

    [Fact]
    public void NoServerGivesSoMuchThatAnotherOnesGiftArrivesTwice()
    {
        Begin();
        Assert.True(TakeFromOther([1]));
        for (var gift = 10; gift < 400; gift += 50)
            Assert.True(TakeFromOther(Enumerable.Range(gift, 50), server: "utgard.example:7777"));
        Assert.False(TakeFromOther([1]));
    }

    /// <summary>
    /// The game remembers hundreds of numbers. Instead of one, a hostile server can send a long text, or one that passes for another server's gift.
    /// </summary>
    [Fact]
    public void AGiftWithoutANumberIsNone()
    {
        owed.AddRange([(new('\u0001', 50), "gold", 5), ("play.example:7777/5", "gold", 5), ("-5", "gold", 5), ("5", "gold", 5)]);
        Begin();
        Assert.Equal(["localhost:1/5"], OfferController.Instance!.SaveValues().List("Known")!.Select(static number => number.AsText()));
    }

    /// <summary>
    /// A server with the longest possible name gives more than the game remembers. No machine takes a saved game of more than 96 KB from its server, and the
    /// first release will never take more.
    /// </summary>
    [Fact]
    public void HoweverMuchAServerGivesTheSavedGameIsShortEnoughForOtherMachines()
    {
        Begin($"ws://{string.Join('.', Enumerable.Repeat(new string('x', 62), 4))}:65535");
        for (var gift = 0; gift < 260; gift += 20)
        {
            owed.Clear();
            owed.AddRange(Enumerable.Range(gift, 20).Select(static gift => ($"{long.MaxValue - gift}", "gold", 1)));
            OfferController.CheckFinishedOffers();
            Pass(1);
            Settings.SetText("WaitingGifts", "[]");
        }
        Assert.Equal((200, 50), (OfferController.Instance!.SaveValues().List("Known")!.Count, OfferController.Instance.SaveValues().List("Recent")!.Count));
        SaveController.Instance!.Save();
        Assert.InRange(SaveController.Instance.CurrentSaveGame.Length, 1, 96 << 10);
    }

    /// <summary>Gives up another state, which has received these gifts.</summary>
    static bool TakeFromOther(IEnumerable<int> gifts, string reason = "custom", string server = "localhost:1") => OfferController.Instance!.TakeGiftsOf(new()
    {
        Sections =
        {
            ["FinishedOffers"] = new()
            {
                ["Recent"] = new JsonArray([.. gifts.Select(gift =>
                    new JsonObject { ["number"] = $"{server}/{1_893_456_000_000 + gift}", ["type"] = (int)RewardType.Gold, ["amount"] = 10, ["reason"] = reason })]),
            },
        },
    });

    [Fact]
    public void NoGiftIsLostHoweverManyWait()
    {
        owed.AddRange(Enumerable.Range(1, 30).Select(id => ($"{id}", "gold", 10)));
        Begin();
        OfferController.CheckFinishedOffers();
        Pass(2);
        // 20 gifts are waiting and one is shown. The server keeps the rest for now, but a gift from the game itself is still added.
        Assert.Equal((21, 9), (Gifts(), owed.Count));
        DailyRewardController.GiveUserReward(RewardType.Rubies, 5, autoRedirectToScreen: false);
        Assert.Equal(22, Gifts());

        // The rest arrive once the others have been opened.
        var gold = CurrencyGold.Gold;
        for (var time = 0; time < 60; time++)
        {
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
            Pass(1.1);
        }
        Assert.Equal((0, 0, gold + 290), (Gifts(), owed.Count, CurrencyGold.Gold));
    }

    /// <summary>The server forgets confirmed gifts, so a gift that isn't on the disk yet would be lost at the next start.</summary>
    [Fact]
    public void WhileTheDiskIsFullNoGiftIsConfirmed()
    {
        Begin();
        Settings.Flush();
        var obstacle = Directory.CreateDirectory(Path.Combine(Folder, "settings.json.new"));
        owed.Add(("7", "gold", 1500));
        for (var time = 0; time < 2; time++)
        {
            OfferController.CheckFinishedOffers();
            Pass(2);
            Assert.Equal((1, 1), (Gifts(), owed.Count));
        }
        Assert.NotEmpty(Errors);

        obstacle.Delete();
        // Waits until the game has stopped trying to save, because that could log another error.
        Settings.Flush();
        Errors.Clear();
        OfferController.CheckFinishedOffers();
        Pass(2);
        Assert.Equal((1, 0), (Gifts(), owed.Count));
    }

    /// <summary>
    /// If the game confirmed the gift before sending the server a saved game that contains it, the gift might never reach the player's other machine.
    /// </summary>
    [Fact]
    public void AGiftIsConfirmedOnceTheServerHasTheStateWithIt()
    {
        Begin();
        SaveController.Instance!.EnableCloudSave(true);
        Pass(3);
        answerToSave = 503;
        owed.Add(("7", "gold", 1500));
        OfferController.CheckFinishedOffers();
        Pass(40);
        Assert.Equal((1, 1), (Gifts(), owed.Count));
        answerToSave = 200;
        Pass(40);
        Assert.Equal((1, 0), (Gifts(), owed.Count));
    }

    /// <summary>The player may already have the reward for the first key, which this machine only learns from the server's saved game.</summary>
    [Fact]
    public void TheFirstKeyIsRewardedOnceTheServerHasTheSameSavedGame()
    {
        Begin();
        answerToSave = 503;
        FacebookController.Instance!.MakeKey(_ => { });
        Pass(40);
        Assert.False(FacebookController.HasReceiveLoginReward);
        answerToSave = 200;
        Pass(40);
        Assert.True(FacebookController.HasReceiveLoginReward);
    }

    /// <summary>The game can't wait for the disk during a battle, so the server has to keep the gift until the battle is over.</summary>
    [Fact]
    public void AGiftStaysAtTheServerUntilTheBattleIsOver()
    {
        Begin();
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        owed.Add(("7", "gold", 1500));
        OfferController.CheckFinishedOffers();
        Pass(3);
        Assert.Equal((0, 1), (Gifts(), owed.Count));
        GameController.Instance.EndMatch();
        Pass(3);
        Assert.Equal((1, 0), (Gifts(), owed.Count));
    }

    /// <summary>If the server has a gift for the player, the gift of the day waits for the next start.</summary>
    [Fact]
    public void WhoGetsAGiftAtAStartIsGreetedByNothingElse()
    {
        IsNewcomer = true;
        owed.Add(("7", "gold", 1500));
        Begin();
        var panels = UIFeedbackController.Instance!;
        Assert.Equal((true, FeedbackScreen.VideoChestResult), (panels.IsAnyFeedbackScreenOpen, panels.CurrentFeedbackScreen));
        panels.CloseAllFeedbackScreens();
        MainUIController.Instance!.OpenScreen(GameScreen.MainScreen);
        Pass(15);
        Assert.False(panels.IsAnyFeedbackScreenOpen);

        Settings.Flush();
        Begin();
        Pass(4);
        Assert.Equal(FeedbackScreen.DailyReward, UIFeedbackController.Instance!.CurrentFeedbackScreen);
    }

    /// <summary>
    /// The saved game says that the player has received the gift. It must also contain the unopened gift, or another machine would never show it.
    /// </summary>
    [Fact]
    public void AGiftThatWaitsGoesAlongToAnotherMachine()
    {
        owed.AddRange([("7", "gold", 1500), ("8", "gems", 5)]);
        Begin();
        SaveController.Instance!.Save();
        var record = SaveGame.Read(SaveController.Instance.CurrentSaveGame.Write())!;
        var waiting = Settings.Text("WaitingGifts");
        Assert.Contains("5", waiting);
        Settings.Delete("WaitingGifts");
        SaveController.Instance.LoadSave(record, isOverride: true);
        Assert.Equal(waiting, Settings.Text("WaitingGifts"));
    }
}
