namespace Skirmora.UI;

/// <summary>Where the player waits with the own team until play begins.</summary>
public sealed class UILeagueInviteScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        readonly Image banner = new() { Place = new(-430, 20), Size = new(330, 350) };
        readonly Caption name = new("", 76) { Place = new(200, 120), Size = new(800, 96) }, starts = new("", 62) { Place = new(200, 0), Size = new(800, 90), Color = Tone.Gold };
        readonly Label members = new() { Place = new(200, -120), Size = new(800, 50), FontSize = 38, Color = Tone.Ink };

        protected override bool TellsTime => false;

        protected override void Fill(Element page)
        {
            foreach (var part in (Element[])[banner, name, starts, members])
                page.Children.Add(part);
            page.Children.Add(new LeaguePrizes());
        }

        protected override void Show()
        {
            if (Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinedTeamId) is not { } team)
                return;
            banner.Picture = Pictures.Find(LeagueTexts.BannerOf(team));
            name.Text = Texts.Get(LeagueTexts.Key("Team"), team.TeamName.ToUpperInvariant());
            members.Text = Texts.Get("League.Members", team.MemberCount, team.SizeNow);
            ShowTime();
        }

        void ShowTime() => starts.Text = LeagueTexts.TimeLeft();

        protected override void Tick()
        {
            ShowTime();
            if (LeagueController.IsAvailable && LeagueController.GetCurrentLeagueState() != Phase.Prewarm)
                MainUIController.Instance?.OpenLeague();
        }
    }

    protected override Element Compose() => LeagueStage.Frame(new Page());

    public void InitScreen(object? parameter, object? parameter2) => UILeagueWelcome.Explain(Phase.Prewarm);
}
