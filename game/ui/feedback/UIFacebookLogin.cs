namespace Skirmora.UI;

/// <summary>Explains the benefits of a login, and the reward for the first one.</summary>
public sealed class UIFacebookLogin : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.SocialLogin", new Image("sign/key") { Size = new(190, 190) });

    protected override Element ComposeWindow()
    {
        window.Offer("red", "Button.Later", ActionClose);
        window.Offer("green", "Button.LogIn", ActionOnFacebookLoginClicked);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        window.Text.Text = Texts.Get("Panel.SocialLogin.Text", FacebookController.LoginReward.RewardValue);
    }

    void ActionOnFacebookLoginClicked()
    {
        ActionClose();
        FacebookController.Instance?.Login();
    }
}
