namespace Skirmora.UI;

/// <summary>
/// Shows one thing at most when the program has started, or a new day has begun, and the player looks at the main screen: the gift of the day, the
/// news of a level, the offer for newcomers or a welcome. Who is asked for a name, has news of the server, or plays the tutorial, meets none of
/// them then.
/// </summary>
public sealed class AppStartPanelsController : Component
{
    const float SecondsOfPeace = 1.5f, Beat = 0.5f;

    public static AppStartPanelsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Something else has greeted the player at this start.</summary>
    public bool SawSomeKindOfWelcomePanel { get; set; }

    /// <summary>The same, but by what may come at each start, as the result of an old battle. Only the gift of the day follows.</summary>
    public bool OnlyGiftFollows { get; set; }

    /// <summary>The player is still to be greeted.</summary>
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

    /// <summary>Who may not play hears of it at any time: with a slow line the tuning file that says so comes long after the start.</summary>
    static void KeepOut()
    {
        if (TutorialController.IsInTutorial || MainUIController.Instance is not { IsMainScreenFree: true })
            return;
        var panels = UIFeedbackController.Instance!;
        if (!panels.CheckForOpenForceUpdate() && Balancing.Instance.AreNonEuropeUserBlocked && !Helpers.CanConnectToService())
            panels.OpenRegionLock();
    }

    protected override void Started() => Greet();

    /// <summary>Many never end the program: the machine sleeps over night.</summary>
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
        // What the server has told comes within the seconds of peace.
        for (var free = 0f; free < SecondsOfPeace;)
        {
            yield return Wait.Seconds(Beat);
            if (TutorialController.IsInTutorial)
                yield break;
            SawSomeKindOfWelcomePanel |= GuiPlayerName.IsWanted;
            free = MainUIController.Instance is { IsMainScreenFree: true } && IsServerHeard ? free + Beat : 0;
        }
        // Only now it is known which day it is.
        greetedOn = Today;
        if (SawSomeKindOfWelcomePanel)
            yield break;
        // The gifts may keep the offer back for a week.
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

    /// <summary>Gifts and offers depend on the time, on what the server owes the player, and on the state that the player goes on with.</summary>
    static bool IsServerHeard =>
        TimeController.Instance is { ServerTimeIsAvailable: true } && OfferController.Instance is { IsListKnown: true } && !CloudSave.MayReplaceState
        || !TimeController.MayServerTell;
}
