using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Fetches the player's gifts from the server, such as a league's gold or the operator's presents. Each gift is given once, and confirmed
/// when it can no longer be lost.
/// </summary>
public sealed class OfferController : Component
{
    const string RecordKey = "FinishedOffers", RecentKey = "Recent";

    /// <summary>How many received gifts are remembered. Only recent gifts can arrive twice, if their confirmation was lost.</summary>
    const int MostKnown = 200;

    /// <summary>How many gifts another state of the player can still get from this one.</summary>
    const int MostRecent = 50;

    /// <summary>How long to wait after the end of a league before fetching its gifts, because the server's clock may be slightly behind.</summary>
    const float SecondsOfDoubt = 10;

    /// <summary>The pause between two attempts to fetch or confirm the remaining gifts.</summary>
    const float SecondsBetweenQuestions = 15;

    const int MostAmount = 1_000_000;

    static readonly string[] Currencies = [$"{RewardType.Gold}", $"{RewardType.Rubies}", $"{RewardType.Globes}"];

    /// <summary>
    /// The maximum number of gifts per answer, and the maximum length of a gift's id. Servers aren't trusted, and mustn't slow down the game or fill
    /// the disk.
    /// </summary>
    const int MostAtOnce = 50, LongestNumber = 50;

    /// <summary>The server's address and the id of each received gift, such as "play.example:7777/1893456000000".</summary>
    readonly List<string> finishedOffers = [];

    /// <summary>What was in the last gifts.</summary>
    readonly List<JsonNode> recent = [];

    /// <summary>How much all gifts have brought so far, by currency.</summary>
    readonly Dictionary<string, long> received = [];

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
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => CheckFinishedOffers());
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

    /// <summary>Takes the gifts on the server's list. Each is saved together with its id before it is confirmed.</summary>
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
            var number = $"{server.Authority}/{id}";
            if (!IsKnown(number))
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

    /// <summary>
    /// Whether the player has received the gift. The machines of one player may know the same server by different names, so only the ids count. They are
    /// times in milliseconds, which two servers hardly ever share.
    /// </summary>
    bool IsKnown(string number) => finishedOffers.Exists(known => IdOf(known) == IdOf(number));

    static string IdOf(string number) => number[(number.LastIndexOf('/') + 1)..];

    void Give(JsonNode? offer, string number)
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
        Give(number, type, offer.Int("amount"), isLedThere: isGift && !IsListKnown, TitleOf(reason));
        if (reason != "invite")
            return;
        // This saves the game, so the gift must be added first.
        ShareController.Instance?.IncreaseShareRewardCount();
        PlayerStats.Announce("FriendsInvite", (uint)(ShareController.Instance?.RewardCount ?? 0), Balancing.Instance.InviteCountsForAchievement);
    }

    void Give(string number, RewardType type, int amount, bool isLedThere, string title)
    {
        finishedOffers.Add(number);
        if (finishedOffers.Count > MostKnown)
            finishedOffers.RemoveAt(0);
        amount = Math.Min(amount, MostAmount);
        if (!DailyRewardController.GiveUserReward(type, amount, isLedThere, title))
            return;
        received[$"{type}"] = received.GetValueOrDefault($"{type}") + amount;
        recent.Add(new JsonObject { ["number"] = number, ["type"] = (int)type, ["amount"] = amount, ["title"] = title });
        if (recent.Count > MostRecent)
            recent.RemoveAt(0);
    }

    /// <summary>
    /// Adds the gifts that only another state of the player has received, because that state is given up. The caller saves them. False if there are none.
    /// </summary>
    public bool TakeGiftsOf(SaveGame other)
    {
        var missing = (other.Sections.GetValueOrDefault(RecordKey).List(RecentKey) ?? []).TakeLast(MostRecent).Where(gift => IsNew(gift.Text("number"))).ToList();
        foreach (var gift in missing)
            Give(gift.Text("number"), (RewardType)gift.Int("type"), gift.Int("amount"), isLedThere: false, gift.Text("title"));
        return missing.Count > 0;
    }

    /// <summary>Whether the gift is missing, and not just so old that it has been forgotten.</summary>
    bool IsNew(string number) => !IsKnown(number) && (finishedOffers.Count < MostKnown || TimeOf(number) > finishedOffers.Min(TimeOf));

    static long TimeOf(string number) => long.TryParse(IdOf(number), out var time) ? time : 0;

    /// <summary>How much gold, for example, a state has received from servers.</summary>
    public static long CountReceived(SaveGame state, string reward) => state.Sections.GetValueOrDefault(RecordKey).Long(reward);

    /// <summary>The text key of the gift's title; empty for the usual title.</summary>
    static string TitleOf(string reason) => reason switch
    {
        "league_gold" => "League.Prize",
        "invite" => "League.Invite.Gift",
        "custom" => "DailyReward.Title",
        _ => "",
    };

    public JsonObject SaveValues()
    {
        var record = new JsonObject { ["Known"] = new JsonArray([.. finishedOffers.Select(id => (JsonNode)id)]) };
        // Without any, the record stays as older versions of the game write it. Otherwise, it would seem to hold something new after an update.
        if (recent.Count > 0)
            record[RecentKey] = new JsonArray([.. recent.Select(gift => gift.DeepClone())]);
        foreach (var (currency, sum) in received)
            record[currency] = sum;
        return SavedRecord.Save(RecordKey, record);
    }

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, RecordKey, known =>
    {
        finishedOffers.Clear();
        finishedOffers.AddRange((known.List("Known") ?? []).Select(id => id.AsText()).TakeLast(MostKnown));
        recent.Clear();
        recent.AddRange((known.List(RecentKey) ?? []).OfType<JsonObject>().Select(gift => gift.DeepClone()).TakeLast(MostRecent));
        received.Clear();
        foreach (var currency in Currencies)
            if (known.Long(currency) is > 0 and var sum)
                received[currency] = sum;
    });
}
