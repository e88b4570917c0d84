namespace Skirmora.UI;

/// <summary>Decides which screen of the menu is shown.</summary>
public sealed class MainUIController : Component
{
    public static event Action<GameScreen>? OnGameScreenChanged;

    public static MainUIController? Instance => null;

    public GameScreen CurrentGameScreen => GameScreen.Loading;
}
