using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Shows messages from the server's operator, each only once. The game selects them by tags, which record what the player has done and never leave
/// this machine.
/// </summary>
public sealed class OneSignalController : Component
{
    const string MarksKey = "PushTags", TakenKey = "TakenMessages", KnownNames = "data/messages.json";
    const float SecondsBetweenLooks = 300;

    /// <summary>
    /// How many bytes the ids of received messages take up in the saved game. This must be more than a server can offer, or old messages would be
    /// shown again.
    /// </summary>
    const int MostTaken = 48 << 10;

    /// <summary>How many messages can wait for the player. Others are fetched again later.</summary>
    const int MostWaiting = 20;

    static readonly (string Name, RewardType Type)[] Gifts =
        [("GiftSkill", RewardType.Skill), ("GiftGlobes", RewardType.Globes), ("GiftGold", RewardType.Gold), ("GiftRubies", RewardType.Rubies)];

    readonly List<JsonNode> waiting = [];

    /// <summary>The ids of the messages that the player has received on any machine.</summary>
    readonly List<string> taken = [];

    /// <summary>The screens and tags that messages can name. The server checks the owner's messages against the same file.</summary>
    readonly JsonNode? known = Content.ReadJson(KnownNames);

    public static OneSignalController? Instance { get => field.OrNone(); private set; }

    public bool IsOneSignalInit => SaveController.Instance is { SavegameLoaded: true };

