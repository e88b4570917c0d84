namespace Skirmora.UI;

/// <summary>
/// Shows one thing at most when the program has started and the player looks at the main screen: the gift of the day, the offer for newcomers or a
/// welcome. Who is asked for a name, or plays the tutorial, meets none of them at that start.
/// </summary>
public sealed class AppStartPanelsController : Component
{
    const float SecondsOfPeace = 1.5f, Beat = 0.5f;

    /// <summary>So long the server may take to tell the time, on which gifts and offers depend.</summary>
    const float SecondsForClock = 10;

    protected override void Started() => Run(CheckStartPopups());

    static IEnumerator<Wait> CheckStartPopups()
    {
        for (var free = 0f; ;)
        {
            yield return Wait.Seconds(Beat);
            if (TutorialController.IsInTutorial || GuiPlayerName.IsWanted)
                yield break;
            free = MainUIController.Instance is { IsMainScreenFree: true } ? free + Beat : 0;
            if (free > 0 && UIFeedbackController.Instance!.CheckForOpenForceUpdate())
                yield break;
            if (free >= SecondsOfPeace && IsTimeKnown)
                break;
        }
        if (Balancing.Instance.AreNonEuropeUserBlocked && !Helpers.CanConnectToService())
        {
            UIFeedbackController.Instance!.OpenRegionLock();
            yield break;
        }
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

    static bool IsTimeKnown =>
        TimeController.Instance is { ServerTimeIsAvailable: true } || NetworkController.Instance is { UseOfflineMode: true } || Time.Now > SecondsForClock;
}
