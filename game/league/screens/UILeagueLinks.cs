namespace Skirmora.UI;

/// <summary>Buttons that lead from the league to the news and to help. A page without an address has no button.</summary>
sealed class UILeagueLinks : Widget
{
    readonly Button goButtonNews = News();
    readonly Button goButtonHelpDesk = Link("Link.Help", () => Balancing.Instance.UrlHelpCenter, MainUIController.OpenWebviewer);

    protected override Element Compose() => new Grid
    {
        Anchor = Spot.TopLeft,
        Place = new(16, 30),
        Size = new(400, 60),
        Align = Spot.Left,
        Spacing = new(12, 0),
        Children = { goButtonNews, goButtonHelpDesk },
    };

    protected override void Activated()
    {
        goButtonNews.IsActiveSelf = HasNews;
        goButtonHelpDesk.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlHelpCenter);
    }

    public static bool HasNews => WebPage.IsPage(Balancing.Instance.UrlNewsPage);

    /// <summary>The button for the news, with a badge if the player hasn't seen the latest.</summary>
    public static Button News()
    {
        var badge = new UIButtonIndicatorLeagueNews();
        var button = Link("Link.News", () => Balancing.Instance.UrlNewsPage, page =>
        {
            badge.ActionOnSelect(true);
            MainUIController.OpenWebviewer(page);
        });
        button.Children.Add(badge);
        return button;
    }

    static Button Link(string key, Func<string> address, Action<string> open)
    {
        var button = UIAppInfoButtons.Link(key, address, open);
        button.Size = new(190, 60);
        return button;
    }
}
