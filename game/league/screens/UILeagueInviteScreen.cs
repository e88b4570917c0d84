namespace Skirmora.UI;

/// <summary>The screen for inviting friends. Players who have joined a team also wait here until play begins.</summary>
public sealed class UILeagueInviteScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        readonly Image banner = new() { Anchor = Spot.TopLeft, Place = new(10, 10), Size = new(110, 117) };
        readonly InkCaption starts = new("", 44) { Anchor = Spot.TopLeft, Place = new(140, 2), Size = new(560, 58), Align = Spot.Left };
        readonly Label members = new() { Anchor = Spot.TopLeft, Place = new(140, -60), Size = new(560, 40), Align = Spot.Left, FontSize = 30, Color = Tone.Ink };
        readonly Label call = new() { Anchor = Spot.Top, Size = new(660, 110), FontSize = 36, Color = Tone.Ink, Wraps = true };
        readonly UILeagueInviteGrid cards = new();
        readonly UILeagueInviteSteps steps = new();

        /// <summary>Whether the player has been waiting here for play to begin. If so, the page closes at that moment.</summary>
        bool hasWaited;

        /// <summary>The title of the screen.</summary>
        public Caption? Title { get; set; }

        static bool IsPrewarm => LeagueController.GetCurrentLeagueState() == Phase.Prewarm;

        protected override bool TellsTime => false;

        protected override void Fill(Element page)
        {
            foreach (var part in (Element[])[banner, starts, members, call, steps])
                page.Children.Add(part);
            page.Children.Add(cards);
        }

        protected override void Activated()
        {
            Hear(LeagueController.OnInvitesChanged, ShowCall);
            base.Activated();
        }

        protected override void Show()
        {
            var team = IsPrewarm ? LeagueController.OwnTeam : null;
            hasWaited |= team != null;
            foreach (var part in (Element[])[banner, starts, members])
                part.IsActiveSelf = team != null;
            (call.Anchor, call.Size) = team != null ? (Spot.TopRight, new Vector2(670, 110)) : (Spot.Top, new Vector2(1300, 110));
            ShowCall();
            if (team == null)
            {
                Title?.Says("League.Invite");
                return;
            }
            Title?.Says(LeagueTexts.Key("Team"), team.TeamName.ToUpperInvariant());
            banner.Shows(team);
            members.Text = $"{team.TeamName} · {Texts.Get("League.Members", team.MemberCount, team.SizeNow)}";
            ShowTime();
        }

        void ShowTime() => starts.Text = Texts.Get("League.Invite.StartsIn", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftInLeaguePhase()));

        void ShowCall()
        {
            steps.IsActiveSelf = LeagueController.AreInvitesRewarded;
            cards.Element.Place = new(0, steps.IsActiveSelf ? -4 : -60);
            call.Text = Texts.Get(!steps.IsActiveSelf ? "League.Invite.All" : IsPrewarm ? LeagueTexts.Key("Invite.Title") : "League.Invite.Text");
        }

        protected override void Tick()
        {
            ShowTime();
            if (hasWaited && LeagueController.IsAvailable && !IsPrewarm)
                MainUIController.Instance?.LeaveLeaguePhase();
        }
    }

    protected override Element Compose()
    {
        var page = new Page();
        var frame = LeagueStage.Frame(page);
        page.Title = frame.Title;
        return frame;
    }

    public void InitScreen(object? parameter, object? parameter2)
    {
        if (LeagueController.GetCurrentLeagueState() == Phase.Prewarm)
            UILeagueWelcome.Explain(Phase.Prewarm);
    }
}
