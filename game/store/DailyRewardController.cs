using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Hands out gifts, each in a chest. Gifts that arrive during a match are kept until it is over, even if the program is restarted.</summary>
public sealed partial class DailyRewardController : Component
{
    const string WaitingKey = "WaitingGifts";

    /// <summary>While this many gifts are waiting, further gifts stay on the server.</summary>
    const int MostWaiting = 20;

    static readonly Dictionary<RewardType, ChestType> Chests = new()
    {
        [RewardType.Gold] = ChestType.ChestGold,
        [RewardType.Rubies] = ChestType.ChestRuby,
        [RewardType.Globes] = ChestType.ChestMana,
        [RewardType.Potion] = ChestType.PotionCard,
        [RewardType.Skill] = ChestType.SkillCard,
    };

    static JsonArray Waiting => Json.Parse(Settings.Text(WaitingKey), out _) as JsonArray ?? [];

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, CorrectClock);
        Hear(TimeController.OnTickAction, HandOut);
    }

    /// <summary>
    /// Adds a gift for the player. The caller saves it together with the record that it was given. False if there is no such gift.
    /// </summary>
    /// <param name="rewardValue">The amount, or the id of the potion or card.</param>
    /// <param name="autoRedirectToScreen">Whether to take the player from the main screen to the screen where the gift can be used.</param>
    /// <param name="title">The text key of the gift's title, if it has one.</param>
    public static bool GiveUserReward(RewardType rewardType, int rewardValue, bool autoRedirectToScreen, string title = "")
    {
        // Another machine's saved game may hold a gift of a kind that only a newer version knows.
        if (Enum.IsDefined(rewardType) && !Chests.ContainsKey(rewardType) || rewardValue < 1)
        {
            Log.Warning($"GiveUserPushReward of type '{rewardType}' not implemented!");
            return false;
        }
        var waiting = Waiting;
        waiting.Add(new JsonObject { ["type"] = (int)rewardType, ["value"] = rewardValue, ["redirect"] = autoRedirectToScreen, ["title"] = title });
        Settings.SetText(WaitingKey, Json.Write(waiting));
        return true;
    }

    /// <summary>Whether more gifts may be fetched from the server. Gifts that don't come from the server are added even beyond the limit.</summary>
    public static bool HasRoom => Waiting.Count(IsKnown) < MostWaiting;

    public static bool IsAnyWaiting => Waiting.Any(IsKnown);

    /// <summary>Whether this version of the game has such a gift. If not, it waits for a newer version, which the player may have on another machine.</summary>
    public static bool Knows(RewardType type, int value) => type switch
    {
        RewardType.Skill => SkillCardController.Instance?.GetSkillDataById(value) is { Id: not 0 },
        RewardType.Potion => BuffController.Instance?.GetBuffByID(value) != null,
        _ => Chests.ContainsKey(type),
    };

    static bool IsKnown(JsonNode? gift) => Knows((RewardType)gift.Int("type"), gift.Int("value"));

    /// <summary>The waiting gifts. They are saved together with the lists of gifts already received, so that none is lost or given twice.</summary>
    public static JsonObject SaveGifts() => new() { [WaitingKey] = Waiting };

    /// <summary>What is in the waiting gifts. The player already owns it, because gifts open by themselves.</summary>
    internal static IEnumerable<Belonging> ListOwned(JsonObject record) =>
        from gift in record.List(WaitingKey) ?? [] select Unpack((RewardType)gift.Int("type"), gift.Int("value"));

    static Belonging Unpack(RewardType type, int value) => type switch
    {
        RewardType.Potion => Belonging.Of(type, value, BuffController.Instance?.GetBuffByID(value)?.Usages ?? 1),
        RewardType.Skill => Belonging.Of(type, value, 1),
        _ => new($"{type}", value),
    };

    public static void LoadGifts(JsonObject? record)
    {
        if (record.List(WaitingKey) is { } waiting)
            Settings.SetText(WaitingKey, Json.Write(waiting));
    }

    static void HandOut()
    {
        // If another machine's saved game is about to replace this one, a gift opened now would be lost.
        if (!Settings.Has(WaitingKey) || !IsPlayerFree || CloudSave.MayReplaceState || Waiting is var waiting && waiting.FirstOrDefault(IsKnown) is not { } gift)
            return;
        // The chest's contents and the removal of the gift are saved together.
        waiting.Remove(gift);
        if (waiting.Count > 0)
            Settings.SetText(WaitingKey, Json.Write(waiting));
        else
            Settings.Delete(WaitingKey);
        AppStartPanelsController.Instance?.SawSomeKindOfWelcomePanel = true;
        var type = (RewardType)gift.Int("type");
        if (gift.Bool("redirect") && MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen })
            MainUIController.Instance?.OpenScreen(GameScreen.Upgrades, type == RewardType.Potion ? GameScreen.Potions : GameScreen.SkillCardMenu);
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.VideoChestResult, Pack(type, gift.Int("value")), gift.Text("title"));
    }

    /// <summary>Whether a gift or a message can be shown now: not during a match or the tutorial, nor while a window is open or a card is opening.</summary>
    public static bool IsPlayerFree =>
        GameController.Instance is { CurrentMatch: GameController.MatchState.None, IsUnpaid: false } && !UIUpgradeScreen.IsResultDue
        && MainUIController.Instance?.CurrentGameScreen is not (null or GameScreen.Loading or GameScreen.Waiting or GameScreen.Battle or GameScreen.VideoSkillRepair)
        && !TutorialController.IsInTutorial && TutorialController.Instance is not { IsPlayingHeroTutorial: true }
        && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false } && !UpgradesInputBlocker.IsBlocking
        && CharacterDialog.Instance is not { IsDialogOpen: true };

    public static ChestOffer Pack(RewardType type, int value)
    {
        var amount = type is RewardType.Potion or RewardType.Skill ? 1 : value;
        return new()
        {
            ProductID = $"{value}",
            ChestType = Chests.GetValueOrDefault(type),
            ChestContents = [new() { Name = $"{type}", ProductID = $"{value}", Type = type, Probability = 100, MinValue = amount, MaxValue = amount }],
        };
    }
}
