using System.Data.Common;

namespace Skirmora.Server;

/// <summary>A season of the league, with its times in Unix seconds.</summary>
/// <param name="Joins">From here on players join.</param>
/// <param name="Plays">From here on their points count.</param>
/// <param name="Ends">From here on the results are known.</param>
/// <param name="Closes">From here on the next season may begin.</param>
/// <param name="IsBooked">Its prizes are given, so nothing counts any more: another server's clock may be ahead.</param>
sealed record Season(long Id, long Joins, long Plays, long Ends, long Closes, bool IsBooked)
{
    const int LongestWait = 600;

    /// <summary>Teams and single players take turns.</summary>
    public bool IsForSinglePlayers => Id % 2 == 0;

    public SeasonTimes Times => new(TimeSpan.FromSeconds(Plays - Joins), TimeSpan.FromSeconds(Ends - Plays), TimeSpan.FromSeconds(Closes - Ends));

    /// <summary>The seconds that an application waits. A short season can't keep anybody waiting for long.</summary>
    public long Wait => Math.Min(LongestWait, (Plays - Joins) / 4);

    /// <summary>Reads it from a row of the seasons.</summary>
    public static Season Read(DbDataReader row) =>
        new(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetInt64(4), row.GetBoolean(5));
}
