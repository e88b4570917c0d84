namespace Skirmora;

// Dates, and the texts of clocks and timers.
public static partial class Helpers
{
    /// <summary>Seconds from 1970 to the date, ignoring its time zone.</summary>
    public static int UnixTimestampFromDateTime(DateTime date) => (int)((date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond);

    public static DateTime TimeFromUnixTimestamp(int seconds) => new(DateTime.UnixEpoch.Ticks + seconds * TimeSpan.TicksPerSecond);

    /// <summary>The time on the clock that all players in a room share, in seconds.</summary>
    [Unused] public static float GetNetworkServerTime() => Multiplayer.Client.Stamp / 1000f;

    /// <summary>Whether the first date is at least one day after the second one, or at least two days before it.</summary>
    public static bool IsTheNextDayOrLater(DateTime toBeVerified, DateTime referenceDate) =>
        (toBeVerified - referenceDate).TotalHours is >= 24 or <= -48;

    /// <summary>Whether the newer date is on a later calendar day.</summary>
    public static bool IsAtLeastOneDayLater(DateTime olderDate, DateTime newerDate) => newerDate.Date > olderDate.Date;

    [Unused]
    public static bool IsAtLeastXMinutesLater(DateTime olderDate, DateTime newerDate, int minutesToPass) =>
        (newerDate - olderDate).TotalMinutes >= minutesToPass;

    [Unused]
    public static bool IsAtLeastXHoursLater(DateTime olderDate, DateTime newerDate, int hoursToPass) =>
        (newerDate - olderDate).TotalHours >= hoursToPass;

    [Unused]
    public static bool DateInTimeFrame(DateTime date, DateTime timeframeStart, DateTime timeframeEnd) =>
        timeframeStart <= date && date <= timeframeEnd;

    /// <summary>Writes a duration as "1.02:03:04", without the days if there are none.</summary>
    [Unused] public static string GetDurationAsString(int seconds) => TimeSpan.FromSeconds(seconds).ToString("c");

    /// <summary>Writes minutes and seconds as "02:05". The minutes may exceed 59.</summary>
    public static string GetBattleTimeStringFromSeconds(int seconds) =>
        Phrase.Of($"{Math.Max(0, seconds) / 60:00}:{Math.Max(0, seconds) % 60:00}");

    /// <summary>Writes a duration as "1:02:03:04", without the days if there are none.</summary>
    public static string GetTimeStringFromTimeSpan(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days}:{GetFullClockTimerFormSpawn(time)}" : GetFullClockTimerFormSpawn(time);

    /// <summary>Writes hours, minutes and seconds as "02:03:04", and leaves out the days.</summary>
    public static string GetFullClockTimerFormSpawn(TimeSpan time) => time.ToString(@"hh\:mm\:ss");

    /// <summary>Writes minutes and seconds as "03:04", and leaves out hours and days.</summary>
    [Unused] public static string GetMinutesAndSecondsStringFromTimeSpan(TimeSpan time) => time.ToString(@"mm\:ss");

    /// <summary>The two largest parts of a time, such as "2d 05h", with the units in a different size and no line break in between.</summary>
    public static string GetRichTextTimerFromTimeSpan(TimeSpan time, int textSizeUnits)
    {
        return time switch
        {
            { TotalDays: >= 1 } => $"{time.Days}{Unit("Timer.Days.Short")}\u00a0{time.Hours:00}{Unit("Timer.Hours.Cut")}",
            { TotalHours: < 1 } => $"{time.Minutes}{Unit("Timer.Minutes.Cut")}\u00a0{time.Seconds:00}{Unit("Timer.Seconds.Cut")}",
            _ => $"{time.Hours}{Unit("Timer.Hours.Cut")}\u00a0{time.Minutes:00}{Unit("Timer.Minutes.Cut")}",
        };

        string Unit(string key) => $"<size={textSizeUnits}>{Texts.Get(key)}</size>";
    }
}
