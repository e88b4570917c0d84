namespace Skirmora.UI;

/// <summary>The screen for inviting friends. Players who have joined a team also wait here until play begins.</summary>
public sealed class UILeagueInviteScreen : Widget, IScreen
{
    sealed class Page : LeaguePage
    {
        readonly Image banner = new() { Anchor = Spot.TopLeft, Place = new(10, 10), Size = new(110, 117) };
        readonly InkCaption starts = new("", 44) { Anchor = Spot.TopLeft, Place = new(140, 2), Size = new(560, 58), Align = Spot.Left };
        readonly Label members = new() { Anchor = Spot.TopLeft, Place = new(140, -60), Size = new(560, 40), Align = Spot.Left, FontSize = 30, Color = Tone.Ink };
        readonly Label call = new() { Size = new(Width, 110), FontSize = 36, Color = Tone.Ink, Wraps = true };
        readonly UILeagueInviteGrid cards = new();
        readonly Element[] steps = [.. UILeagueInviteSteps.Make()];
        readonly Element team;

        /// <summary>Whether the player has been waiting here for play to begin. If so, the page closes at that moment.</summary>
        bool hasWaited;

        /// <summary>The title of the screen.</summary>
        public Caption? Title { get; set; }

        static bool IsPrewarm => LeagueController.GetCurrentLeagueState() == Phase.Prewarm;

        public Page() => team = Part(110, banner, starts, members);

        protected override IEnumerable<Element> MakeParts() => [team, call, cards, .. steps];

        protected override void Activated()
        {
            Hear(LeagueController.OnInvitesChanged, ShowCall);
            base.Activated();
        }

        protected override void Show()
        {
            var own = IsPrewarm ? LeagueController.OwnTeam : null;
            hasWaited |= own != null;
            team.IsActiveSelf = own != null;
            ShowCall();
            if (own == null)
            {
                Title?.Says("League.Invite");
                return;
            }
            Title?.Says(LeagueTexts.Key("Team"), own.TeamName.ToUpperInvariant());
            banner.Shows(own);
            members.Text = $"{own.TeamName} · {Texts.Get("League.Members", own.MemberCount, own.SizeNow)}";
            ShowTime();
        }

        void ShowTime() => starts.Text = Texts.Get("League.Invite.StartsIn", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftInLeaguePhase()));

        void ShowCall()
        {
            foreach (var step in steps)
                step.IsActiveSelf = LeagueController.AreInvitesRewarded;
            call.Text = Texts.Get(!LeagueController.AreInvitesRewarded ? "League.Invite.All" : IsPrewarm ? LeagueTexts.Key("Invite.Title") : "League.Invite.Text");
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
        var frame = page.InFrame();
        page.Title = frame.Title;
        return frame;
    }

    public void InitScreen(object? parameter, object? parameter2)
    {
        if (LeagueController.GetCurrentLeagueState() == Phase.Prewarm)
            UILeagueWelcome.Explain(Phase.Prewarm);
    }
}
