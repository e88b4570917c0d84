namespace Skirmora.UI.Feedback;

/// <summary>Offers to play with friends from the social network.</summary>
public sealed class UIFacebookConnect : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.SocialConnect", "portrait/soldier/happy");
        window.Offer("red", "Button.Later", ActionClose);
        window.Offer("blue", "Button.LogIn", ActionFacebookConnect);
        return window;
    }

    public void ActionFacebookConnect()
    {
        FacebookController.Instance?.Login();
        ActionClose();
    }
}
