namespace Skirmora.UI.Feedback;

/// <summary>For players whose system language isn't supported online: explains why they are offline, and offers to play online in English.</summary>
public sealed class UIOnlineLanguage : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.OnlineLanguage", "sign/language");
        window.Text.Says("Online.Language");
        window.AddClose(ActionClose);
        window.Offer("green", "Online.PlayInEnglish", ActionPlay).Size = new(620, 116);
        return window;
    }

    void ActionPlay()
    {
        ActionClose();
        NetworkController.PlayInEnglish();
    }
}
