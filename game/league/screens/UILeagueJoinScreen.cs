namespace Skirmora.UI;

/// <summary>The screen for joining a team, or a single-player league, before play begins.</summary>
public sealed class UILeagueJoinScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        readonly Label head = new() { Size = new(Width, 76), Align = Spot.TopLeft, FontSize = 32, Color = Tone.Ink, Wraps = true };
        readonly List<UILeagueTeamEntry> entries = [];

        /// <summary>Side by side, or one below the other on a tall screen.</summary>
        readonly Grid[] pairs = [MakePair(), MakePair()];

        static Grid MakePair() => new() { Size = new(Width, UILeagueTeamEntry.Height), Spacing = new(18, 0) };

        protected override IEnumerable<Element> MakeParts()
        {
            var prizes = new LeaguePrizes();
            return [head, Part(76, Clock), .. pairs, prizes.About, prizes];
        }

        protected override void Activated()
        {
            Hear(LeagueController.OnLeagueTeamJoinFailed, () => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueJoinFailure));
            base.Activated();
        }

        /// <summary>How many minutes an application takes: the usual waiting time, or the time until play begins if that is shorter.</summary>
        static double MinutesToWait =>
            Math.Max(1, Math.Ceiling(Math.Min(Balancing.Instance.LeagueJoinTeamLocalDelayInSeconds / 60.0, LeagueController.GetTimeLeftInLeaguePhase().TotalMinutes)));

        protected override void Show()
        {
            head.Text = Texts.Get(LeagueTexts.Key("Join"), MinutesToWait);
            if (entries.Count == 0)
                foreach (var team in Balancing.Instance.LeagueTeams)
                {
                    var entry = new UILeagueTeamEntry(team);
                    pairs[entries.Count / 2 % pairs.Length].Children.Add(entry);
                    entries.Add(entry);
                }
            ShowEntries();
        }

        void ShowEntries()
        {
            foreach (var entry in entries)
                entry.Show();
        }

        /// <summary>Updates the teams, and leaves the page when play begins.</summary>
        protected override void Tick()
        {
            if (!LeagueController.IsAvailable || LeagueController.GetCurrentLeagueState() == Phase.Joining)
                ShowEntries();
            // Stay on the page while the player is reading why they weren't accepted.
            else if (UIFeedbackController.Instance is not { CurrentFeedbackScreen: FeedbackScreen.LeagueJoinFailure })
            {
                CloseOffers();
                MainUIController.Instance?.LeaveLeaguePhase();
            }
        }

        /// <summary>Closes all windows about joining, because players can't join any more.</summary>
        static void CloseOffers()
        {
            if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.LeagueJoinTeam or FeedbackScreen.LeagueApplicationVerification } panels)
                panels.CloseAllFeedbackScreens();
        }
    }

    protected override Element Compose() => new Page().InFrame();

    public void InitScreen(object? parameter, object? parameter2)
    {
        AnalyticsController.Instance?.SetOnceUserProperty("ScreenSeen", "LeagueJoin");
        if (LeagueController.LeagueJoinProcessStarted && !LeagueController.CanPlayerJoinTeam())
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueApplicationVerification);
    }
}
