namespace Skirmora.Inapp_Billing;

// What films earn.
public sealed partial class IABController
{
    /// <summary>What a film is watched for.</summary>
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

    /// <summary>Where that is, as the statistics call it.</summary>
    static readonly Dictionary<VideoType, string> VideoSources = new()
    {
        [VideoType.AdChest] = "ChestShop",
        [VideoType.DailyRubyChest] = "DailyChest",
        [VideoType.GridConquerMuliplicator] = "HexMuliplicator",
        [VideoType.TreasureChest] = "TreasureChamber",
        [VideoType.Gold] = "Gold",
        [VideoType.VideoSkillCard] = "SkillCard",
    };

    /// <summary>Raised when a film was watched to its end: whoever has asked for it pays.</summary>
    public static Signal<VideoType> OnVideoRewardAvailable { get; } = new();

    /// <summary>Offers the player a film. What it is for ends with it.</summary>
    public void PurchaseWithVideoAd(VideoType videoType) =>
        AdsController.Instance?.ShowRewardedAd(Texts.Get($"Film.Pays.{videoType}"), Pictures.Find("icon/cards"), () => GetVideoAdReward(videoType));

    /// <summary>Offers the player a chest for a film, if it is time for one.</summary>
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
