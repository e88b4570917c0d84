namespace Skirmora.UI.Feedback;

/// <summary>Offers a login, so that the player's friends are also available on other machines.</summary>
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
