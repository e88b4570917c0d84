namespace Skirmora.UI;

/// <summary>Buttons that open web pages about the game. A button without an address is hidden.</summary>
public sealed class UIAppInfoButtons : Widget
{
    readonly Button goButtonTerms = Link("Link.Terms", () => Balancing.Instance.UrlTermsOfUse);
    readonly Button goButtonPrivacy = Link("Link.Privacy", () => Balancing.Instance.UrlDataPrivacy);
    readonly Button goButtonHelpCenter = Link("Link.Help", () => Balancing.Instance.UrlHelpCenter, MainUIController.OpenWebviewer);
    readonly Button goButtonAboutUs = Link("Link.AboutUs", () => Balancing.Instance.UrlAboutUs);

    protected override Element Compose() => new Grid
    {
        Align = Spot.Bottom,
        Spacing = new(20, 0),
        Children = { goButtonTerms, goButtonPrivacy, goButtonHelpCenter, goButtonAboutUs },
    };

    protected override void Activated()
    {
        goButtonTerms.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlTermsOfUse);
        goButtonPrivacy.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlDataPrivacy);
        goButtonHelpCenter.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlHelpCenter);
        goButtonAboutUs.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlAboutUs);
    }

    /// <param name="address">A function, because the tuning file may change the address at any time.</param>
    internal static TextButton Link(string key, Func<string> address, Action<string>? open = null)
    {
        var button = new TextButton("blue")
        {
            Size = new(290, 68),
            OnClick = () => (open ?? (static page => WebPage.Open(page)))(WebPage.Tell(address(), $"lang={Texts.Language.Split('-')[0]}")),
        };
        (button.Caption.FontSize, button.Caption.Size) = (30, new(-30, -16));
        button.Caption.Says(key);
        return button;
    }
}
