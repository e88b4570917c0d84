namespace Skirmora.UI;

// The question for the player's name.
public sealed partial class MainUIController
{
    /// <summary>Asks a player without a name, once, as soon as the main screen is open and nothing covers it.</summary>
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
