namespace Skirmora.Inapp_Billing;

// The catalogue of items.
public sealed partial class IABController
{
    /// <summary>The names of the hero packs, in the order of the heroes' ids.</summary>
    static readonly string[] HeroPacks = ["nurgrim", "mjoelnar", "bjoern", "voodoo", "freya", "beastmaster"];

    readonly Dictionary<string, IABItem> itemsById = [];

    /// <summary>All items of the catalogue.</summary>
    public IReadOnlyList<IABItem> DefaultIABItems { get; private set; } = [];

    /// <summary>Whether the test store is available. Without it, nothing is sold for money.</summary>
    public bool IsStoreOpen { get; set; }

    void ReadCatalogue()
    {
        var shop = Content.ReadJson("data/shop.json");
        IsStoreOpen = shop.Bool("TestStore");
        DefaultIABItems = [.. (shop.List("Items") ?? []).Select(IABItem.Parse)];
        foreach (var item in DefaultIABItems)
            itemsById.TryAdd(item.ProductID, item);
    }

    /// <summary>The item with this id. If the id is unknown, logs a warning and returns null.</summary>
    public IABItem? GetItemInfo(string productId)
    {
        var item = itemsById.GetValueOrDefault(productId);
        if (item == null)
            Log.Warning($"Unable to get ItemInfo for productId '{productId}', not defined!");
        return item;
    }

    /// <summary>The items of a category that are available to the player, including those already owned.</summary>
    public List<IABItem> GetInAppProductListOfIabCategory(Enums.IABCategory category) =>
        category is >= Enums.IABCategory.BuffXp and <= Enums.IABCategory.InappBuff
            ? BuffController.Instance?.GetBuffListAsIabItemCategory(category) ?? []
            : [.. DefaultIABItems.Where(item => item.IabCategory == category && IsOffered(item))];

    bool IsOffered(IABItem item) => IsStoreOpen || !item.IsForMoney;

    /// <summary>The pack that contains this hero.</summary>
    public IABItem? GetHeroIabItem(int heroId) =>
        HeroPacks.ElementAtOrDefault(heroId - (int)Hero.HeroIds.Vikings_Nurgrim) is { } name ? GetItemInfo($"skirmora.pack.{name}") : null;

    public static bool IsHeroPackage(IABItem? item) => item?.Contents.HeroIds.Count > 0;

    /// <summary>The first pack that contains at least this much gold or rubies; null if there is none.</summary>
    public IABItem? GetIabItemOffer(Reward reward)
    {
        foreach (var item in DefaultIABItems)
            if (IsOffered(item) && GetAmountInPack(item, reward.RewardType) >= reward.RewardValue)
                return item;
        return null;
    }

    /// <summary>How much of a currency a pack of that currency contains; -1 for other items.</summary>
    static int GetAmountInPack(IABItem item, RewardType currency) => (item.IabCategory, currency) switch
    {
        (Enums.IABCategory.Goldpack, RewardType.Gold) => item.Contents.Gold,
        (Enums.IABCategory.Rubypack, RewardType.Rubies) => item.Contents.Rubies,
        _ => -1,
    };
}
