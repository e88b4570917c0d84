namespace Skirmora.UI;

/// <summary>A team or league, with its number of members, and either a button for joining it or a note, for example that it is full.</summary>
public sealed class UILeagueTeamEntry : Image
{
    public const float Height = 432;

    const float Width = 336, Foot = 22;

    readonly LeagueTeam team;
    readonly Caption name = new("", 46) { Anchor = Spot.Top, Size = new(Width - 40, 54), IsPlain = true };
    readonly Caption condition = new("", 27) { Anchor = Spot.TopLeft, Place = new(96, -205), Size = new(Width - 116, 72), Align = Spot.Left, Wraps = true };
    readonly Image icon = new() { Anchor = Spot.TopLeft, Place = new(22, -208), Size = new(66, 66) };
    readonly Image banner = new() { Anchor = Spot.Top, Place = new(0, -10) };
    readonly Image filled = new("bar/yellow") { Stretch = Vector2.One, Size = new(-9, -9) };
    readonly Caption members = new("", 24) { Stretch = Vector2.One, Size = new(-16, -4) };
    readonly TextButton apply = Button("yellow", "League.Apply"), join = Button("green", "Button.Join");
    readonly Caption state = new("", 34) { Anchor = Spot.Bottom, Place = new(0, Foot + 14), Size = new(Width - 40, 56) };

    public UILeagueTeamEntry(LeagueTeam team)
    {
        (this.team, Size, Picture) = (team, new(Width, Height), SpritePool.Instance.GetLeagueFrameSprite(team));
        Children.Add(banner.Shows(team));
        Children.Add(new Image("bar/back") { Anchor = Spot.Bottom, Place = new(0, 112), Size = new(Width - 44, 38), Children = { filled, members } });
        foreach (var part in (Element[])[name, icon, condition, apply, join, state])
            Children.Add(part);
        apply.OnClick = () => LeagueController.ApplyForTeam(team.TeamId);
        join.OnClick = () => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueJoinTeam, team);
        Show();
    }

    static TextButton Button(string color, string key)
    {
        var button = new TextButton(color) { Anchor = Spot.Bottom, Place = new(0, Foot), Size = new(Width - 44, 84) };
        button.Caption.FontSize = 42;
        button.Caption.Says(key);
        return button;
    }

    public void Show()
    {
        ShowTeam();
        members.Text = Texts.Get("League.Members", team.MemberCount, team.SizeNow);
        filled.Fill = Math.Clamp((float)team.MemberCount / team.SizeNow, 0, 1);
        var isRequested = team.TeamId == LeagueController.LeagueJoinRequestedTeamId;
        if (LeagueController.LeagueJoinedTeamId == team.TeamId)
            Tell(Texts.Get("League.Mine"), Tone.Gold);
        else if (team.IsFull)
            Tell(Texts.Get("League.Full"), Color.White);
        else if (IsLocked)
            Tell(Texts.Get("Notice.Locked", team.RequiredLevel), Color.White);
        else if (isRequested && LeagueController.CanPlayerJoinTeam())
            Offer(join);
        else if (isRequested && LeagueController.LeagueJoinProcessStarted)
            Tell(Texts.Get("League.Checking", LeagueTexts.TimeLeft(LeagueController.GetTimeLeftOfApplication())), Tone.Gold);
        else
            Offer(apply);
        // The player can only apply for one team at a time.
        apply.IsUsable = !LeagueController.IsPlayerInLeagueTeam() && (!LeagueController.LeagueJoinProcessStarted || LeagueController.CanPlayerJoinTeam());
    }

    /// <summary>Shows the name and banner. A single-player league also shows what earns points, and so has a smaller banner.</summary>
    void ShowTeam()
    {
        var isForSinglePlayers = LeagueTexts.IsForSinglePlayers;
        icon.IsActiveSelf = condition.IsActiveSelf = isForSinglePlayers;
        banner.Size = isForSinglePlayers ? new(136, 145) : new(190, 202);
        name.Place = new(0, isForSinglePlayers ? -148 : -218);
        name.Text = team.TeamName.ToUpperInvariant();
        (icon.Picture, condition.Text) = (LeagueTexts.IconOf(team), LeagueTexts.ConditionOf(team));
    }

    bool IsLocked => LeagueTexts.IsForSinglePlayers && Level.LevelOfAllRounds < team.RequiredLevel;

    void Tell(string text, Color color)
    {
        (state.Text, state.Color) = (text, color);
        Offer(state);
    }

    /// <summary>Shows either a button or the note, and hides the rest.</summary>
    void Offer(Element what)
    {
        foreach (var part in (Element[])[apply, join, state])
            part.IsActiveSelf = part == what;
    }
}
