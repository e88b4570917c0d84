using System.Globalization;

namespace Skirmora;

// The free chest, which players can open again and again by watching a video.
public sealed partial class DailyRewardController
{
    public const string LastKey = "LastDailyRewardReceivedUtc";

    /// <summary>Raised when the player has received a free chest.</summary>
    public static Signal OnDailyRewardReceived { get; } = new();

    /// <summary>When the player last received a free chest or the gift of the day; <see cref="DateTime.MinValue"/> if never.</summary>
    public static DateTime LastDailyRewardReceivedUtc
    {
        get => long.TryParse(Settings.Text(LastKey), CultureInfo.InvariantCulture, out var seconds) && seconds is > 0 and <= uint.MaxValue
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : DateTime.MinValue;
        set => Settings.SetText(LastKey, Json.Seconds(value).ToString(CultureInfo.InvariantCulture));
    }

    public static bool IsDailyRewardAvailable => TimeTillNextDailyReward == TimeSpan.Zero;

    public static TimeSpan TimeTillNextDailyReward
    {
        get
        {
            var next = LastDailyRewardReceivedUtc.AddMinutes(Balancing.Instance.VideoChestAvailableIntervallInMinutes);
            var left = next - TimeController.GetServerOrLocalUtcTime();
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }

    static void CorrectClock()
    {
        if (TimeController.IsTimeKnown && LastDailyRewardReceivedUtc > TimeController.GetServerOrLocalUtcTime())
            LastDailyRewardReceivedUtc = TimeController.GetServerOrLocalUtcTime();
    }

    /// <summary>
    /// Opens a chest after the player has watched its video. The window that shows the contents saves them together with the start of the cool-down.
    /// </summary>
    public static void DailyRewardReceived(ChestOffer chest)
    {
        if (!IsDailyRewardAvailable)
            return;
        LastDailyRewardReceivedUtc = TimeController.GetServerOrLocalUtcTime();
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.VideoChestResult, chest);
        OnDailyRewardReceived.Raise();
    }
}
