namespace Skirmora.UI;

/// <summary>Plays the short scenes before the heroes and the forge.</summary>
/// <remarks>To come.</remarks>
public sealed class CutsceneController : Component
{
    /// <summary>Raised with the screen that follows when the player taps the scene away.</summary>
    public static Signal<GameScreen> OnCutsceneAborted { get; } = new();

    public static CutsceneController? Instance => null;

    public void ShowCutscene(GameScreen screen)
    {
    }
}
