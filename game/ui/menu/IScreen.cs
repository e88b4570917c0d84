namespace Skirmora.UI;

/// <summary>A screen that wants to know what it is opened for.</summary>
public interface IScreen
{
    /// <summary>Called after the screen has come, with what the caller of <see cref="MainUIController.OpenScreen"/> gave.</summary>
    void InitScreen(object? parameter, object? parameter2);
}
