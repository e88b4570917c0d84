namespace Skirmora.UI;

// Opening the league.
public sealed partial class MainUIController
{
    /// <summary>
    /// Opens the page for the league's current phase. On the first visit to the team league, and on the first to the single-player league, an
    /// introduction opens instead.
    /// </summary>
    public void OpenLeague()
    {
        if (!LeagueController.IsAvailable && !Helpers.IsUnderstoodOnline)
            UIFeedbackController.Instance?.Show<UIOnlineLanguage>();
        else if (Multiplayer.IsOtherVersion)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.NoInternetConnection, "Online.OtherVersion", "Panel.OnlineLanguage");
        else if (LeagueController.IsAwaited)
        {
            // However often the player presses, the league opens once. Its results are a web page.
            Stop(nameof(AwaitLeague));
            Run(AwaitLeague());
        }
        else if (!LeagueController.IsAvailable)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.NoInternetConnection, "League.Offline");
        else if (!IntroduceLeague())
            OpenLeague(LeagueController.GetCurrentLeagueState());
    }

    /// <summary>Opens the league once the server has answered, unless the player has moved on.</summary>
    IEnumerator<Wait> AwaitLeague()
    {
        while (IsMainScreenFree && LeagueController.IsAwaited)
        {
            SetWaitingSpinner(true);
            yield return Wait.Frame;
        }
        SetWaitingSpinner(false);
        if (IsMainScreenFree)
            OpenLeague();
    }

    /// <summary>Called when the phase of the open page is over. Opens the next phase's page or, after the last phase, the main screen.</summary>
    public void LeaveLeaguePhase()
    {
        if (LeagueController.GetCurrentLeagueState() is Phase.NotActive or Phase.Ended)
            OpenScreen(GameScreen.MainScreen);
        else
            OpenLeague();
    }

    static bool IntroduceLeague()
    {
        var isForSinglePlayers = Balancing.Instance.IsSinglePlayerLeagueActive;
        if (isForSinglePlayers ? LeagueController.LeagueSinglePlayerModeIntroduced : LeagueController.LeagueOnlineModeIntroduced)
            return false;
        LeagueController.ResetWelcomeModules();
        if (isForSinglePlayers)
            LeagueController.LeagueSinglePlayerModeIntroduced = true;
        else
            LeagueController.LeagueOnlineModeIntroduced = true;
        SaveController.Instance?.Save();
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueIntroductionWM);
        return true;
    }

    void OpenLeague(Phase phase)
    {
        switch (phase)
        {
            case Phase.Joining:
                OpenScreen(GameScreen.LeagueJoin);
                break;
            case Phase.Prewarm:
                OpenScreen(GameScreen.LeagueInvite);
                break;
            case Phase.Playing:
                OpenScreen(GameScreen.LeagueProgression);
                break;
            case Phase.Ended when LeagueController.ShowLeagueResultWelcomeScreen():
                UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueResultsKnownWM);
                break;
            default:
                OpenLeagueResults();
                break;
        }
    }

    /// <summary>Opens the web page with the league's results. It is on the game server unless the tuning file has another address.</summary>
    public static void OpenLeagueResults()
    {
        if (Balancing.Instance.LeagueResultUrl is { Length: > 0 } address)
            WebPage.Open(address);
        else if (ServerCommunicationController.Server is { } server)
            WebPage.Open(ServerCommunicationController.AddressOf(server) + "league");
    }
}
