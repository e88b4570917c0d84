namespace Skirmora.UI;

/// <summary>The faces that the player can make at the others.</summary>
/// <remarks>To come.</remarks>
public sealed class UIShowEmojiReactionButtons : Component
{
    public void Init(bool isInViewportEmoji)
    {
    }

    public void Hide()
    {
    }
}
