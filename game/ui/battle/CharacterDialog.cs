namespace Skirmora.UI;

/// <summary>The box in which the characters of the game speak to the player.</summary>
/// <remarks>To come.</remarks>
public sealed class CharacterDialog : Component
{
    /// <summary>Raised with the number of the dialog.</summary>
    public static Signal<int> OnTutorialDialogClosed { get; } = new();

    public static CharacterDialog? Instance => null;

    public bool IsDialogOpen => false;
}
