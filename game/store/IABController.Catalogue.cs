namespace Skirmora.Inapp_Billing;

// What there is to have.
public sealed partial class IABController
{
    /// <summary>The hero packs, by the hero's number.</summary>
    static readonly string[] HeroPacks = ["nurgrim", "mjoelnar", "bjoern", "voodoo", "freya", "beastmaster"];

    static readonly Dictionary<string, ProductType> ProductTypes = new()
    {
        ["consumable"] = ProductType.Consumable,
        ["non-consumable"] = ProductType.NonConsumable,
        ["subscription"] = ProductType.Subscription,
        ["Exchange"] = ProductType.Consumable,
        ["Video"] = ProductType.Consumable,
        ["VideoAd"] = ProductType.Consumable,
        ["Invite"] = ProductType.Consumable,
        ["Offerwall"] = ProductType.Consumable,
    };

    readonly Dictionary<string, IABItem> itemsById = [];

    /// <summary>The catalogue. It is also the list of what the store sells.</summary>
    public IReadOnlyList<IABItem> DefaultIABItems { get; private set; } = [];

    /// <summary>The test store is there; without it nothing is sold for money.</summary>
    public bool IsStoreOpen { get; set; }

    void ReadCatalogue()
    {
        var shop = Content.ReadJson("data/shop.json");
        IsStoreOpen = shop.Bool("TestStore");
        DefaultIABItems = [.. (shop.List("Items") ?? []).Select(IABItem.Parse)];
        foreach (var item in DefaultIABItems)
            itemsById.TryAdd(item.ProductID, item);
    }

    public IABItem? GetDefaultIabItem(string productId) => itemsById.GetValueOrDefault(productId);

    /// <summary>The item to use everywhere; none and a warning when nobody knows the id.</summary>
    public IABItem? GetItemInfo(string productId)
    {
        var item = GetDefaultIabItem(productId);
        if (item == null)
            Log.Warning($"Unable to get ItemInfo for productId '{productId}', not defined!");
        return item;
    }

    public IabResult? GetIabResultFromProductId(string productId) => GetItemInfo(productId)?.Contents;

    public List<IABItem> GetInfoListForIABItems() => [.. DefaultIABItems];

    /// <summary>The items of a category that the player can have now, owned ones included.</summary>
    public List<IABItem> GetInAppProductListOfIabCategory(Enums.IABCategory category) =>
        category is >= Enums.IABCategory.BuffXp and <= Enums.IABCategory.InappBuff
            ? BuffController.Instance?.GetBuffListAsIabItemCategory(category) ?? []
            : [.. DefaultIABItems.Where(item => item.IabCategory == category && IsOffered(item))];

    bool IsOffered(IABItem item) => IsStoreOpen || !item.IsForMoney;

    /// <summary>The category that the id's second word names.</summary>
    public static Enums.IABCategory GetProductIDCategory(string productId)
    {
        var word = productId.Split('.').ElementAtOrDefault(1) ?? "";
        return word.StartsWith("ruby", StringComparison.OrdinalIgnoreCase)
            ? Enums.IABCategory.Rubypack
            : Array.Find(Enum.GetValues<Enums.IABCategory>(), category => category.ToString().ToLowerInvariant() == word);
    }

    public static ProductType ParseProductType(IABItem? item)
    {
        if (item != null && ProductTypes.TryGetValue(item.Type, out var type))
            return type;
        Log.Warning(item == null
            ? "IABItem null, unable to parse ProductType, returning Consumable!"
            : $"Unknown ProductType '{item.Type}', returning Consumable");
        return ProductType.Consumable;
    }

    /// <summary>The pack with that hero in it.</summary>
    public IABItem? GetHeroIabItem(int heroId) =>
        HeroPacks.ElementAtOrDefault(heroId - (int)Hero.HeroIds.Vikings_Nurgrim) is { } name ? GetItemInfo($"skirmora.pack.{name}") : null;

    public static bool IsHeroPackage(IABItem? item) => item?.Contents.HeroIds.Count > 0;

    public bool IsHeroPackage(string productId) => IsHeroPackage(GetItemInfo(productId));

    /// <summary>The first pack that has as much gold, or as many rubies, as the player lacks.</summary>
    public IABItem? GetIabItemOffer(Reward reward)
    {
        foreach (var item in DefaultIABItems)
            if (IsOffered(item) && GetAmountInPack(item, reward.RewardType) >= reward.RewardValue)
                return item;
        return null;
    }

    /// <summary>How much of a currency there is in a pack that is sold for it; -1 in others.</summary>
    static int GetAmountInPack(IABItem item, RewardType currency) => (item.IabCategory, currency) switch
    {
        (Enums.IABCategory.Goldpack, RewardType.Gold) => item.Contents.Gold,
        (Enums.IABCategory.Rubypack, RewardType.Rubies) => item.Contents.Rubies,
        _ => -1,
    };

    /// <summary>The number with which an item's description begins; -1 for an unknown item.</summary>
    public int GetAmount(string productId) =>
        GetItemInfo(productId) is { } item && int.TryParse(item.Description.Split(' ')[0], out var amount) ? amount : -1;

    public static bool IsSalePackage(string productId) => productId.Contains(".sale");

    /// <summary>0 for what isn't paid in euros.</summary>
    public static float GetItemPriceInEuro(string currency, float price) => currency is "€" or "EUR" ? price : 0;

    /// <summary>"USD" for "$", and so on; nothing for a sign that isn't known.</summary>
    public static string? CurrencyUnicodeSymbolToCode(string symbol) => symbol switch
    {
        "CHF" => "CHF",
        "руб" or "RUB" => "RUB",
        "R$" or "BRL" => "BRL",
        "NZ$" or "NZD" => "NZD",
        "$" => "USD",
        "£" => "GBP",
        "€" => "EUR",
        { Length: 1 } => null,
        _ => "",
    };
}
