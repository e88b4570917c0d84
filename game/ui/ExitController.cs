namespace Skirmora;

/// <summary>Ends the program.</summary>
public static class ExitController
{
    /// <summary>Saves the player's state, and then quits.</summary>
    public static void QuitGame()
    {
        SaveController.Instance?.Save();
        Quit();
    }

    public static void Quit() => App.Quit();
}
