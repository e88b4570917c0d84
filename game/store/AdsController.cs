namespace Skirmora;

/// <summary>Shows videos that earn the player something.</summary>
/// <remarks>To come.</remarks>
public sealed class AdsController : Component
{
    static AdsController() => App.OnRestart(() => IsRewardedVideoReady = false);

    /// <summary>Raised when the first video since the start can be watched.</summary>
    public static Signal OnVideoAdLoaded { get; } = new();

    public static Signal OnRewardedVideoFailedToLoad { get; } = new();

    /// <summary>A video can be shown that earns something.</summary>
    public static bool IsRewardedVideoReady { get; set; }
}
