namespace Skirmora.UI.Feedback;

/// <summary>Shows the reward for the first login, until the player has logged in.</summary>
public sealed class UINotConnectedToFacebook : UIFeedbackPanelBase
{
    readonly Caption rewardValueText = new("", 60) { Anchor = Spot.Bottom, Size = new(200, 60) };

    protected override Element ComposeWindow()
    {
        var reward = new Element
        {
            Size = new(190, 200),
            Children = { new Image(Signs.Large(Signs.Rubies)) { Size = new(150, 150), Place = new(0, 20) }, rewardValueText },
        };
        var window = new Question("Panel.SocialReward", reward);
        window.Text.Says("Panel.SocialReward.Text");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(FacebookController.OnLoginChanged, ActionClose);
        rewardValueText.Text = Phrase.Of($"+{Balancing.Instance.RubiesForFacebookConnect}");
    }
}
