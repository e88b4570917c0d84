namespace Skirmora.UI;

/// <summary>A screen that takes parameters, and can decide where its close button leads.</summary>
public interface IScreen
{
    /// <summary>Called after the screen has opened, with the parameters of <see cref="MainUIController.OpenScreen"/>.</summary>
    void InitScreen(object? parameter, object? parameter2);

    /// <summary>Called when the player presses the close button or Escape.</summary>
    void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
}
