namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to end the program.</summary>
public sealed class UIExitGame : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.Exit", "sign/waving-hand");
        window.Offer("red", "Button.Exit", ActionExitGame);
        window.Offer("green", "Button.Stay", ActionClose);
        return window;
    }

    public void ActionExitGame()
    {
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        ExitController.QuitGame();
    }
}
