using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the tasks that earn rubies: which are available, which are in progress, and which are done.</summary>
public sealed class PreOfferwallController : Component
{
    const string SaveKey = "OfferwallTasks";

    readonly PreOfferwallTask[] tasks = [.. Enum.GetValues<PreOfferwallType>().Select(type => new PreOfferwallTask(type))];

    /// <summary>Raised when a task has started, succeeded or failed.</summary>
    public static Signal<PreOfferwallTask> OnOfferStateChanged { get; } = new();

    public static PreOfferwallController? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, CheckForFinishedTasks);
        Hear(RemoteNotificationController.OnNotificationsDecided, HandleOnNotificationsDecided);
    }

    /// <summary>Starts the task for notifications as soon as the player allows them, on any screen.</summary>
    void HandleOnNotificationsDecided(bool isOn)
    {
        if (isOn && Find(PreOfferwallType.ActivatePush) is { State: PreOfferwallState.Open } task)
            Begin(task);
    }

    /// <summary>All tasks that are available, in progress or done, in the order of the tuning file.</summary>
    public IEnumerable<PreOfferwallTask> GetOfferList() => tasks
        .Where(task => Balancing.Instance.GetPreOfferwallTaskIndex(task.Type) >= 0 && (task.State != PreOfferwallState.Open || CanBeDone(task.Type)))
        .OrderBy(task => Balancing.Instance.MoveDonePreOfferwallTasksDown && task.State == PreOfferwallState.Done)
        .ThenBy(task => Balancing.Instance.GetPreOfferwallTaskIndex(task.Type));

    static bool CanBeDone(PreOfferwallType type) => type switch
    {
        PreOfferwallType.FacebookLike => WebPage.IsPage(Balancing.Instance.UrlAboutUs),
        PreOfferwallType.FacebookConnect => ServerCommunicationController.Server != null,
        PreOfferwallType.ActivatePush => true,
        PreOfferwallType.NativeShareEverywhere => LeagueController.AreInvitesRewarded && GetRewardByType(type) > 0,
        PreOfferwallType.NativeShare => ServerCommunicationController.Instance is { IsRegisteredOnServer: true }
            && ShareController.Instance is { } shares && shares.RewardCount < Balancing.Instance.MaxShareRewardCount,
        PreOfferwallType.OfferwallFyber => FyberController.Instance is { FyberOffersAvailable: true },
        _ => false,
    };

    /// <summary>The reward for a task, in rubies.</summary>
    public static int GetRewardByType(PreOfferwallType type) => type switch
    {
        PreOfferwallType.FacebookLike => Balancing.Instance.RubiesForFacebookLike,
        PreOfferwallType.FacebookConnect => Balancing.Instance.RubiesForFacebookConnect,
        PreOfferwallType.ActivatePush => Balancing.Instance.RubiesForActivatePush,
        PreOfferwallType.NativeShare => Balancing.Instance.RubiesForShare,
        PreOfferwallType.NativeShareEverywhere => LeagueController.GetOpenInviteRewards().Sum(reward => reward.RewardType == RewardType.Rubies ? reward.RewardValue : 0),
        PreOfferwallType.OfferwallFyber => FyberController.Instance?.Payout ?? 0,
        _ => 0,
    };

    /// <summary>Starts a task, unless it is in progress or done.</summary>
    public void StartAction(PreOfferwallType type)
    {
        var task = Find(type);
        if (task.State == PreOfferwallState.Open && CanBeDone(type) && Act(type))
            Begin(task);
    }

    static void Begin(PreOfferwallTask task)
    {
        task.Begin();
        Tell(task);
    }

    /// <summary>
    /// Carries out a task. True if the player then only has to wait for the reward. False if the task failed, or is completed in another way.
    /// </summary>
    static bool Act(PreOfferwallType type)
    {
        switch (type)
        {
            case PreOfferwallType.FacebookLike:
                return WebPage.Open(Balancing.Instance.UrlAboutUs);
            case PreOfferwallType.ActivatePush:
                RemoteNotificationController.Instance?.ChangedNotificationSettings(true);
                return false;
            case PreOfferwallType.NativeShare:
                return ShareController.Invite();
            case PreOfferwallType.NativeShareEverywhere:
                MainUIController.Instance?.OpenScreen(GameScreen.LeagueInvite);
                return false;
            case PreOfferwallType.OfferwallFyber:
                FyberController.Instance?.ShowOfferwall();
                return false;
            default:
                FacebookController.Instance?.Login();
                return false;
        }
    }

    PreOfferwallTask Find(PreOfferwallType type) => Array.Find(tasks, task => task.Type == type)!;

    void CheckForFinishedTasks()
    {
        if (SaveController.Instance is not { SavegameLoaded: true })
            return;
        foreach (var task in tasks)
            if (task is { State: PreOfferwallState.Pending, Progress: 1 }
                || task is { Type: PreOfferwallType.FacebookConnect, State: PreOfferwallState.Open } && FacebookController.Instance is { IsLoggedInFacebook: true })
                FinishTask(task);
    }

    /// <summary>Rewards the player for a task. The task of switching on notifications fails if they are off again.</summary>
    static void FinishTask(PreOfferwallTask task)
    {
        if (task.Type == PreOfferwallType.ActivatePush && OptionController.Instance is not { IsNotificationActivate: true })
            task.Reset();
        else
        {
            task.Finish();
            DailyRewardController.GiveUserReward(RewardType.Rubies, GetRewardByType(task.Type), autoRedirectToScreen: false, $"PreOfferwall.{task.Type}.Gift");
            if (task.Type == PreOfferwallType.NativeShare)
                ShareController.Instance?.IncreaseShareRewardCount();
        }
        Tell(task);
    }

    static void Tell(PreOfferwallTask task)
    {
        SaveController.Instance?.Save();
        OnOfferStateChanged.Raise(task);
    }

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new()
    {
        [SaveKey] = new JsonObject(tasks.Select(static task => KeyValuePair.Create($"{(int)task.Type}", (JsonNode?)task.GetJson()))),
    });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, SaveKey, saved =>
    {
        foreach (var task in tasks)
            task.Load(saved.Object(SaveKey).Object($"{(int)task.Type}"));
    });
}
