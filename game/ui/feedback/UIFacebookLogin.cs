namespace Skirmora.UI;

/// <summary>Asks the player to log in to the social network, and closes as soon as that is done.</summary>
public sealed class UIFacebookLogin : UIFeedbackPanelBase
{
    Button? facebookLoginButton;

    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.SocialLogin", "portrait/soldier/happy");
        window.Offer("red", "Button.Later", ActionClose);
        facebookLoginButton = window.Offer("blue", "Button.LogIn", ActionOnFacebookLoginClicked);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(FacebookController.OnFriendsLoaded, ActionClose);
        Hear(ServerCommunicationController.OnPlayerRegisteredFailed, HandleOnPlayerRegisteredFailed);
        facebookLoginButton!.IsUsable = FacebookController.Instance is not { IsLoggedInFacebook: true };
    }

    void HandleOnPlayerRegisteredFailed(bool isBackendServerOnline) => ActionClose();

    public void ActionOnFacebookLoginClicked() => FacebookController.Instance?.Login();
}
