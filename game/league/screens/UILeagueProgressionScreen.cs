namespace Skirmora.UI;

/// <summary>The standings during the season: the ranking of the teams, and the best players of the player's own team.</summary>
public sealed class UILeagueProgressionScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        const float HeadHeight = 42;
        const int SeenAtOnce = 6;

        readonly InkCaption head = new("", 44) { Size = new(Width, 56), Align = Spot.Left };
        readonly LeagueStanding standing = new();
        readonly Element others = new() { Anchor = Spot.Bottom, Size = new(Width, LeagueStanding.Height) };
        readonly ScrollList best = new() { Anchor = Spot.Top, Stretch = Vector2.One, Spacing = new(0, 6) };
        readonly Element self = new() { Anchor = Spot.Bottom, Size = new(Width, UILeaguePlayerEntry.Height) };
        readonly Notice late = Notice.Empty();
        readonly Label teamsHead = Heading(Spot.TopLeft), teamsPoints = Heading(Spot.TopRight), playersHead = Heading(Spot.TopLeft), playersPoints = Heading(Spot.TopRight);

        /// <summary>Creates the heading of a column.</summary>
        static Label Heading(Vector2 corner) =>
            new() { Anchor = corner, Place = new(18 - 36 * corner.X, 0), Size = new(320, 36), Align = new(corner.X, 0.5f), FontSize = 28, Color = Tone.Ink };

        protected override IEnumerable<Element> MakeParts()
        {
            others.Children.Add(best);
            others.Children.Add(self);
            others.Children.Add(late);
            var prizes = new LeaguePrizes();
            return
            [
                head, Part(56, Clock),
                Part(HeadHeight + LeagueStanding.Height, teamsHead, teamsPoints, standing), Part(HeadHeight + LeagueStanding.Height, playersHead, playersPoints, others),
                prizes.About, prizes,
            ];
        }

        protected override void Show()
        {
            var own = LeagueController.OwnTeam;
            head.Text = own == null ? "" : Texts.Get(LeagueTexts.Key("Team"), own.TeamName.ToUpperInvariant());
            standing.Show();
            var isAboutOwn = own != null && LeagueTexts.IsForSinglePlayers;
            (teamsHead.Text, teamsPoints.Text) = isAboutOwn ? ("", "") : (Texts.Get(LeagueTexts.Key("Teams")), Texts.Get(LeagueTexts.Key("Teams.Points")));
            playersHead.Text = own == null ? "" : Texts.Get(LeagueTexts.Key("Progression.TopPlayers"));
            playersPoints.Text = own == null ? "" : Texts.Get(isAboutOwn ? "League.Deeds" : "League.Progression.Points");
            ShowBest();
            (late.IsActiveSelf, late.Text) = (own == null, LeagueTexts.NextTime());
        }

        /// <summary>Lists the best players. If the player isn't one of them, their own row is added below the list.</summary>
        void ShowBest()
        {
            Helpers.ClearSlot(best.Content);
            Helpers.ClearSlot(self);
            if (!LeagueController.IsPlayerInLeagueTeam())
                return;
            var own = LeagueController.GetOwnLeaguePlayer();
            var players = LeagueController.GetTopPlayers();
            foreach (var player in players)
                best.Content.Children.Add(new UILeaguePlayerEntry(player, player.Rank == own.Rank, Width - 24));
            var isBelow = own.Rank > SeenAtOnce;
            best.Size = new(0, isBelow ? -UILeaguePlayerEntry.Height - 10 : 0);
            if (isBelow)
                self.Children.Add(new UILeaguePlayerEntry(own, isOwn: true, Width - 24) { Anchor = Spot.Left });
        }

        protected override void Tick()
        {
            if (LeagueController.IsAvailable && LeagueController.GetCurrentLeagueState() != Phase.Playing)
                MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
        }
    }

    protected override Element Compose() => new Page().InFrame();

    public void InitScreen(object? parameter, object? parameter2) =>
        UILeagueWelcome.Explain(LeagueController.IsPlayerInLeagueTeam() ? Phase.Playing : Phase.RunningWithoutTeam);
}
