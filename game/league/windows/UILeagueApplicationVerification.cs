namespace Skirmora.UI.Feedback;

/// <summary>Tells that the application waits, and for how long.</summary>
public sealed class UILeagueApplicationVerification : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.LeagueApplicationVerification", new Image("icon/scroll") { Size = new(190, 190) });

    protected override Element ComposeWindow()
    {
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        window.Text.Text = Texts.Get("Panel.LeagueApplicationVerification.Text",
            Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinRequestedTeamId)?.TeamName, LeagueTexts.TimeLeft(LeagueController.GetTimeLeftOfApplication()));
    }
}
