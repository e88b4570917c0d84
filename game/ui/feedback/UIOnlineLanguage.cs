namespace Skirmora.UI.Feedback;

/// <summary>Tells why the player is offline whose system speaks no language of those who meet online, and lets him play with them all the same.</summary>
public sealed class UIOnlineLanguage : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.OnlineLanguage", "setting/language");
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
