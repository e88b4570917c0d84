namespace Skirmora.UI;

/// <summary>Lets a panel slide onto the screen and off it.</summary>
public sealed class UITweenFrame : Component
{
    public static event Action<bool>? OnHighScoreVisibilityChanged;
    public static event Action<bool>? OnMissionVisibilityChanged;

    public bool IsVisible => false;

    public void ActionMoveInOut()
    {
    }
}
