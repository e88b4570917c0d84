using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

// The gifts of the first days.
public sealed partial class PlayerOfferController
{
    const string DayKey = "DailyRewardRewardedDay";

    /// <summary>The gifts of all days. A hero that the player already owns is replaced with rubies.</summary>
    public static List<Reward> Gifts => [.. Balancing.Instance.DailyRewards6Days.Select((gift, day) =>
        day >= DailyRewardRewardedDay && IsOwned(gift) ? Balancing.Instance.HeroOfferFixedDiscount : gift)];

    static bool IsOwned(Reward gift) =>
        gift.RewardType == RewardType.IabItem && IABController.Instance?.GetItemInfo(gift.Payload)?.IsOwningContent() == true;

    /// <summary>The number of days on which the player has received a gift.</summary>
    public static int DailyRewardRewardedDay { get => Math.Max(0, Settings.Int(DayKey)); set => Settings.SetInt(DayKey, value); }

    /// <summary>Whether a gift is left, and a new day has begun since the last gift.</summary>
    public static bool IsDailyRewardAvailable =>
        Balancing.Instance.DailyReward7DaysEnabled && DailyRewardRewardedDay < Balancing.Instance.DailyRewards6Days.Count
        && Helpers.IsAtLeastOneDayLater(DailyRewardController.LastDailyRewardReceivedUtc, TimeController.GetServerOrLocalUtcTime());

    /// <summary>Gives the player today's gift and saves the game. False if no gift is due.</summary>
    public static bool PlayerReceivedTodaysDailyReward()
    {
        if (!IsDailyRewardAvailable)
            return false;
        Player.Instance?.AddReward(Gifts[DailyRewardRewardedDay]);
        DailyRewardRewardedDay++;
        DailyRewardController.LastDailyRewardReceivedUtc = TimeController.GetServerOrLocalUtcTime();
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Loads the days from a saved game, so that the gifts don't start over, or come twice a day, on another machine.</summary>
    static void LoadDays(JsonObject? record)
    {
        if (record?.ContainsKey(DayKey) == true)
            DailyRewardRewardedDay = record.Int(DayKey);
        if (record?.ContainsKey(DailyRewardController.LastKey) == true)
            Settings.SetText(DailyRewardController.LastKey, record.Text(DailyRewardController.LastKey));
    }
}
