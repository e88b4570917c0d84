namespace Skirmora.Server;

/// <summary>
/// Runs one season after the other. There is no timer: when the current season is requested, the last one's prizes are awarded and the next one
/// starts, if it is time. So it doesn't matter which server of a cluster is asked, or whether one was running when the season ended.
/// </summary>
sealed class Seasons
{
    /// <summary>
    /// If a season is dated more than this many seconds in the future, a clock was wrong when it was stored. Clocks within a cluster differ by less.
    /// </summary>
    const int LongestLead = 300;

    readonly Database database;
    readonly Transactions transactions;
    readonly Settings settings;
    readonly TimeProvider clock;

    public Seasons(Database database, Transactions transactions, Settings settings, TimeProvider clock)
    {
        (this.database, this.transactions, this.settings, this.clock) = (database, transactions, settings, clock);
        database.Create("""
            CREATE TABLE IF NOT EXISTS seasons (id INTEGER PRIMARY KEY, joins INTEGER NOT NULL, plays INTEGER NOT NULL, ends INTEGER NOT NULL,
                closes INTEGER NOT NULL, booked BOOLEAN NOT NULL DEFAULT FALSE);
            CREATE TABLE IF NOT EXISTS members (season INTEGER NOT NULL, player INTEGER NOT NULL, team INTEGER NOT NULL, score INTEGER NOT NULL DEFAULT 0,
                hour INTEGER NOT NULL DEFAULT 0, hour_score INTEGER NOT NULL DEFAULT 0, reached INTEGER NOT NULL DEFAULT 0, prize INTEGER NOT NULL DEFAULT 0,
                PRIMARY KEY (season, player)) WITHOUT ROWID;
            CREATE INDEX IF NOT EXISTS ranks ON members (season, team, score DESC, reached, player);
            """);
        if (settings.Season is { } times)
            EndOther(times);
    }

    public long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    Season? Last => database.List(Season.Read, $"SELECT {Season.Columns} FROM seasons ORDER BY id DESC LIMIT 1").FirstOrDefault();

    /// <summary>The season that is running, or whose results are shown.</summary>
    public Season Current => Last is { } season && LeadOf(season) <= LongestLead && (Now < season.Ends || (Now < season.Closes && season.IsBooked))
        ? season
        : database.Together(GoOn);

    /// <summary>The last season that has ended; null before the first one has.</summary>
    public Season? Ended => database.List(Season.Read, $"SELECT {Season.Columns} FROM seasons WHERE booked ORDER BY id DESC LIMIT 1").FirstOrDefault();

    /// <summary>
    /// How many seconds ahead of the clock the season's last recorded event is: its start or, once the prizes have been given, its end. Positive only
    /// if a clock was wrong.
    /// </summary>
    long LeadOf(Season season) => (season.IsBooked ? season.Ends : season.Joins) - Now;

    Season GoOn()
    {
        var last = Last;
        if (last != null && LeadOf(last) is > LongestLead and var lead)
            last = MoveBack(last, lead);
        if (last is { IsBooked: false } && Now >= last.Ends)
            Book(last);
        return last != null && Now < last.Closes ? last : Begin((last?.Id ?? 0) + 1, settings.Season ?? TimesOfOthers(last) ?? SeasonTimes.Default);
    }

    /// <summary>The last season's times, if this server is in a cluster: only one of its servers needs the setting.</summary>
    SeasonTimes? TimesOfOthers(Season? last) => settings.Cluster == null ? null : last?.Times;

    Season MoveBack(Season season, long seconds)
    {
        database.Ask("UPDATE seasons SET joins = joins - @by, plays = plays - @by, ends = ends - @by, closes = closes - @by WHERE id = @id",
            ("@by", seconds), ("@id", season.Id));
        return Last!;
    }

    Season Begin(long id, SeasonTimes times)
    {
        var plays = Now + (long)times.Joining.TotalSeconds;
        var ends = plays + (long)times.Playing.TotalSeconds;
        var season = new Season(id, Now, plays, ends, ends + (long)times.Results.TotalSeconds, IsBooked: false);
        database.Ask("INSERT INTO seasons (id, joins, plays, ends, closes) VALUES (@id, @joins, @plays, @ends, @closes)",
            ("@id", id), ("@joins", season.Joins), ("@plays", plays), ("@ends", ends), ("@closes", season.Closes));
        return season;
    }

    /// <summary>
    /// Applies new times. If the current season has different ones, it ends now with the points so far, and the next one begins. This also starts the
    /// first season.
    /// </summary>
    void EndOther(SeasonTimes times) => database.Together(() =>
    {
        if (Last is { } season)
        {
            if (season.Times == times)
                return null;
            database.Ask("UPDATE seasons SET ends = min(ends, @now), closes = min(closes, @now) WHERE id = @id", ("@now", Now), ("@id", season.Id));
        }
        return GoOn();
    });

    /// <summary>Gives everybody the prize for their rank. Players without points get none.</summary>
    void Book(Season season)
    {
        var ranks = season.IsForSinglePlayers
            ? "SELECT player, row_number() OVER (PARTITION BY team ORDER BY score DESC, reached, player) AS rank FROM members WHERE season = @id"
            : """
              SELECT player, rank FROM members JOIN (SELECT team, row_number() OVER (ORDER BY sum(score) DESC, team) AS rank
              FROM members WHERE season = @id GROUP BY team) AS teams USING (team) WHERE season = @id
              """;
        var from = 1;
        foreach (var (to, gold) in Prize.Of(season))
        {
            database.Ask($"""
                UPDATE members SET prize = @gold WHERE season = @id AND score > 0
                AND player IN (SELECT player FROM ({ranks}) AS ranks WHERE rank BETWEEN @from AND @to)
                """, ("@id", season.Id), ("@gold", gold), ("@from", from), ("@to", to));
            from = to + 1;
        }
        foreach (var (player, gold) in database.List(
            row => (row.GetInt64(0), row.GetInt32(1)), "SELECT player, prize FROM members WHERE season = @id AND prize > 0", ("@id", season.Id)))
            transactions.Owe(player, "league_gold", "gold", gold);
        database.Ask("UPDATE seasons SET booked = TRUE WHERE id = @id", ("@id", season.Id));
    }
}
