using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Something that the shop sells or gives away.</summary>
public sealed class IABItem
{
    const string SaleEnding = ".sale";

    /// <summary>Three words separated by dots: the game, the category and the item, such as "skirmora.pack.freya".</summary>
    public string ProductID { get; init; } = "";
    public Enums.IABCategory IabCategory { get; init; }
    public string Title { get; init; } = "";

    /// <summary>The contents as a list of amounts and types, such as "1500 Gold, 20 Rubies"; see <see cref="IabResult"/>.</summary>
    public string Description { get; set; } = "";
    public float Price { get; init; }

    /// <summary>How the player gets it: "consumable" and "non-consumable" for money, "Exchange" for rubies, "Video", and others.</summary>
    public string Type { get; init; } = "";

    /// <summary>The name of a <see cref="RewardType"/>, or "EUR".</summary>
    public string Currency { get; init; } = "";

    /// <summary>The name of the item's picture.</summary>
    public string ShopIcon { get; init; } = "";

    /// <summary>The player level at which its sale starts; 0 if it never goes on sale.</summary>
    public int SaleLevel { get; init; }

    /// <summary>The parsed contents.</summary>
    public IabResult Contents => field ??= new(Description);

    /// <summary>Whether the store sells it for money.</summary>
    public bool IsForMoney => Type is "consumable" or "non-consumable";

    /// <summary>Whether it lasts forever, and so can only be bought once.</summary>
    public bool IsLasting => Type == "non-consumable";

    /// <summary>The price in one of the game's currencies; null if it costs money.</summary>
    public Reward? Costs => Enum.TryParse<RewardType>(Currency, out var currency) ? new(currency, (int)Price) : null;

    /// <summary>The price as text.</summary>
    public string PriceText => Costs is { } costs ? Phrase.Of($"{costs.RewardValue}") : Helpers.WritePrice(Price);

    /// <summary>The id without the ending that marks a sale. Also the key of the item's texts.</summary>
    public string BaseId => ProductID.Replace(SaleEnding, "");

    /// <summary>Whether it is a potion. If so, its product id is the potion's id, and <see cref="BuffController"/> sells it.</summary>
    public bool IsPotion => IabCategory is >= Enums.IABCategory.BuffXp and <= Enums.IABCategory.InappBuff;

    /// <summary>Whether the player already owns its contents permanently.</summary>
    public bool IsOwningContent() => IABController.IsHeroPackage(this)
        ? Contents.HeroIds.TrueForAll(id => Player.Instance?.CurrentNation?.GetHeroByID(id) is { IapUnlocked: true })
        : IABController.Instance?.IsOwningPackage(ProductID) == true;

    /// <summary>Sells the item to the player.</summary>
    /// <param name="offer">A special price; null for the usual one.</param>
    public void Buy(Reward? offer = null)
    {
        if (IsPotion)
            BuffController.Instance?.Purchase(ProductID, offer?.RewardType ?? RewardType.None, offer?.RewardValue ?? 0);
        else if (offer != null)
            IABController.Instance?.PurchasePromoItem(ProductID, offer.RewardType, offer.RewardValue);
        else
            IABController.Instance?.Purchase(ProductID);
    }

    public bool IsSaleItem() => ProductID.EndsWith(SaleEnding);

    public static IABItem Parse(JsonNode? row) => new()
    {
        ProductID = row.Text("ProductID"),
        IabCategory = Enum.Parse<Enums.IABCategory>(row.Text("IabCategory", nameof(Enums.IABCategory.Unknown))),
        Title = row.Text("Title"),
        Description = row.Text("Description"),
        Price = row.Float("Price"),
        Type = row.Text("Type"),
        Currency = row.Text("Type") == "Exchange" ? nameof(RewardType.Rubies) : "EUR",
        ShopIcon = row.Text("ShopIcon"),
        SaleLevel = row.Int("SaleLevel"),
    };
}
