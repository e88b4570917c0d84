/*
 * Shows the offer screen and the shop with made-up offers. Build places a screen beside a
 * ShownServer and, once that has been reached, hands a list from Describe to FyberController. Only
 * then does it lead an offer screen to its offers, so that they are there when it opens.
 */
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The server's offers, which earn players rubies, and the screens on which they appear.</summary>
static class OfferGallery
{
    public static void Fill()
    {
        foreach (var (name, count) in ((string, int)[])[("Offers", 6), ("Offers: one", 1), ("Offers: none", 0)])
            ScreenGallery.Add(name, () => Build(count, new UIOfferwall()));
        // Delivers six offers but does not call InitScreen, so the screen stays where it starts.
        ScreenGallery.Add("Offers: tasks", () => Build(6, new UIOfferwall(), leadsThere: false));
        ScreenGallery.Add("Offers: no server", () =>
        {
            // Has no ShownServer and receives no offers, so it waits only for loading.
            var screen = new UIOfferwall();
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () => screen.InitScreen(PreOfferwallType.OfferwallFyber, null));
            return new Canvas { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
        });
        ScreenGallery.Add("Shop: best offer", () => Build(6, new UIStoreScreen()));
    }

    static Canvas Build(int count, Widget screen, bool leadsThere = true)
    {
        var cue = new Cue(ShownServer.SecondsUntilReached, () =>
        {
            Balancing.Instance.UrlAboutUs = "https://example.org/";
            FyberController.Instance!.ReceivedOffers(new([.. Enumerable.Range(0, count).Select(Describe)]));
            // The shop is not a UIOfferwall, so the cast gives null and the call is skipped.
            if (leadsThere)
                (screen as UIOfferwall)?.InitScreen(PreOfferwallType.OfferwallFyber, null);
        });
        return new() { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { new ShownServer(), cue } };
    }

    /// <summary>
    /// Varies the offers by number: 4 gets the second title, an empty text and 5 rubies, while 3
    /// gets the first title and 50.
    /// </summary>
    static JsonNode Describe(int number) => new JsonObject
    {
        ["id"] = $"{number}",
        ["title"] = ((string[])["Say hello in our forum", "Vote for this server", "How the volcano island was made"])[number % 3],
        ["text"] = ((string[])["New players are welcome, and old hands share their tricks.", "", "A look behind the scenes, with pictures."])[number % 3],
        ["address"] = "https://example.org/",
        ["rubies"] = 5 + 15 * (number % 4),
    };
}
