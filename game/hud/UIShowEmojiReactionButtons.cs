namespace Skirmora.UI;

/// <summary>The faces that the player can make at the others.</summary>
public sealed class UIShowEmojiReactionButtons : Component
{
    public void Init(bool isInViewportEmoji)
    {
    }

    public void Hide()
    {
    }
}
