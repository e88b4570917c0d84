namespace Skirmora.Inapp_Billing;

/// <summary>Sells and grants the items of the shop.</summary>
/// <remarks>To come.</remarks>
public sealed class IABController : Component
{
    /// <summary>What a video is watched for.</summary>
    public enum VideoType
    {
        LegionRefill,
        AdChest,
        DailyRubyChest,
        GridConquerMuliplicator,
        None,
        TreasureChest,
        Gold,
        VideoSkillCard,
    }

    public static IABController? Instance => null;

    /// <summary>Raised when a video was watched to its end.</summary>
    public static Signal<VideoType> OnVideoRewardAvailable { get; } = new();

    /// <summary>Raised with what was bought, and when.</summary>
    public static Signal<string, DateTime> OnInappItemPurchased { get; } = new();

    /// <summary>The player has bought that item, which lasts.</summary>
    public bool IsOwningPackage(string productId) => false;

    public void PurchaseWithVideoAd(VideoType videoType)
    {
    }

    /// <summary>Grants the contents of a shop item without payment.</summary>
    public void AddGift(string productId, bool tracked)
    {
    }
}
