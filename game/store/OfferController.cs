using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Fetches what the server owes the player, such as the gold of a league or what its owner gives away. Each gift is handed out once. It is confirmed
/// once it can't be lost any more.
/// </summary>
public sealed class OfferController : Component
{
    const string RecordKey = "FinishedOffers";

    /// <summary>So many numbers are remembered. Only the latest can come again, when the confirmation was lost.</summary>
    const int MostKnown = 200;

    /// <summary>The server's clock may be a little behind.</summary>
    const float SecondsOfDoubt = 10;

    /// <summary>After a lost answer.</summary>
    const float SecondsBetweenQuestions = 15;

    const int MostAmount = 1_000_000;

    /// <summary>A server that may be anybody's mustn't keep the game busy, or fill the disk.</summary>
    const int MostAtOnce = 50, LongestNumber = 50;

    readonly List<string> finishedOffers = [];

    /// <summary>The server has something that is still to be taken, or confirmed.</summary>
    bool isMoreOwed;

    double nextQuestion;

    public static OfferController? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// The server was asked what it owes. What it tells first, at the start of the program, leads to where it can be spent. Later that would only
    /// interrupt the player.
    /// </summary>
    public bool IsListKnown { get; private set; }

    /// <summary>
    /// The server forgets what is confirmed. So the gift must be on the disk by then, for which no battle waits, and in a state that no other
    /// machine's replaces.
    /// </summary>
    static bool MustWait => CloudSave.MayReplaceState || GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => CheckFinishedOffers());
        Hear(ServerCommunicationController.OnPlayerUpdated, CheckFinishedOffers);
        Hear(LeagueController.OnLeagueEnded, () => After(SecondsOfDoubt, () => isMoreOwed = true));
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        // It may be another player's account now.
        Hear(FacebookController.OnLoginChanged, CheckFinishedOffers);
        Hear(Desk.OnCameToFront, () => this.AnswerSoon(CheckFinishedOffers));
        Hear(TimeController.OnTickAction, FetchRest);
        Hear(CloudSave.OnTaken, HandleOnTaken);
    }

    /// <summary>The server has the state with the gifts, too, so it may forget that it owes them.</summary>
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

    /// <summary>Takes the server's list. What is given and its number lie in one save, before the server hears of it.</summary>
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
            // Each server counts for itself.
            var number = $"{server.Authority}/{id}";
            if (!finishedOffers.Contains(number))
            {
                // What nobody has room for stays at the server until the others were opened.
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
            // A full disk may have kept neither the gift nor its number, even those of an earlier time. Another machine only has what the server has taken.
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
        // Counting that saves, so it comes after the gift.
        ShareController.Instance?.IncreaseShareRewardCount();
        PlayerStats.Announce("FriendsInvite", (uint)(ShareController.Instance?.RewardCount ?? 0), Balancing.Instance.InviteCountsForAchievement);
    }

    /// <summary>The key of what stands above the gift; empty for the usual title.</summary>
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
