namespace Skirmora.UI;

/// <summary>A screen that needs to know what it is opened for, and decides where its way back leads.</summary>
public interface IScreen
{
    /// <summary>Called after the screen has opened, with the parameters of <see cref="MainUIController.OpenScreen"/>.</summary>
    void InitScreen(object? parameter, object? parameter2);

    /// <summary>Goes back, after a press of the close button or Escape.</summary>
    void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
}
