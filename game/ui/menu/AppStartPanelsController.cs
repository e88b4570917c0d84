namespace Skirmora.UI;

/// <summary>
/// Shows one thing at most when the program has started and the player looks at the main screen: the gift of the day, the offer for newcomers or a
/// welcome. Who is asked for a name, has news of the server, or plays the tutorial, meets none of them at that start.
/// </summary>
public sealed class AppStartPanelsController : Component
{
    const float SecondsOfPeace = 1.5f, Beat = 0.5f;

    public static AppStartPanelsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Something else has greeted the player at this start.</summary>
    public bool SawSomeKindOfWelcomePanel { get; set; }

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(TimeController.OnTickAction, CheckForUpdate);

    /// <summary>With a slow line the tuning file comes long after the start.</summary>
    static void CheckForUpdate()
    {
        if (!TutorialController.IsInTutorial && MainUIController.Instance is { IsMainScreenFree: true })
            UIFeedbackController.Instance!.CheckForOpenForceUpdate();
    }

    protected override void Started() => Run(CheckStartPopups());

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
        if (Balancing.Instance.AreNonEuropeUserBlocked && !Helpers.CanConnectToService())
        {
            UIFeedbackController.Instance!.OpenRegionLock();
            yield break;
        }
        if (SawSomeKindOfWelcomePanel)
            yield break;
        // The gifts may keep the offer back for a week.
        PlayerOfferController.Instance?.JudgeNewcomer();
        if (UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.DailyReward))
            yield break;
        PlayerOfferController.Instance?.CheckStartPackageOffer();
        if (UIFeedbackController.Instance.IsAnyFeedbackScreenOpen || AppDialogController.Instance is not { } dialogs)
            yield break;
        if (dialogs.IsCloudSaveUnknown)
            dialogs.ShowCloudSaveDialog();
        else
            dialogs.CheckToOpenWelcomeDialog();
    }

    /// <summary>Gifts and offers depend on the time, and on what the server owes the player.</summary>
    static bool IsServerHeard =>
        TimeController.Instance is { ServerTimeIsAvailable: true } && OfferController.Instance is { IsListKnown: true } || !TimeController.MayServerTell;
}
