using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Fetches the player's gifts from the server, such as a league's gold or the operator's presents. Each gift is given once, and confirmed
/// when it can no longer be lost.
/// </summary>
public sealed class OfferController : Component
{
    /// <summary>How long to wait after the end of a league before fetching its gifts, because the server's clock may be slightly behind.</summary>
    const float SecondsOfDoubt = 10;

    /// <summary>The pause between two attempts to fetch or confirm the remaining gifts.</summary>
    const float SecondsBetweenQuestions = 15;

    /// <summary>The maximum number of gifts per answer. Servers aren't trusted, and mustn't slow down the game.</summary>
    const int MostAtOnce = 50;

    readonly ReceivedGifts received = new();

    /// <summary>Whether the server still has gifts to fetch or confirm.</summary>
    bool isMoreOwed;

    double nextQuestion;

    public static OfferController? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// Whether a list of gifts has arrived since the start. Only gifts on the first list take the player to the screen where they can be used; later,
    /// this would be an interruption.
    /// </summary>
    public bool IsListKnown { get; private set; }

    /// <summary>
    /// Whether gifts must stay on the server for now. They have to be saved before they are confirmed, which isn't possible during a battle, or while
    /// another machine's state may replace this one.
    /// </summary>
    static bool MustWait => CloudSave.MayReplaceState || GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnPlayerRegistered, CheckFinishedOffers);
        Hear(ServerCommunicationController.OnPlayerUpdated, CheckFinishedOffers);
        Hear(LeagueController.OnLeagueEnded, () => After(SecondsOfDoubt, () => isMoreOwed = true));
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        // The player may have switched to another account, which has its own gifts.
        Hear(FacebookController.OnLoginChanged, CheckFinishedOffers);
        Hear(Desk.OnCameToFront, () => this.AnswerSoon(CheckFinishedOffers));
        Hear(TimeController.OnTickAction, FetchRest);
        Hear(CloudSave.OnTaken, HandleOnTaken);
    }

    /// <summary>The server now has the saved game with the gifts, so they can be confirmed.</summary>
    void HandleOnTaken()
    {
        if (isMoreOwed && !MustWait)
            CheckFinishedOffers();
    }

    void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Gift)
            this.AnswerSoon(CheckFinishedOffers);
    }

    void FetchRest()
    {
        if (!isMoreOwed || Time.Now < nextQuestion || MustWait || DailyRewardController.IsAnyWaiting)
            return;
        nextQuestion = Time.Now + SecondsBetweenQuestions;
        CheckFinishedOffers();
    }

    public static void CheckFinishedOffers() => ServerCommunicationController.Instance?.GetFinishedOffers();

    /// <summary>Takes the gifts on the server's list. Each is saved together with its id before it is confirmed.</summary>
    public void ReceivedFinishedOffers(JsonObject? data, Uri server)
    {
        var offers = data.List("transactions") ?? [];
        if (data != null)
            isMoreOwed = offers.Count > 0 && MustWait;
        // What this version doesn't know stays on the server for a newer one.
        foreach (var offer in isMoreOwed ? [] : offers.Where(static offer => TypeOf(offer) != RewardType.None).Take(MostAtOnce))
        {
            // Anything but a number is no gift, and would only make the saved game too long for the player's other machines.
            if (offer.Long("transactionId") is var id && id <= 0)
                continue;
            var number = $"{server.Authority}/{id}";
            if (!received.Contain(number))
            {
                // If too many gifts are waiting, this one stays on the server until the player has opened some.
                if (!DailyRewardController.HasRoom)
                {
                    isMoreOwed = true;
                    continue;
                }
                Give(offer, number);
                SaveController.Instance?.Save();
            }
            // Only confirm a gift that is saved both on disk, which may be full, and in the server's copy of the saved game.
            if (Settings.Flush() && CloudSave.IsUpToDate)
                ServerCommunicationController.Instance?.ConfirmOffer(id);
            else
                isMoreOwed = true;
        }
        IsListKnown = true;
        LeagueController.ParseGuests(data);
    }

    void Give(JsonNode? offer, string number)
    {
        var reason = offer.Text("type");
        var isGift = reason is "league_gold" or "rewarded_push" or "custom";
        if (!isGift && reason is not ("invite" or "offer"))
        {
            Log.Warning($"Unknown finished offer type '{reason}'");
            // It may be of any length, so it isn't stored.
            reason = "";
        }
        Give(number, TypeOf(offer), offer.Int("amount"), reason, isLedThere: isGift && !IsListKnown);
    }

    static RewardType TypeOf(JsonNode? offer) => offer.Text("currency") switch
    {
        "gold" => RewardType.Gold,
        "globes" => RewardType.Globes,
        "gems" => RewardType.Rubies,
        _ => RewardType.None,
    };

    void Give(string number, RewardType type, int amount, string reason, bool isLedThere)
    {
        received.Add(number);
        amount = Cut.Gift(amount);
        if (DailyRewardController.GiveUserReward(type, amount, isLedThere, TitleOf(reason)))
            received.Note(number, type, amount, reason);
        if (reason != "invite")
            return;
        ShareController.Instance?.IncreaseShareRewardCount();
        PlayerStats.Announce("FriendsInvite", (uint)(ShareController.Instance?.RewardCount ?? 0), Balancing.Instance.InviteCountsForAchievement);
    }

    /// <summary>
    /// Called when the player gives up another state. Adds the gifts that only that one has received, which the caller saves. False if there are none.
    /// </summary>
    public bool TakeGiftsOf(SaveGame other)
    {
        var missing = received.FindMissing(other);
        foreach (var gift in missing)
            Give(gift.Text("number"), (RewardType)gift.Int("type"), gift.Int("amount"), gift.Text("reason"), isLedThere: false);
        return missing.Count > 0;
    }

    /// <summary>The text key of the gift's title; empty for the usual title.</summary>
    static string TitleOf(string reason) => reason switch
    {
        "league_gold" => "League.Prize",
        "invite" => "League.Invite.Gift",
        "custom" => "DailyReward.Title",
        _ => "",
    };

    public JsonObject SaveValues() => received.Save();

    public void LoadValues(JsonObject? record) => received.Load(record);
}
