namespace Skirmora.Inapp_Billing;

// Rewards for videos.
public sealed partial class IABController
{
    /// <summary>What players can get for watching a video.</summary>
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

    /// <summary>The name of each reward in the statistics.</summary>
    static readonly Dictionary<VideoType, string> VideoSources = new()
    {
        [VideoType.AdChest] = "ChestShop",
        [VideoType.DailyRubyChest] = "DailyChest",
        [VideoType.GridConquerMuliplicator] = "HexMuliplicator",
        [VideoType.TreasureChest] = "TreasureChamber",
        [VideoType.Gold] = "Gold",
        [VideoType.VideoSkillCard] = "SkillCard",
    };

    /// <summary>Raised when a video was watched to its end. The listener that offered the video grants the reward.</summary>
    public static Signal<VideoType> OnVideoRewardAvailable { get; } = new();

    /// <summary>Offers the player a video that earns this reward.</summary>
    public void PurchaseWithVideoAd(VideoType videoType) =>
        AdsController.Instance?.ShowRewardedAd(Texts.Get($"Film.Pays.{videoType}"), Pictures.Find(Signs.Cards), () => GetVideoAdReward(videoType));

    /// <summary>Offers the player a chest for watching a video, if a free chest is due.</summary>
    public void PurchaseWithVideoAd(ChestOffer chest)
    {
        if (DailyRewardController.IsDailyRewardAvailable)
            AdsController.Instance?.ShowRewardedAd(Texts.Get("Film.Pays.AdChest"), ChestLooks.Of(chest.ChestType)[0], () =>
            {
                GetVideoAdReward(VideoType.AdChest);
                DailyRewardController.DailyRewardReceived(chest);
            });
    }

    static void GetVideoAdReward(VideoType videoType)
    {
        if (VideoSources.TryGetValue(videoType, out var source))
            AnalyticsController.Instance?.LogEvent("VideoAdFinished", ("VideoSource", source));
        OnVideoRewardAvailable.Raise(videoType);
    }
}
