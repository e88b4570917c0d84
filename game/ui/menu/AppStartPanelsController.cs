namespace Skirmora.UI;

/// <summary>
/// Greets the player on the main screen, after startup and on each new day. Shows one of these: the daily gift, the news of a new level, the offer
/// for newcomers, or a welcome. On a new server, asks first whether to save online there. Shows nothing in the tutorial, or if the player is asked
/// for a name or has a message from the server.
/// </summary>
public sealed class AppStartPanelsController : Component
{
    const float SecondsOfPeace = 1.5f, Beat = 0.5f;

    /// <summary>Players who know the menu press something as soon as it appears. A greeting would take that press.</summary>
    const float SecondsForFirstPress = 3;

    public static AppStartPanelsController? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// Whether something else, such as a gift or a message, has already taken the greeting's place. Reset at startup and on each new day.
    /// </summary>
    public bool SawSomeKindOfWelcomePanel { get; set; }

    /// <summary>
    /// Whether the player has already seen something that can appear at every start, such as the result of an old battle. If so, only the daily gift
    /// or a new level can follow.
    /// </summary>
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
    /// Locks out players whose version is too old or whose region isn't supported. Checked continually, because the tuning file that decides this may
    /// arrive long after startup.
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

    /// <summary>Greets the player again when a new day begins while the program is running.</summary>
    void GreetOnNewDay()
    {
        if (IsGreetingDue || !TimeController.IsTimeKnown || Today == greetedOn)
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
        var appearedAt = Time.Now;
        // Waits until nothing has covered the main screen for a moment, so that messages from the server come first.
        for (var free = 0f; free < SecondsOfPeace;)
        {
            yield return Wait.Seconds(Beat);
            if (TutorialController.IsInTutorial)
                yield break;
            SawSomeKindOfWelcomePanel |= GuiPlayerName.IsWanted;
            var (menu, dialogs) = (MainUIController.Instance, AppDialogController.Instance);
            if (menu is { CurrentGameScreen: GameScreen.Loading })
                appearedAt = Time.Now;
            free = Time.Now >= appearedAt + SecondsForFirstPress && menu is { IsMainScreenFree: true } && dialogs is not { IsAppDialogOpen: true } && IsServerHeard
                ? free + Beat
                : 0;
            if (free < SecondsOfPeace)
                continue;
            // These come before the daily gift. Otherwise, players who start the game once a day would never be asked, and may believe that they still
            // save online, or never learn why they only meet bots.
            if (dialogs is { IsCloudSaveUnknown: true })
                dialogs.ShowCloudSaveDialog();
            else if (!Multiplayer.IsOtherVersion || dialogs?.CheckToOpenWelcomeDialog() != true)
                continue;
            (free, OnlyGiftFollows) = (0, true);
        }
        // The date may have changed while waiting for the server's time.
        greetedOn = Today;
        if (SawSomeKindOfWelcomePanel)
            yield break;
        // Decides now whether the player is new enough for the newcomers' offer. Daily gifts may delay the offer by a week, and by then the player's
        // level may be too high.
        PlayerOfferController.Instance?.JudgeNewcomer();
        if (UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.DailyReward) || MainUIController.Instance!.TellOfNewLevel() || OnlyGiftFollows)
            yield break;
        PlayerOfferController.Instance?.CheckStartPackageOffer();
        if (!UIFeedbackController.Instance.IsAnyFeedbackScreenOpen)
            AppDialogController.Instance?.CheckToOpenWelcomeDialog();
    }

    /// <summary>Whether gifts and offers can be shown: either the server has sent all the data they need, or there is no server to wait for.</summary>
    static bool IsServerHeard =>
        TimeController.Instance is { ServerTimeIsAvailable: true } && OfferController.Instance is { IsListKnown: true } && !CloudSave.MayReplaceState
        || !TimeController.MayServerTell;
}
