namespace Skirmora.UI;

/// <summary>
/// Shows at most one thing when the program has started, or a new day has begun, and the player is on the main screen: the gift of the day, the news
/// of a level, the offer for newcomers or a welcome. A player who is being asked for a name, has news from the server or is in the tutorial gets none
/// of them.
/// </summary>
public sealed class AppStartPanelsController : Component
{
    const float SecondsOfPeace = 1.5f, Beat = 0.5f;

    public static AppStartPanelsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether something else has already greeted the player at this start.</summary>
    public bool SawSomeKindOfWelcomePanel { get; set; }

    /// <summary>The same, for things that may come at every start, such as the result of an old battle. Only the gift of the day follows them.</summary>
    public bool OnlyGiftFollows { get; set; }

    /// <summary>Whether the player still has to be greeted.</summary>
    public bool IsGreetingDue => greeting is { IsOver: false };

    Routine? greeting;
    DateTime greetedOn;

    static DateTime Today => TimeController.GetServerOrLocalUtcTime().Date;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, KeepOut);
        Hear(TimeController.OnTickAction, GreetOnNewDay);
    }

    /// <summary>
    /// Players who may not play can be told at any time: on a slow connection, the tuning file that decides it arrives long after the start.
    /// </summary>
    static void KeepOut()
    {
        if (TutorialController.IsInTutorial || MainUIController.Instance is not { IsMainScreenFree: true })
            return;
        var panels = UIFeedbackController.Instance!;
        if (!panels.CheckForOpenForceUpdate() && Balancing.Instance.AreNonEuropeUserBlocked && !Helpers.CanConnectToService())
            panels.OpenRegionLock();
    }

    protected override void Started() => Greet();

    /// <summary>Many players never quit the program: the machine just sleeps overnight.</summary>
    void GreetOnNewDay()
    {
        if (IsGreetingDue || !TimeController.IsTimeKnown || Today <= greetedOn)
            return;
        Greet();
        if (PlayerOfferController.IsDailyRewardAvailable)
            LocalNotificationController.Instance?.Tell(Texts.Get("Push.Gift"));
    }

    void Greet()
    {
        (SawSomeKindOfWelcomePanel, OnlyGiftFollows, greetedOn) = (false, false, Today);
        greeting = Run(CheckStartPopups());
    }

    IEnumerator<Wait> CheckStartPopups()
    {
        // Messages from the server arrive during these quiet seconds.
        for (var free = 0f; free < SecondsOfPeace;)
        {
            yield return Wait.Seconds(Beat);
            if (TutorialController.IsInTutorial)
                yield break;
            SawSomeKindOfWelcomePanel |= GuiPlayerName.IsWanted;
            free = MainUIController.Instance is { IsMainScreenFree: true } && IsServerHeard ? free + Beat : 0;
        }
        // Only now is it known which day it is.
        greetedOn = Today;
        if (SawSomeKindOfWelcomePanel)
            yield break;
        // The gifts may delay the offer for a week.
        PlayerOfferController.Instance?.JudgeNewcomer();
        if (UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.DailyReward) || OnlyGiftFollows || MainUIController.Instance!.TellOfNewLevel())
            yield break;
        PlayerOfferController.Instance?.CheckStartPackageOffer();
        if (UIFeedbackController.Instance.IsAnyFeedbackScreenOpen || AppDialogController.Instance is not { } dialogs)
            yield break;
        if (dialogs.IsCloudSaveUnknown)
            dialogs.ShowCloudSaveDialog();
        else
            dialogs.CheckToOpenWelcomeDialog();
    }

    /// <summary>Gifts and offers depend on the time, on what the server owes the player, and on which state the player continues with.</summary>
    static bool IsServerHeard =>
        TimeController.Instance is { ServerTimeIsAvailable: true } && OfferController.Instance is { IsListKnown: true } && !CloudSave.MayReplaceState
        || !TimeController.MayServerTell;
}
