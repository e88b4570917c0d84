using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Hands out gifts, each in a chest. One that comes during a match waits for its end, also over a new start of the program.</summary>
public sealed partial class DailyRewardController : Component
{
    const string WaitingKey = "WaitingGifts";

    /// <summary>With so many, whatever else a server has for the player stays there.</summary>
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

    /// <summary>Gives the player something. Whoever calls this saves it together with the reason for the gift.</summary>
    /// <param name="rewardValue">How much, or the id of the potion or card.</param>
    /// <param name="autoRedirectToScreen">From the main screen the player is led to where such things lie.</param>
    /// <param name="title">The key of what stands above the gift, if there is something to say.</param>
    public static void GiveUserReward(RewardType rewardType, int rewardValue, bool autoRedirectToScreen, string title = "")
    {
        if (!Chests.ContainsKey(rewardType) || rewardValue < 1)
        {
            Log.Warning($"GiveUserPushReward of type '{rewardType}' not implemented!");
            return;
        }
        var waiting = Waiting;
        waiting.Add(new JsonObject { ["type"] = (int)rewardType, ["value"] = rewardValue, ["redirect"] = autoRedirectToScreen, ["title"] = title });
        Settings.SetText(WaitingKey, Json.Write(waiting));
    }

    /// <summary>Whether a server's gifts may come. Those that are given all the same aren't lost.</summary>
    public static bool HasRoom => Waiting.Count < MostWaiting;

    public static bool IsAnyWaiting => Waiting.Count > 0;

    /// <summary>They go along with the record in which their senders note that they were given.</summary>
    public static JsonObject SaveGifts() => new() { [WaitingKey] = Waiting };

    public static void LoadGifts(JsonObject? record)
    {
        if (record.List(WaitingKey) is { } waiting)
            Settings.SetText(WaitingKey, Json.Write(waiting));
    }

    static void HandOut()
    {
        // A gift that is opened in a state that goes would be lost.
        if (!Settings.Has(WaitingKey) || !IsPlayerFree || CloudSave.MayReplaceState || Waiting is not { Count: > 0 } waiting)
            return;
        // What is in the chest, and that the gift waits no more, lie in one save.
        var gift = waiting[0];
        waiting.RemoveAt(0);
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

    /// <summary>Whether nothing keeps the player from looking at something new.</summary>
    public static bool IsPlayerFree =>
        GameController.Instance is { CurrentMatch: GameController.MatchState.None, IsUnpaid: false } && !UIUpgradeScreen.IsResultDue
        && MainUIController.Instance?.CurrentGameScreen is not (null or GameScreen.Loading or GameScreen.Waiting or GameScreen.Battle or GameScreen.VideoSkillRepair)
        && !TutorialController.IsInTutorial && TutorialController.Instance is not { IsPlayingHeroTutorial: true }
        && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false }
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
