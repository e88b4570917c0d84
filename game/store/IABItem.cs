namespace Skirmora.Inapp_Billing;

/// <summary>Something that the shop sells or hands out.</summary>
public sealed class IABItem
{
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

    /// <summary>The price as the app store writes it.</summary>
    public string LocalizedPriceString { get; set; } = "";

    /// <summary>The name of its picture.</summary>
    public string ShopIcon { get; set; } = "";
    public int Position { get; set; }
    public bool CenterSprite { get; set; }
    public Enums.IabItemTag Tag { get; set; }
    public int Bonus { get; set; }
    public bool AdFree { get; set; }

    public bool IsSaleItem() => ProductID.EndsWith(".sale");
}
