namespace Skirmora.UI.Shop;

/// <summary>The picture of an offer.</summary>
static class OfferPicture
{
    public static Picture Default => Pictures.Find("offer/board");

    /// <summary>A routine that fetches it. If it isn't a picture, or is too large, the default one stays.</summary>
    public static IEnumerator<Wait> Load(Image image, AppOfTheDayData offer)
    {
        image.Picture = Default;
        return WebPage.IsPage(offer.IconURL)
            ? Helpers.LoadAvatar(offer.IconURL, picture => image.Picture = picture ?? Default)
            : Enumerable.Empty<Wait>().GetEnumerator();
    }
}
