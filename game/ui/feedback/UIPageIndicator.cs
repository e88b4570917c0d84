namespace Skirmora.UI;

/// <summary>One of the dots that tell how many pages there are, and which one is open.</summary>
public sealed class UIPageIndicator : Component
{
    public required SceneObject ImageOpen { get; init; }
    public required SceneObject ImageClosed { get; init; }

    public void SetOpenState(bool isOpen) => (ImageOpen.IsActiveSelf, ImageClosed.IsActiveSelf) = (isOpen, !isOpen);
}
