namespace Skirmora.Inapp_Billing;

// Rewards for films.
public sealed partial class IABController
{
    /// <summary>What a player can watch a film for.</summary>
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

    /// <summary>The names of these purposes in the statistics.</summary>
    static readonly Dictionary<VideoType, string> VideoSources = new()
    {
        [VideoType.AdChest] = "ChestShop",
        [VideoType.DailyRubyChest] = "DailyChest",
        [VideoType.GridConquerMuliplicator] = "HexMuliplicator",
        [VideoType.TreasureChest] = "TreasureChamber",
        [VideoType.Gold] = "Gold",
        [VideoType.VideoSkillCard] = "SkillCard",
    };

    /// <summary>Raised when a film was watched to its end. The listener that offered the film grants the reward.</summary>
    public static Signal<VideoType> OnVideoRewardAvailable { get; } = new();

    /// <summary>Offers the player a film for this purpose.</summary>
    public void PurchaseWithVideoAd(VideoType videoType) =>
        AdsController.Instance?.ShowRewardedAd(Texts.Get($"Film.Pays.{videoType}"), Pictures.Find("icon/cards"), () => GetVideoAdReward(videoType));

    /// <summary>Offers the player a chest for watching a film, if a free chest is due.</summary>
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
