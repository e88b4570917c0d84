namespace Skirmora.UI;

/// <summary>
/// An overview of the league in any phase: the ranking, the current state, a button that opens the league, and the gifts for
/// inviting friends.
/// </summary>
sealed class UILeagueMainMenuScoreOverview : LeaguePage
{
    readonly LeagueStanding standing = new();
    readonly Label news = new() { Anchor = Spot.Top, Place = new(0, -8), Size = new(Width - 40, 84), FontSize = 32, Color = Tone.Ink, Wraps = true };
    readonly Label gifts = new() { Anchor = Spot.TopRight, Place = new(0, -250), Size = new(Width, 32), FontSize = 27, Color = Tone.Ink };
    readonly TextButton open = new("green") { Anchor = Spot.Bottom, Place = new(0, 10), Size = new(420, 74), OnClick = () => MainUIController.Instance?.OpenLeague() };

    protected override IEnumerable<Element> MakeParts()
    {
        open.Caption.FontSize = 40;
        var state = new Image("panel/slot") { Anchor = Spot.Top, Place = new(0, -62), Size = new(Width, 182), Children = { news, open } };
        var prizes = new LeaguePrizes();
        return [standing, Part(LeagueStanding.Height, Clock, state, gifts, new UILeagueMainMenuRewardOverview { Element = { Anchor = Spot.Bottom } }), prizes.About, prizes];
    }

    protected override void Activated()
    {
        Hear(LeagueController.OnInvitesChanged, ShowGifts);
        base.Activated();
    }

    void ShowGifts() => gifts.Text = Texts.Get(LeagueController.AreInvitesRewarded ? "League.Invite.Text" : "League.Invite.All");

    protected override void Show()
    {
        var own = LeagueController.OwnTeam;
        var phase = LeagueController.GetCurrentLeagueState();
        standing.Show();
        news.Text = Tell(phase, own);
        ShowGifts();
        open.Caption.Says(phase is Phase.NotActive or Phase.Ended ? "League.Button.Ended" : "League.Open");
    }

    static string Tell(Phase phase, LeagueTeam? own) => phase switch
    {
        Phase.Joining => Texts.Get(LeagueTexts.Key("Call")),
        Phase.Prewarm => Texts.Get("League.Welcome.Prewarm.1"),
        Phase.Playing when own == null => LeagueTexts.NextTime(),
        Phase.Playing => Texts.Get(LeagueTexts.Key("Own"), LeagueController.TeamPlayerScore, own.TeamName),
        Phase.Ended => Texts.Get("League.Welcome.Result.1"),
        _ => Texts.Get("League.IsOver"),
    };
}
