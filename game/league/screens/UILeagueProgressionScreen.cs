namespace Skirmora.UI;

/// <summary>The standings during the season: the ranking of the teams, and the best players of the player's own team.</summary>
public sealed class UILeagueProgressionScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        const float ListWidth = 686;
        const int SeenAtOnce = 6;

        readonly InkCaption head = new("", 44) { Anchor = Spot.TopLeft, Place = new(0, -2), Size = new(900, 54), Align = Spot.Left };
        readonly LeagueStanding standing = new(top: 112);
        readonly Element others = new() { Anchor = Spot.TopRight, Place = new(0, -112), Size = new(ListWidth, LeagueStanding.Height) };
        readonly ScrollList best = new() { Anchor = Spot.Top, Stretch = Vector2.One, Spacing = new(0, 6) };
        readonly Element self = new() { Anchor = Spot.Bottom, Size = new(ListWidth, UILeaguePlayerEntry.Height) };
        readonly Notice late = Notice.Empty();
        readonly Label teamsHead = Heading(18, 300, Spot.Left), teamsPoints = Heading(330, 342, Spot.Right),
            playersHead = Heading(732, 324, Spot.Left), playersPoints = Heading(1058, 300, Spot.Right);

        /// <summary>Creates the heading of a list.</summary>
        static Label Heading(float x, float width, Vector2 align) =>
            new() { Anchor = Spot.TopLeft, Place = new(x, -70), Size = new(width, 36), Align = align, FontSize = 28, Color = Tone.Ink };

        protected override void Fill(Element page)
        {
            others.Children.Add(best);
            others.Children.Add(self);
            others.Children.Add(late);
            foreach (var part in (Element[])[head, teamsHead, teamsPoints, playersHead, playersPoints, standing, others])
                page.Children.Add(part);
            page.Children.Add(new LeaguePrizes());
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
