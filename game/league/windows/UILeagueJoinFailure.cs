namespace Skirmora.UI.Feedback;

/// <summary>Tells the player why they couldn't join the team.</summary>
public sealed class UILeagueJoinFailure : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.LeagueJoinFailure", "portrait/soldier/worried");

    protected override Element ComposeWindow()
    {
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        if (LeagueController.OwnTeam is { } team)
            window.Text.Says("Panel.LeagueJoinFailure.Elsewhere", team.TeamName);
        else
            window.Text.Says("Panel.LeagueJoinFailure.Text");
    }
}
