namespace Skirmora.Inapp_Billing;

/// <summary>Sells and grants the items of the shop.</summary>
/// <remarks>To come.</remarks>
public sealed class IABController : Component
{
    public static IABController? Instance => null;

    /// <summary>Raised with what was bought, and when.</summary>
    public static Signal<string, DateTime> OnInappItemPurchased { get; } = new();

    /// <summary>The player has bought that item, which lasts.</summary>
    public bool IsOwningPackage(string productId) => false;

    /// <summary>Grants the contents of a shop item without payment.</summary>
    public void AddGift(string productId, bool tracked)
    {
    }
}
