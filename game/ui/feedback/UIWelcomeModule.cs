namespace Skirmora.UI;

/// <summary>A panel that explains something on several pages, with a dot for each. When reopened, it shows the same page again.</summary>
public class UIWelcomeModule(params Element[] pages) : Widget
{
    readonly UIPageIndicator[] pageIndicators = [.. pages.Select(_ => new UIPageIndicator())];
    int pageIndex;

    protected override Element Compose()
    {
        var dots = new Grid { Anchor = Spot.Bottom, Align = Spot.Bottom, Place = new(0, Panel.Foot), Spacing = new(12, 0), IsActiveSelf = pages.Length > 1 };
        var panel = new Element("welcome") { Stretch = Vector2.One };
        for (var i = 0; i < pages.Length; i++)
        {
            pages[i].IsActiveSelf = i == 0;
            pageIndicators[i].SetOpenState(i == 0);
            panel.Children.Add(pages[i]);
            dots.Children.Add(pageIndicators[i]);
        }
        panel.Children.Add(dots);
        return panel;
    }

    public void ActionNextPage()
    {
        if (pageIndex + 1 >= pages.Length)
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
        pages[pageIndex].IsActiveSelf = isOpen;
        pageIndicators[pageIndex].SetOpenState(isOpen);
    }

    public virtual void ActionClose() => IsShown = false;
}
