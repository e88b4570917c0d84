namespace Skirmora.UI.Feedback;

/// <summary>Tells that the player isn't in the team.</summary>
public sealed class UILeagueJoinFailure : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.LeagueJoinFailure", "portrait/soldier/worried");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
