using System.Globalization;

namespace Skirmora.Server;

/// <summary>How long players can join, play and see the results of a season.</summary>
readonly record struct SeasonTimes(TimeSpan Joining, TimeSpan Playing, TimeSpan Results)
{
    const int Most = 1000;

    public static readonly SeasonTimes Default = new(TimeSpan.FromDays(4), TimeSpan.FromDays(8), TimeSpan.FromDays(2));

    /// <summary>Reads three times such as "4d+12h+30m"; null for any other text.</summary>
    public static SeasonTimes? Read(string text) =>
        text.Split('+').Select(ReadOne).ToArray() is [{ } joining, { } playing, { } results] ? new(joining, playing, results) : null;

    static TimeSpan? ReadOne(string text)
    {
        if (text == "" || !int.TryParse(text[..^1], NumberStyles.None, CultureInfo.InvariantCulture, out var count) || count is 0 or > Most)
            return null;
        return text[^1] switch
        {
            'd' => TimeSpan.FromDays(count),
            'h' => TimeSpan.FromHours(count),
            'm' => TimeSpan.FromMinutes(count),
            _ => null,
        };
    }
}
