namespace Skirmora.UI;

/// <summary>A screen that wants to know what it is opened for, and where one goes from it.</summary>
public interface IScreen
{
    /// <summary>Called after the screen has come, with what the caller of <see cref="MainUIController.OpenScreen"/> gave.</summary>
    void InitScreen(object? parameter, object? parameter2);

    /// <summary>Goes back, by the close button or Escape.</summary>
    void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
}
