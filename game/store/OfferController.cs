using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Fetches the gifts that the server owes the player, such as a league's gold or presents from its owner. Each gift is handed out once, and confirmed
/// once it can't be lost any more.
/// </summary>
public sealed class OfferController : Component
{
    const string RecordKey = "FinishedOffers";

    /// <summary>How many gifts are remembered by their numbers. Only the latest can come again, if the confirmation was lost.</summary>
    const int MostKnown = 200;

    /// <summary>The server's clock may be slightly behind.</summary>
    const float SecondsOfDoubt = 10;

    /// <summary>The pause after a lost answer.</summary>
    const float SecondsBetweenQuestions = 15;

    const int MostAmount = 1_000_000;

    /// <summary>The server may be anybody's, and mustn't keep the game busy, or fill the disk.</summary>
    const int MostAtOnce = 50, LongestNumber = 50;

    readonly List<string> finishedOffers = [];

    /// <summary>Whether the server still has gifts that must be taken or confirmed.</summary>
    bool isMoreOwed;

    double nextQuestion;

    public static OfferController? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// Whether the server was already asked. The first gifts, at the start of the program, take the player to where they can be used. Later that
    /// would only interrupt the player.
    /// </summary>
    public bool IsListKnown { get; private set; }

    /// <summary>
    /// The server forgets confirmed gifts. So the gift must already be on the disk, which no battle waits for, and in a state that no other
    /// machine's state will replace.
    /// </summary>
    static bool MustWait => CloudSave.MayReplaceState || GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => CheckFinishedOffers());
        Hear(ServerCommunicationController.OnPlayerUpdated, CheckFinishedOffers);
        Hear(LeagueController.OnLeagueEnded, () => After(SecondsOfDoubt, () => isMoreOwed = true));
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        // The account may be another player's now.
        Hear(FacebookController.OnLoginChanged, CheckFinishedOffers);
        Hear(Desk.OnCameToFront, () => this.AnswerSoon(CheckFinishedOffers));
        Hear(TimeController.OnTickAction, FetchRest);
        Hear(CloudSave.OnTaken, HandleOnTaken);
    }

    /// <summary>The server now has the state with the gifts, so it may forget that it owes them.</summary>
    void HandleOnTaken()
    {
        if (isMoreOwed && !MustWait)
            CheckFinishedOffers();
    }

    static void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Gift)
            CheckFinishedOffers();
    }

    void FetchRest()
    {
        if (!isMoreOwed || Time.Now < nextQuestion || MustWait || DailyRewardController.IsAnyWaiting)
            return;
        nextQuestion = Time.Now + SecondsBetweenQuestions;
        CheckFinishedOffers();
    }

    public static void CheckFinishedOffers() => ServerCommunicationController.Instance?.GetFinishedOffers();

    /// <summary>Takes the server's list. A gift and its number are stored in one save before the server is told.</summary>
    public void ReceivedFinishedOffers(JsonObject? data, Uri server)
    {
        var offers = data.List("transactions") ?? [];
        if (data != null)
            isMoreOwed = offers.Count > 0 && MustWait;
        foreach (var offer in isMoreOwed ? [] : offers.Take(MostAtOnce))
        {
            var id = offer.Text("transactionId");
            if (id.Length is 0 or > LongestNumber)
                continue;
            // Each server has its own numbers.
            var number = $"{server.Authority}/{id}";
            if (!finishedOffers.Contains(number))
            {
                // Gifts that there is no room for stay on the server until others were opened.
                if (!DailyRewardController.HasRoom)
                {
                    isMoreOwed = true;
                    continue;
                }
                finishedOffers.Add(number);
                if (finishedOffers.Count > MostKnown)
                    finishedOffers.RemoveAt(0);
                Give(offer);
                SaveController.Instance?.Save();
            }
            // Only confirms gifts that are stored on the disk, which may be full, and on the server, from which the player's other machines get them.
            if (Settings.Flush() && CloudSave.IsUpToDate)
                ServerCommunicationController.Instance?.ConfirmOffer(id);
            else
                isMoreOwed = true;
        }
        IsListKnown = true;
        LeagueController.ParseGuests(data);
    }

    void Give(JsonNode? offer)
    {
        var reason = offer.Text("type");
        var isGift = reason is "league_gold" or "rewarded_push" or "custom";
        if (!isGift && reason is not ("invite" or "offer"))
            Log.Warning($"Unknown finished offer type '{reason}'");
        var type = offer.Text("currency") switch
        {
            "gold" => RewardType.Gold,
            "globes" => RewardType.Globes,
            "gems" => RewardType.Rubies,
            _ => RewardType.None,
        };
        DailyRewardController.GiveUserReward(
            type, Math.Min(offer.Int("amount"), MostAmount), autoRedirectToScreen: isGift && !IsListKnown, title: TitleOf(reason));
        if (reason != "invite")
            return;
        // This saves, so it comes after the gift.
        ShareController.Instance?.IncreaseShareRewardCount();
        PlayerStats.Announce("FriendsInvite", (uint)(ShareController.Instance?.RewardCount ?? 0), Balancing.Instance.InviteCountsForAchievement);
    }

    /// <summary>The key of the text above the gift; empty for the usual title.</summary>
    static string TitleOf(string reason) => reason switch
    {
        "league_gold" => "League.Prize",
        "invite" => "League.Invite.Gift",
        "custom" => "DailyReward.Title",
        _ => "",
    };

    public JsonObject SaveValues() => SavedRecord.Save(RecordKey, new() { ["Known"] = new JsonArray([.. finishedOffers.Select(id => (JsonNode)id)]) });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, RecordKey, known =>
    {
        finishedOffers.Clear();
        finishedOffers.AddRange((known.List("Known") ?? []).Select(id => id.AsText()).TakeLast(MostKnown));
    });
}
