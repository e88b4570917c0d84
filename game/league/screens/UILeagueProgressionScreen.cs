namespace Skirmora.UI;

/// <summary>How the season stands while it is played: the teams, or the player's own league, and the best of it.</summary>
public sealed class UILeagueProgressionScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        const float ListWidth = 680, ListHeight = 424;
        const int SeenAtOnce = 6;

        readonly Caption head = new("", 40) { Anchor = Spot.TopLeft, Size = new(690, 52), Align = Spot.Left };
        readonly Grid teams = new() { Anchor = Spot.TopLeft, Place = new(0, -70), Size = new(690, ListHeight), Columns = 1, Align = Spot.Top, Spacing = new(0, 12) };
        readonly Element others = new() { Anchor = Spot.TopRight, Place = new(0, -70), Size = new(ListWidth, ListHeight) };
        readonly ScrollList best = new() { Anchor = Spot.Top, Stretch = Vector2.One, Spacing = new(0, 5) };
        readonly Element self = new() { Anchor = Spot.Bottom, Size = new(ListWidth, UILeaguePlayerEntry.Height) };
        readonly Notice late = Notice.Empty("League.NextTime");

        /// <summary>The table grows once, when it opens.</summary>
        bool hasGrown;

        protected override void Fill(Element page)
        {
            others.Children.Add(best);
            others.Children.Add(self);
            others.Children.Add(late);
            foreach (var part in (Element[])[head, teams, others])
                page.Children.Add(part);
            page.Children.Add(new LeaguePrizes());
        }

        protected override void Activated()
        {
            hasGrown = false;
            base.Activated();
        }

        protected override void Show()
        {
            var own = Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinedTeamId);
            head.Text = own == null ? "" : Texts.Get(LeagueTexts.Key("Team"), own.TeamName.ToUpperInvariant());
            Helpers.ClearSlot(teams);
            if (own != null && LeagueTexts.IsForSinglePlayers)
                teams.Children.Add(new UISinglePlayerLeagueTile(own));
            else
                ShowTable();
            ShowBest();
            late.IsActiveSelf = own == null;
        }

        void ShowTable()
        {
            var standings = LeagueController.GetStandings();
            for (var i = 0; i < standings.Count; i++)
            {
                var entry = new UILeagueTeamScoreEntry(standings[i], i + 1, standings[^1].TeamScore, standings[0].TeamScore);
                teams.Children.Add(entry);
                if (hasGrown)
                    entry.ShowAll();
                else
                    entry.Grow();
            }
            hasGrown = true;
        }

        /// <summary>Whoever isn't seen among the best stands below them.</summary>
        void ShowBest()
        {
            Helpers.ClearSlot(best.Content);
            Helpers.ClearSlot(self);
            if (!LeagueController.IsPlayerInLeagueTeam())
                return;
            var own = LeagueController.GetOwnLeaguePlayer();
            var players = LeagueController.GetTopPlayers();
            foreach (var player in players)
                best.Content.Children.Add(new UILeaguePlayerEntry(player, player.Rank == own.Rank, ListWidth - 24));
            var isBelow = own.Rank > SeenAtOnce;
            best.Size = new(0, isBelow ? -UILeaguePlayerEntry.Height - 10 : 0);
            if (isBelow)
                self.Children.Add(new UILeaguePlayerEntry(own, isOwn: true, ListWidth - 24) { Anchor = Spot.Left });
        }

        protected override void Tick()
        {
            if (LeagueController.IsAvailable && LeagueController.GetCurrentLeagueState() != Phase.Playing)
                MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
        }
    }

    protected override Element Compose() => LeagueStage.Frame(new Page());

    public void InitScreen(object? parameter, object? parameter2) =>
        UILeagueWelcome.Explain(LeagueController.IsPlayerInLeagueTeam() ? Phase.Playing : Phase.RunningWithoutTeam);
}
