using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Something that the shop sells or hands out.</summary>
public sealed class IABItem
{
    const string SaleEnding = ".sale", Euro = "EUR";

    /// <summary>Three words with dots between them: the game's, the category's and the item's own, such as "skirmora.pack.freya".</summary>
    public string ProductID { get; set; } = "";
    public Enums.IABCategory IabCategory { get; set; }
    public string Title { get; set; } = "";

    /// <summary>The contents as amounts and types, such as "1500 Gold, 20 Rubies"; see <see cref="IabResult"/>.</summary>
    public string Description { get; set; } = "";
    public float Price { get; set; }

    /// <summary>How it is paid: "consumable", "non-consumable", "subscription", "Exchange" for rubies, "Video" and others.</summary>
    public string Type { get; set; } = "";
    public string Currency { get; set; } = "";

    /// <summary>The price as the store writes it.</summary>
    public string LocalizedPriceString { get; set; } = "";

    /// <summary>The name of its picture.</summary>
    public string ShopIcon { get; set; } = "";
    public int Position { get; set; }
    public bool CenterSprite { get; set; }
    public Enums.IabItemTag Tag { get; set; }
    public int Bonus { get; set; }
    public bool AdFree { get; set; }

    /// <summary>The player's level that begins its sale; 0 for what has none.</summary>
    public int SaleLevel { get; init; }

    /// <summary>What it gives, read once.</summary>
    public IabResult Contents => field ??= new(this);

    /// <summary>The store sells it for money.</summary>
    public bool IsForMoney => Type is "consumable" or "non-consumable" or "subscription";

    /// <summary>The price in a currency of the game; none for what costs money.</summary>
    public Reward? Costs => Enum.TryParse<RewardType>(Currency, out var currency) ? new(currency, (int)Price) : null;

    /// <summary>The price as it is written.</summary>
    public string PriceText => Costs is { } costs ? Helpers.WriteAmount(costs.RewardValue) : LocalizedPriceString;

    /// <summary>The id under which it is sold when it isn't on sale, and under which its texts stand.</summary>
    public string BaseId => ProductID.Replace(SaleEnding, "");

    /// <summary>Made of a potion, whose id it has; <see cref="BuffController"/> sells it.</summary>
    public bool IsPotion => IabCategory is >= Enums.IABCategory.BuffXp and <= Enums.IABCategory.InappBuff;

    /// <summary>The player has for good what is in it: all heroes with all that they can learn, or a boost.</summary>
    public bool IsOwningContent() => IABController.IsHeroPackage(this)
        ? Contents.HeroIds.TrueForAll(id => Player.Instance?.CurrentNation?.GetHeroByID(id) is { IapUnlocked: true })
        : IABController.Instance?.IsOwningPackage(ProductID) == true;

    /// <summary>Sells it to the player.</summary>
    /// <param name="offer">Another price than its own.</param>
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

    public static IABItem Parse(JsonNode? row)
    {
        var item = new IABItem
        {
            ProductID = row.Text("ProductID"),
            IabCategory = Enum.Parse<Enums.IABCategory>(row.Text("IabCategory", nameof(Enums.IABCategory.Unknown))),
            Title = row.Text("Title"),
            Description = row.Text("Description"),
            Price = row.Float("Price"),
            Type = row.Text("Type"),
            ShopIcon = row.Text("ShopIcon"),
            Tag = Enum.Parse<Enums.IabItemTag>(row.Text("Tag", nameof(Enums.IabItemTag.None))),
            SaleLevel = row.Int("SaleLevel"),
        };
        item.Currency = item.IsForMoney ? Euro : item.Type == "Exchange" ? nameof(RewardType.Rubies) : item.Type;
        if (item.IsForMoney)
            item.LocalizedPriceString = Helpers.WritePrice(item.Price);
        return item;
    }
}
