namespace Skirmora.UI;

/// <summary>The screen for choosing a team, or a league, until play begins.</summary>
public sealed class UILeagueJoinScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        readonly Label head = Head();
        readonly Grid entries = new() { Place = new(0, 6), Size = new(Width, UILeagueTeamEntry.Height), Spacing = new(18, 0) };

        protected override void Fill(Element page)
        {
            page.Children.Add(head);
            page.Children.Add(entries);
            page.Children.Add(new LeaguePrizes());
        }

        protected override void Activated()
        {
            Hear(LeagueController.OnLeagueTeamJoinFailed, () => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueJoinFailure));
            base.Activated();
        }

        /// <summary>How long an application takes: never longer than until play begins.</summary>
        static double MinutesToWait =>
            Math.Max(1, Math.Ceiling(Math.Min(Balancing.Instance.LeagueJoinTeamLocalDelayInSeconds / 60.0, LeagueController.GetTimeLeftInLeaguePhase().TotalMinutes)));

        protected override void Show()
        {
            head.Text = Texts.Get(LeagueTexts.Key("Join"), MinutesToWait);
            if (entries.Children.Count == 0)
                foreach (var team in Balancing.Instance.LeagueTeams)
                    entries.Children.Add(new UILeagueTeamEntry(team));
            ShowEntries();
        }

        void ShowEntries()
        {
            foreach (var entry in entries.Children.OfType<UILeagueTeamEntry>())
                entry.Show();
        }

        /// <summary>An application may get ready, or play may begin, while the player is looking.</summary>
        protected override void Tick()
        {
            if (!LeagueController.IsAvailable || LeagueController.GetCurrentLeagueState() == Phase.Joining)
                ShowEntries();
            // A player who is still reading why they aren't in the requested team may finish first.
            else if (UIFeedbackController.Instance is not { CurrentFeedbackScreen: FeedbackScreen.LeagueJoinFailure })
            {
                CloseOffers();
                MainUIController.Instance?.LeaveLeaguePhase();
            }
        }

        /// <summary>Nobody can join any more.</summary>
        static void CloseOffers()
        {
            if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.LeagueJoinTeam or FeedbackScreen.LeagueApplicationVerification } panels)
                panels.CloseAllFeedbackScreens();
        }
    }

    protected override Element Compose() => LeagueStage.Frame(new Page());

    public void InitScreen(object? parameter, object? parameter2)
    {
        AnalyticsController.Instance?.SetOnceUserProperty("ScreenSeen", "LeagueJoin");
        if (LeagueController.LeagueJoinProcessStarted && !LeagueController.CanPlayerJoinTeam())
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueApplicationVerification);
    }
}
