namespace Skirmora.UI;

/// <summary>A panel that explains something on several pages. It remembers its page when it is closed.</summary>
public class UIWelcomeModule : Component
{
    int pageIndex;

    /// <summary>The first one is shown at first.</summary>
    public required IReadOnlyList<SceneObject> Pages { get; init; }

    /// <summary>A dot for each page.</summary>
    public required IReadOnlyList<UIPageIndicator> PageIndicators { get; init; }

    public void ActionNextPage()
    {
        if (pageIndex + 1 >= Pages.Count)
        {
            ActionClose();
            return;
        }
        SetOpen(false);
        pageIndex++;
        SetOpen(true);
    }

    void SetOpen(bool isOpen)
    {
        Pages[pageIndex].IsActiveSelf = isOpen;
        PageIndicators[pageIndex].SetOpenState(isOpen);
    }

    public virtual void ActionClose() => Object.IsActiveSelf = false;
}
