using System.Data.Common;

namespace Skirmora.Server;

/// <summary>A season of the league, with its times in Unix seconds.</summary>
/// <param name="Joins">From when players can join.</param>
/// <param name="Plays">From when their points count.</param>
/// <param name="Ends">From when the results are known.</param>
/// <param name="Closes">From when the next season can begin.</param>
/// <param name="IsBooked">Whether its prizes have been given, so that nothing counts any more: another server's clock may be ahead.</param>
sealed record Season(long Id, long Joins, long Plays, long Ends, long Closes, bool IsBooked)
{
    const int LongestWait = 600;

    /// <summary>Teams and single players take turns.</summary>
    public bool IsForSinglePlayers => Id % 2 == 0;

    public SeasonTimes Times => new(TimeSpan.FromSeconds(Plays - Joins), TimeSpan.FromSeconds(Ends - Plays), TimeSpan.FromSeconds(Closes - Ends));

    /// <summary>How many seconds an application has to wait. A short season can't keep anybody waiting for long.</summary>
    public long Wait => Math.Min(LongestWait, (Plays - Joins) / 4);

    /// <summary>Reads a season from its row in the database.</summary>
    public static Season Read(DbDataReader row) =>
        new(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetInt64(4), row.GetBoolean(5));
}
