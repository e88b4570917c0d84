using System.Data.Common;

namespace Skirmora.Server;

/// <summary>A season of the league, with its times in Unix seconds.</summary>
/// <param name="Joins">When players can start to join.</param>
/// <param name="Plays">When points start to count.</param>
/// <param name="Ends">When points stop counting, and the results are known.</param>
/// <param name="Closes">When the next season can begin.</param>
/// <param name="IsBooked">Whether the prizes have been given. After that no points count, even if this server's clock is behind.</param>
sealed record Season(long Id, long Joins, long Plays, long Ends, long Closes, bool IsBooked)
{
    public const string Columns = "id, joins, plays, ends, closes, booked";

    const int LongestWait = 600;

    /// <summary>Seasons for teams and for single players alternate.</summary>
    public bool IsForSinglePlayers => Id % 2 == 0;

    public SeasonTimes Times => new(TimeSpan.FromSeconds(Plays - Joins), TimeSpan.FromSeconds(Ends - Plays), TimeSpan.FromSeconds(Closes - Ends));

    /// <summary>How many seconds a player must wait between applying to a team and joining it. The wait is shorter in short seasons.</summary>
    public long Wait => Math.Min(LongestWait, (Plays - Joins) / 4);

    /// <summary>Reads a season from its <see cref="Columns"/> in the database.</summary>
    public static Season Read(DbDataReader row) =>
        new(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetInt64(4), row.GetBoolean(5));
}
