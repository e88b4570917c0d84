namespace Skirmora.Tests;

/// <summary>Everything that the shop offers exists, can be seen and read, and is worth its price.</summary>
public sealed class ShopCatalogueTests : PlayerTest
{
    /// <summary>The price of a ruby in the smallest pack, in euros, and how much gold a ruby buys.</summary>
    const float EurosOfARuby = 0.99f / 100;
    const int GoldOfARuby = 50;

    public ShopCatalogueTests() => Start(levelWithoutTutorial: 12);

    static IABController Shop => IABController.Instance!;

    [Fact]
    public void EveryItemIsCompleteInEveryLanguage()
    {
        Assert.Equal(Shop.DefaultIABItems.Count, Shop.DefaultIABItems.DistinctBy(item => item.ProductID).Count());
        string[] needed = ["skirmora.pack.constant25gold", "skirmora.pack.constant25xp", "skirmora.special.invite", "skirmora.gold.free",
            PlayerOfferController.STARTER_PACKAGE_SKU, "skirmora.ruby.480.sale", "skirmora.ruby.1040.sale", "skirmora.ruby.3000.sale"];
        Assert.All(needed, id => Assert.NotNull(Shop.GetItemInfo(id)));
        Assert.All(Enum.GetValues<Hero.HeroIds>()[..^1], hero => Assert.Equal([(int)hero], Shop.GetHeroIabItem((int)hero)?.Contents.HeroIds));

        foreach (var item in Shop.DefaultIABItems.Where(item => item.Price > 0))
        {
            Assert.NotNull(Pictures.Find(item.ShopIcon));
            Assert.NotNull(Shop.GetItemInfo(item.BaseId));
            Assert.All(item.Contents.Potions, id => Assert.NotNull(BuffController.Instance!.GetBuffByID(id)));
            Assert.All(item.Contents.Packs, id => Assert.NotNull(Shop.GetItemInfo(id)));
            foreach (var language in Texts.Languages)
            {
                Texts.Language = language;
                Assert.DoesNotContain("skirmora.", StoreTexts.TitleOf(item) + StoreTexts.DescriptionOf(item));
                Assert.NotEqual("", StoreTexts.DescriptionOf(item));
            }
        }
        Assert.Empty(Texts.Missing);
    }

    [Theory]
    [InlineData(RewardType.Gold, 500, "skirmora.goldpack.500")]
    [InlineData(RewardType.Gold, 700, "skirmora.goldpack.1500")]
    [InlineData(RewardType.Rubies, 750, "skirmora.ruby.1040")]
    [InlineData(RewardType.Rubies, 3001, null)]
    [InlineData(RewardType.Globes, 1, null)]
    public void TheSmallestPackThatHasEnoughIsOffered(RewardType currency, int missing, string? id) =>
        Assert.Equal(id, Shop.GetIabItemOffer(new(currency, missing))?.ProductID);

    [Fact]
    public void LargerPacksAreCheaperAndSalesTooAndGoldIsWorthItsRubies()
    {
        foreach (var category in (Enums.IABCategory[])[Enums.IABCategory.Goldpack, Enums.IABCategory.Rubypack])
        {
            var worth = Shop.GetInAppProductListOfIabCategory(category).ConvertAll(item => (item.Contents.Gold + item.Contents.Rubies) / item.Price);
            Assert.Equal(worth.Order(), worth);
        }
        Assert.Equal(GoldOfARuby, Shop.GetItemInfo("skirmora.goldpack.500")!.Contents.Gold / 10);
        foreach (var sale in Shop.DefaultIABItems.Where(item => item.IsSaleItem()))
        {
            var usual = Shop.GetItemInfo(sale.BaseId)!;
            Assert.True(sale.Price < usual.Price && sale.Contents.Rubies == usual.Contents.Rubies && sale.SaleLevel > 0);
            Assert.Equal(Enums.IABCategory.Unknown, sale.IabCategory);
        }
        foreach (var hero in Shop.GetInAppProductListOfIabCategory(Enums.IABCategory.Heroes))
            Assert.True(hero.Contents.Rubies * GoldOfARuby + hero.Contents.Gold < Balancing.Instance.HeroOfferFixedDiscount.RewardValue * GoldOfARuby);
        foreach (var offer in Balancing.Instance.DailyOffers)
            Assert.True(offer.Price < offer.Item!.Price, offer.ProductName);
    }

    /// <summary>A chest is worth its price even if the player already has the boost that may be inside.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnAverageAChestIsWorthItsPrice(bool hasBoosts)
    {
        if (hasBoosts)
            foreach (var boost in (string[])["skirmora.pack.constant25gold", "skirmora.pack.constant25xp"])
                Shop.AddGift(boost);
        var tuning = Balancing.Instance;
        foreach (var chest in (ChestOffer[])[tuning.ChestGold!, tuning.ChestXp!, tuning.ChestPowerUp!])
        {
            Assert.NotEqual(chest.ProductID, Texts.Get(chest.ProductID));
            Assert.Equal(100, chest.ChestContents.Sum(content => content.Probability));
            var worth = chest.GetPossibleChestContents().Sum(content => content.Probability * WorthOf(content) / 100);
            Assert.InRange(worth / (chest.Price * GoldOfARuby), 0.9f, 1.1f);
        }
    }

    /// <summary>The value of a chest's contents, in gold.</summary>
    static float WorthOf(ChestContent content) => content.Type switch
    {
        RewardType.Gold => (content.MinValue + content.MaxValue - 1) / 2f,
        RewardType.Potion => BuffController.Instance!.GetBuffByID(int.Parse(content.ProductID)) is { Currency: RewardType.Rubies } potion
            ? potion.Price * GoldOfARuby
            : throw new InvalidOperationException(content.Name),
        RewardType.IabItem => Shop.GetItemInfo(content.ProductID)!.Price / EurosOfARuby * GoldOfARuby,
        _ => throw new InvalidOperationException(content.Name),
    };
}
