namespace Skirmora.UI;

/// <summary>A team or league that one may join: what counts, how full it is, and the one thing that there is to do about it now.</summary>
sealed class UILeagueTeamEntry : Image
{
    const float Width = 336;

    readonly LeagueTeam team;
    readonly Caption name = new("", 46) { Anchor = Spot.Top, Place = new(0, -152), Size = new(Width - 30, 52), IsPlain = true };
    readonly Label condition = new() { Anchor = Spot.Top, Place = new(30, -206), Size = new(Width - 110, 66), FontSize = 28, Color = Tone.Ink, Wraps = true };
    readonly Image icon = new() { Anchor = Spot.TopLeft, Place = new(22, -212), Size = new(54, 54) };
    readonly Image filled = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9) };
    readonly Caption members = new("", 24) { Stretch = Vector2.One, Size = new(-16, -4) };
    readonly TextButton apply = Button("blue", "League.Apply"), join = Button("green", "Button.Join");
    readonly Caption state = new("", 34) { Anchor = Spot.Bottom, Place = new(0, 28), Size = new(Width - 50, 56) };

    public UILeagueTeamEntry(LeagueTeam team) : base("panel/slot")
    {
        (this.team, Size) = (team, new(Width, 424));
        Children.Add(new Image(LeagueTexts.BannerOf(team)) { Anchor = Spot.Top, Place = new(0, -8), Size = new(136, 145) });
        Children.Add(new Image("bar/back") { Anchor = Spot.Bottom, Place = new(0, 108), Size = new(Width - 50, 38), Children = { filled, members } });
        foreach (var part in (Element[])[name, icon, condition, apply, join, state])
            Children.Add(part);
        apply.OnClick = () => LeagueController.ApplyForTeam(team.TeamId);
        join.OnClick = () => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueJoinTeam, team);
        Show();
    }

    static TextButton Button(string color, string key)
    {
        var button = new TextButton(color) { Anchor = Spot.Bottom, Place = new(0, 14), Size = new(Width - 50, 84) };
        button.Caption.FontSize = 42;
        button.Caption.Says(key);
        return button;
    }

    public void Show()
    {
        name.Text = team.TeamName.ToUpperInvariant();
        (icon.Picture, condition.Text) = (Pictures.Find(LeagueTexts.IconOf(team)), LeagueTexts.ConditionOf(team));
        members.Text = Texts.Get("League.Members", team.MemberCount, team.SizeNow);
        filled.Fill = Math.Clamp((float)team.MemberCount / team.SizeNow, 0, 1);
        var isRequested = team.TeamId == LeagueController.LeagueJoinRequestedTeamId;
        if (LeagueController.LeagueJoinedTeamId == team.TeamId)
            Tell(Texts.Get("League.Mine"), Tone.Gold);
        else if (LeagueController.IsPlayerInLeagueTeam())
            Tell("", Color.White);
        else if (team.MemberCount >= team.SizeNow)
            Tell(Texts.Get("League.Full"), Color.Of(0xFF6B5A));
        else if (IsLocked)
            Tell(Texts.Get("Notice.Locked", team.RequiredLevel), Color.White);
        else if (isRequested && LeagueController.CanPlayerJoinTeam())
            Offer(join);
        else if (!LeagueController.LeagueJoinProcessStarted || LeagueController.CanPlayerJoinTeam())
            Offer(apply);
        else
            Tell(isRequested ? Texts.Get("League.Checking", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftOfApplication())) : "", Color.White);
    }

    bool IsLocked => LeagueTexts.IsForSinglePlayers && Level.PrestigeLevel <= 1 && Level.PlayerLevel < team.RequiredLevel;

    void Tell(string text, Color color)
    {
        (state.Text, state.Color) = (text, color);
        Offer(state);
    }

    /// <summary>Shows one of the three.</summary>
    void Offer(Element what)
    {
        foreach (var part in (Element[])[apply, join, state])
            part.IsActiveSelf = part == what;
    }
}
