namespace Skirmora.Inapp_Billing;

// What videos earn.
public sealed partial class IABController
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

    /// <summary>Raised when a video was watched to its end.</summary>
    public static Signal<VideoType> OnVideoRewardAvailable { get; } = new();

    /// <remarks>To come: there are no videos yet.</remarks>
    public void PurchaseWithVideoAd(VideoType videoType)
    {
    }
}
