namespace Skirmora.UI;

/// <summary>One of the dots that show how many pages there are, and which one is open.</summary>
public sealed class UIPageIndicator : Element
{
    readonly Image imageOpen = new("round/yellow/normal") { Stretch = Vector2.One, IsActiveSelf = false };
    readonly Image imageClosed = new("round/grey/normal") { Stretch = Vector2.One };

    public UIPageIndicator()
    {
        Size = new(32, 32);
        Children.Add(imageOpen);
        Children.Add(imageClosed);
    }

    [Unused] public bool IsOpen => imageOpen.IsActiveSelf;

    public void SetOpenState(bool isOpen) => (imageOpen.IsActiveSelf, imageClosed.IsActiveSelf) = (isOpen, !isOpen);
}
