namespace Skirmora.UI;

/// <summary>Leads from the league to the news and to help. A page without an address has no button.</summary>
sealed class UILeagueLinks : Widget
{
    readonly Button goButtonNews = Link("Link.News", () => Balancing.Instance.UrlNewsPage);
    readonly Button goButtonHelpDesk = Link("Link.Help", () => Balancing.Instance.UrlHelpCenter);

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
        goButtonNews.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlNewsPage);
        goButtonHelpDesk.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlHelpCenter);
    }

    static Button Link(string key, Func<string> address)
    {
        var button = UIAppInfoButtons.Link(key, address, MainUIController.OpenWebviewer);
        button.Size = new(190, 60);
        return button;
    }
}
