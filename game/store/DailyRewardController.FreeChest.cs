using System.Globalization;

namespace Skirmora;

// The free chest, which players can open again and again by watching a film.
public sealed partial class DailyRewardController
{
    public const string LastKey = "LastDailyRewardReceivedUtc";

    /// <summary>Raised when the player has received a free chest.</summary>
    public static Signal OnDailyRewardReceived { get; } = new();

    /// <summary>When the player last received a free chest or the gift of the day; the earliest possible time if that has never happened.</summary>
    public static DateTime LastDailyRewardReceivedUtc
    {
        get => long.TryParse(Settings.Text(LastKey), CultureInfo.InvariantCulture, out var seconds) && seconds is > 0 and <= uint.MaxValue
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : DateTime.MinValue;
        set => Settings.SetText(LastKey, new DateTimeOffset(value, TimeSpan.Zero).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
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
    /// Opens a chest for which the player has watched a film. The window saves the content together with the waiting time for the next chest.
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
