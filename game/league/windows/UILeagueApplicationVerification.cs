namespace Skirmora.UI.Feedback;

/// <summary>Tells the player how long their application will take.</summary>
public sealed class UILeagueApplicationVerification : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.LeagueApplicationVerification", new Image("sign/scroll") { Size = new(190, 190) });
    readonly Button news = UILeagueLinks.News();

    protected override Element ComposeWindow()
    {
        window.Offer(news);
        window.Offer("green", "Button.Ok", ActionOnOk);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        news.IsActiveSelf = UILeagueLinks.HasNews;
        window.Text.Text = Texts.Get("Panel.LeagueApplicationVerification.Text",
            Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinRequestedTeamId)?.TeamName, LeagueTexts.TimeLeft(LeagueController.GetTimeLeftOfApplication()));
    }

    /// <summary>Closes the window. If notifications are off, asks the player to allow them, because a notification will announce the answer.</summary>
    void ActionOnOk()
    {
        ActionClose();
        if (OptionController.Instance is { IsNotificationActivate: false })
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.AllowNotifications);
    }
}
