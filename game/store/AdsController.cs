namespace Skirmora;

/// <summary>Shows videos that earn the player something.</summary>
/// <remarks>To come.</remarks>
public sealed class AdsController : Component
{
    /// <summary>Raised when the first video since the start can be watched.</summary>
    public static Signal OnVideoAdLoaded { get; } = new();

    public static Signal OnRewardedVideoFailedToLoad { get; } = new();
}