    static JsonObject Marks => Json.Parse(Settings.Text(MarksKey), out _) as JsonObject ?? [];

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, MarkVeteran);
        Hear(CurrencyGold.OnPlayerGoldChanged, (gold, hasRisen) => MarkBalance("GoldReached", gold, hasRisen, 1000, 2000));
        Hear(CurrencyGlobe.OnPlayerGlobesChanged, (globes, hasRisen) => MarkBalance("GlobesReached", globes, hasRisen, 5, 10));
        Hear(CurrencyRuby.OnPlayerRubiesChanged, (rubies, hasRisen) => MarkBalance("RubiesReached", rubies, hasRisen, 10, 50));
        Hear(GameController.OnCancelGame, MarkEfforts);
        Hear(ServerCommunicationController.OnPlayerRegistered, Look);
        Hear(ServerCommunicationController.OnPlayerUpdated, Look);
        Hear(TimeController.OnTickAction, OpenNext);
        Every(SecondsBetweenLooks, Look, firstAfter: SecondsBetweenLooks);
    }

    public void SendTag(string key, string value)
    {
        if (known.Object("Tags").List(key) is not { } values || values.Count > 0 && !IsIn(values, value))
            Log.Error($"No message can be meant for players with {key} '{value}': it isn't in '{KnownNames}'.");
        var marks = Marks;
        marks[key] = value;
        Settings.SetText(MarksKey, Json.Write(marks));
    }

    public void DeleteTag(string key)
    {
        var marks = Marks;
        marks.Remove(key);
        Settings.SetText(MarksKey, Json.Write(marks));
    }

    /// <summary>
    /// The received messages' ids are part of the saved game, so that the player doesn't get a message's gift again on another machine.
    /// </summary>
    public JsonObject SaveValues() => new() { [TakenKey] = new JsonArray([.. taken.Select(id => (JsonNode)id)]) };

    public void LoadValues(JsonObject record)
    {
        taken.Clear();
        taken.AddRange((record.List(TakenKey) ?? []).Select(id => id.AsText()));
        waiting.RemoveAll(message => taken.Contains(message.Text("id")));
    }

    static bool IsIn(JsonArray texts, string text) => texts.Any(one => one.AsText() == text);

    void MarkVeteran()
    {
        if (!TutorialController.IsInTutorial)
            SendTag("Tutorial", "Finished");
    }

    /// <summary>Tags the player with the range that a balance falls into, such as "1-999", "1000-1999" or "2000+".</summary>
    void MarkBalance(string mark, int balance, bool hasRisen, int second, int third)
    {
        if (IsOneSignalInit && hasRisen && balance > 0)
            SendTag(mark, balance >= third ? $"{third}+" : balance >= second ? $"{second}-{third - 1}" : $"1-{second - 1}");
    }

    void MarkEfforts()
    {
        if (!IsOneSignalInit || PlayerStats.Instance is not { } stats)
            return;
        Mark("BurnedCalories", Balancing.Instance.BurnedCaloriesCountsForAchievement, stats.BurnedCalories);
        Mark("TotalDistanceWalked", Balancing.Instance.TotalDistanceWalkedKmForAchievement, stats.TotalDistanceWalked / 1000);

        void Mark(string mark, List<int> steps, uint count)
        {
            if (steps.LastOrDefault(step => step <= count) is > 0 and var reached)
                SendTag(mark, $"{reached}");
        }
    }

    /// <summary>Fetches the messages, and keeps those that match the player's tags.</summary>
    public static void Look() => ServerCommunicationController.Instance?.GetMessages(messages => Instance?.Take(messages));

    void Take(JsonArray messages)
    {
        var (marks, seen) = (Marks, taken.Concat(waiting.Select(message => message.Text("id"))).ToHashSet());
        foreach (var message in messages)
            if (waiting.Count < MostWaiting && message.Text("id") is not "" and var id && TextOf(message) != "" && IsUnderstood(message)
                && (message.Object("tags") ?? []).All(mark => marks.Text(mark.Key) == mark.Value.AsText()) && seen.Add(id))
            {
                waiting.Add(message!);
                LocalNotificationController.Instance?.Tell(TextOf(message));
            }
    }

    /// <summary>Whether this version of the game knows all gifts in the message. If not, the player gets the message after the update.</summary>
    static bool IsUnderstood(JsonNode? message) => (message.Object("data") ?? []).All(static gift => !gift.Key.StartsWith("Gift", StringComparison.Ordinal)
        || Array.Exists(Gifts, known => known.Name == gift.Key && (gift.Value.AsInt() < 1 || DailyRewardController.Knows(known.Type, gift.Value.AsInt()))));

    /// <summary>The text in the player's language, or in English if there is no translation.</summary>
    static string TextOf(JsonNode? message) =>
        message.Object("text") is { } texts ? texts.Text(Texts.Language, texts.Text("en")) : "";

    /// <summary>Opens the next message once the player is back in the game and not busy.</summary>
    void OpenNext()
    {
        // Also wait if another machine's saved game may replace this one, because the player may already have seen the message there.
        if (waiting.Count == 0 || CloudSave.MayReplaceState || !Desk.IsInFront || !DailyRewardController.IsPlayerFree || !DailyRewardController.HasRoom)
            return;
        var message = waiting[0];
        waiting.RemoveAt(0);
        Open(message);
    }

    void Open(JsonNode message)
    {
        var name = message.Object("data").Text("OpenGameScreen");
        var screen = IsIn(known.List("Screens") ?? [], name) && Enum.TryParse<GameScreen>(name, out var named) ? named : (GameScreen?)null;
        GiveGifts(message.Object("data"), isLedThere: screen == null);
        taken.Add(message.Text("id"));
        while (Json.CountBytes(SaveValues()) > MostTaken)
            taken.RemoveAt(0);
        SaveController.Instance?.Save();
        AppStartPanelsController.Instance?.SawSomeKindOfWelcomePanel = true;
        UIFeedbackController.Instance?.Find<UIServerMessage>().Open(TextOf(message), () => Show(screen));
    }

    static void GiveGifts(JsonObject? data, bool isLedThere)
    {
        foreach (var (name, type) in Gifts)
            if (int.TryParse(data.Text(name), out var value) && value > 0)
                DailyRewardController.GiveUserReward(type, Cut.Gift(value), isLedThere);
    }

    static void Show(GameScreen? screen)
    {
        if (screen == GameScreen.Battle)
            MainUIController.Instance?.CheckAndStartBattle();
        // The season decides which of the league's screens to open.
        else if (screen is GameScreen.LeagueJoin or GameScreen.LeagueProgression)
            MainUIController.Instance?.OpenLeague();
        else if (screen is { } known)
            MainUIController.Instance?.OpenScreen(known);
    }
}
