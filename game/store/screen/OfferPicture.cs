namespace Skirmora.UI.Shop;

/// <summary>Loads the pictures of the server's offers.</summary>
static class OfferPicture
{
    public static Picture Default => Pictures.Find("offer/board");

    /// <summary>A routine that loads an offer's picture. If the picture is invalid or too large, the default one stays.</summary>
    public static IEnumerator<Wait> Load(Image image, AppOfTheDayData offer)
    {
        image.Picture = Default;
        return WebPage.IsPage(offer.IconURL)
            ? Helpers.LoadAvatar(offer.IconURL, picture => image.Picture = picture ?? Default)
            : Enumerable.Empty<Wait>().GetEnumerator();
    }
}
