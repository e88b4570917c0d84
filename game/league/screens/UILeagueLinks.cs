namespace Skirmora.UI;

/// <summary>The buttons for the league's news and help. Each is only shown if its web page has an address.</summary>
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

    /// <summary>Creates the button for the news, with a badge if there is news that the player hasn't opened.</summary>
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
