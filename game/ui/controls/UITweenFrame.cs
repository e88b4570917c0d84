namespace Skirmora.UI;

/// <summary>Lets a panel slide onto the screen and off it.</summary>
/// <remarks>To come.</remarks>
public sealed class UITweenFrame : Component
{
    public static Signal<bool> OnHighScoreVisibilityChanged { get; } = new();
    public static Signal<bool> OnMissionVisibilityChanged { get; } = new();

    public bool IsVisible => false;

    public void ActionMoveInOut()
    {
    }
}
