namespace Skirmora;

/// <summary>The shop and its windows.</summary>
static class ShopGallery
{
    public static void Fill()
    {
        ScreenGallery.Add("Shop", () => BuildShop(Enums.IabShopType.Currency));
        ScreenGallery.Add("Shop: free chests later", () =>
        {
            DailyRewardController.LastDailyRewardReceivedUtc = Time.Utc;
            return BuildShop(Enums.IabShopType.Currency);
        });
        ScreenGallery.Add("Shop: rubies", () => BuildShop(Enums.IabShopType.Currency, Enums.IABCategory.Rubypack));
        ScreenGallery.Add("Shop: boosts", () => BuildShop(Enums.IabShopType.Currency, Enums.IABCategory.Pack));
        ScreenGallery.Add("Shop: potions", () => BuildShop(Enums.IabShopType.Currency, Enums.IABCategory.BuffAttack));
        ScreenGallery.Add("Shop: heroes", () => BuildShop(Enums.IabShopType.Heroes));
        Add("Shop: test store", panels => panels.Find<UITestStore>().Open(Item("skirmora.ruby.1040")));
        Add("Shop: bought", panels => panels.OpenFeedbackScreen(FeedbackScreen.ShopBought, Item("skirmora.pack.freya")));
        Add("Shop: error", panels => panels.OpenFeedbackScreen(FeedbackScreen.ShopError));
        Add("Shop: details", panels => panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Item("skirmora.pack.bjoern")));
        Add("Shop: details of a boost", panels => panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Item("skirmora.pack.constant25xp")));
        Add("Shop: offer of the day", panels => panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Balancing.Instance.DailyOffers[0]));
        foreach (var id in (string[])["skirmora.ruby.3000.sale", "skirmora.pack.bjoern"])
            Add($"Shop: sale of {id}", panels => panels.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, new ActiveSale(id, Time.Utc.AddHours(2))));
        Add("Shop: chest", panels => panels.OpenFeedbackScreen(FeedbackScreen.ChestPreview, Balancing.Instance.ChestGold));
        Add("Shop: chest bought", panels =>
        {
            CurrencyRuby.AddRubies(100);
            Balancing.Instance.ChestGold!.Buy();
            panels.OpenFeedbackScreen(FeedbackScreen.ChestResult, Balancing.Instance.ChestGold);
        });
    }

    static IABItem Item(string id) => IABController.Instance!.GetItemInfo(id)!;

    static void Add(string name, Action<UIFeedbackController> open) => FeedbackGallery.Add(name, open);

    /// <summary>Builds the shop for a player who has bought one hero.</summary>
    static Canvas BuildShop(Enums.IabShopType tab, Enums.IABCategory? category = null)
    {
        CurrencyGold.AddGold(400);
        CurrencyRuby.AddRubies(15);
        var shop = new UIStoreScreen();
        var canvas = new Canvas { Order = 10, Children = { shop, new UiCurrencyBar() } };
        canvas.Components.Add(new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            IABController.Instance!.AddGift("skirmora.pack.nurgrim");
            PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(2));
            shop.IsShown = false;
            shop.IsShown = true;
            shop.InitScreen(tab, category);
        }));
        return canvas;
    }
}
