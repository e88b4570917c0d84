namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to end the program.</summary>
public sealed class UIExitGame : UIFeedbackPanelBase
{
    public void ActionExitGame()
    {
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        ExitController.QuitGame();
    }
}
