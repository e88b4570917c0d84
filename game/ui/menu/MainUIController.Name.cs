namespace Skirmora.UI;

// Asking for the player's name.
public sealed partial class MainUIController
{
    /// <summary>Asks for a missing name, once, as soon as nothing covers the main screen.</summary>
    IEnumerator<Wait> AskForName()
    {
        const float untilSeen = 1;
        while (GuiPlayerName.IsWanted && CurrentGameScreen == GameScreen.MainScreen)
        {
            yield return Wait.Seconds(untilSeen);
            if (IsMainScreenFree)
                UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.PlayerName);
        }
    }
}
