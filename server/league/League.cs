using System.Net;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>
/// Who is in which team, and everybody's score. The server can't verify the points that a client reports, so it silently limits them to what a player
/// can earn in an hour.
/// </summary>
sealed class League
{
    const int MostShown = 20;

    /// <summary>How many of a player's matches are remembered, so that repeated reports don't count twice. Clients only repeat recent ones.</summary>
    const int MatchesKept = 50;

    const int SecondsOfHour = 3600;

    /// <summary>Once an address holds one tenth of a team's places, it only gets more while the team is less than half full.</summary>
    const int ShareOfAddress = 10;

    /// <summary>
    /// The most points that count per hour. In a ten-minute round, the best players make about 2000 points or, in a season for single players, about 15: one
    /// for each army they beat. There is no limit per match, because an endless one can last for hours.
    /// </summary>
    static int LimitOf(Season season) => season.IsForSinglePlayers ? 240 : 40_000;

    readonly Database database;
    readonly Seasons seasons;

    public League(Database database, Seasons seasons)
    {
        (this.database, this.seasons) = (database, seasons);
        database.Create("""
            CREATE TABLE IF NOT EXISTS matches (player INTEGER NOT NULL, match INTEGER NOT NULL, score INTEGER NOT NULL, PRIMARY KEY (player, match)) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS crowds (season INTEGER NOT NULL, team INTEGER NOT NULL, address TEXT NOT NULL, members INTEGER NOT NULL,
                PRIMARY KEY (season, team, address)) WITHOUT ROWID;
            """);
    }

    /// <summary>The current season, in the format that the client reads.</summary>
    public JsonObject Describe()
    {
        var season = seasons.Current;
        return new()
        {
            ["season"] = season.Id,
            ["single"] = season.IsForSinglePlayers,
            ["joins"] = season.Joins,
            ["plays"] = season.Plays,
            ["ends"] = season.Ends,
            ["closes"] = season.Closes,
            ["wait"] = season.Wait,
            ["prizes"] = new JsonArray([.. Prize.Of(season).Select(prize => new JsonArray(prize.To, prize.Gold))]),
        };
    }

    /// <summary>The player's team; null without one.</summary>
    long? TeamOf(Season season, long id) =>
        (long?)database.Ask("SELECT team FROM members WHERE season = @season AND player = @id", ("@season", season.Id), ("@id", id));

    /// <summary>All teams, and which one is the player's.</summary>
    public JsonObject Teams(long id)
    {
        var season = seasons.Current;
        return Own(season, id, new()
        {
            ["teams"] = new JsonArray([.. ScoresOf(season).Select(team => new JsonObject
            {
                ["id"] = team.Team,
                ["member_count"] = team.Members,
                ["score"] = team.Score,
            })]),
        });
    }

    /// <summary>All teams, the leader first, including the empty ones.</summary>
    public IEnumerable<(long Team, long Score, long Members)> ScoresOf(Season season)
    {
        var sums = database.List(
            row => (Team: row.GetInt64(0), Score: row.GetInt64(1), Members: row.GetInt64(2)),
            "SELECT team, sum(score), count(*) FROM members WHERE season = @season GROUP BY team", ("@season", season.Id)).ToDictionary(sum => sum.Team);
        return Server.Teams.Names.Keys.Select(team => sums.TryGetValue(team, out var sum) ? sum : (Team: team, Score: 0, Members: 0)).OrderByDescending(sum => sum.Score);
    }

    /// <summary>Adds the season and the player's team to an answer: the player may have joined on another machine.</summary>
    JsonObject Own(Season season, long id, JsonObject answer)
    {
        answer["season"] = season.Id;
        answer["team"] = TeamOf(season, id) ?? -1;
        return answer;
    }

    /// <summary>
    /// Adds the player to a team if there is still time and room. Returns the player's team, which may be an earlier choice; null if there is none.
    /// </summary>
    /// <param name="from">The address that the request comes from.</param>
    public JsonObject? Join(long id, long team, IPAddress from) => database.Together(() =>
    {
        var season = seasons.Current;
        if (TeamOf(season, id) == null && seasons.Now < season.Plays && Server.Teams.Names.ContainsKey(team) && HasRoom(season, team, from))
            database.Ask("""
                INSERT INTO members (season, player, team) VALUES (@season, @id, @team);
                INSERT INTO crowds (season, team, address, members) VALUES (@season, @team, @address, 1)
                ON CONFLICT (season, team, address) DO UPDATE SET members = crowds.members + 1;
                DELETE FROM crowds WHERE season < @season;
                """, ("@season", season.Id), ("@id", id), ("@team", team), ("@address", $"{GameServer.HomeOf(from)}"));
        return TeamOf(season, id) != null ? Own(season, id, []) : null;
    });

    /// <summary>
    /// Whether the team has room for a player from this address. A single program can register any number of players, and mustn't take up all the
    /// places.
    /// </summary>
    bool HasRoom(Season season, long team, IPAddress from)
    {
        var size = Server.Teams.SizeOf(team, season);
        var members = (long)database.Ask("SELECT count(*) FROM members WHERE season = @season AND team = @team", ("@season", season.Id), ("@team", team))!;
        var neighbours = (long?)database.Ask("SELECT members FROM crowds WHERE season = @season AND team = @team AND address = @address",
            ("@season", season.Id), ("@team", team), ("@address", $"{GameServer.HomeOf(from)}")) ?? 0;
        // Players on this machine may fill a whole team, because only the server's owner uses it.
        return members < (neighbours < size / ShareOfAddress || IPAddress.IsLoopback(from) ? size : size / 2);
    }

    /// <summary>The best players of the player's team, and the player's own rank; null without a team.</summary>
    public JsonObject? Best(long id)
    {
        var season = seasons.Current;
        if (TeamOf(season, id) is not { } team)
            return null;
        var (score, rank) = database.List(row => (row.GetInt64(0), row.GetInt64(1)), """
            SELECT score, 1 + (SELECT count(*) FROM members AS other WHERE other.season = @season AND other.team = @team
                AND (other.score > own.score OR (other.score = own.score AND (other.reached, other.player) < (own.reached, own.player))))
            FROM members AS own WHERE season = @season AND player = @id
            """, ("@season", season.Id), ("@team", team), ("@id", id))[0];
        return Own(season, id, new()
        {
            ["score"] = score,
            ["rank"] = rank,
            ["best"] = new JsonArray([.. BestOf(season, team, MostShown).Select(best =>
            {
                var profile = best.Player.ToJson();
                profile["score"] = best.Score;
                return profile;
            })]),
        });
    }

    /// <summary>
    /// The best players of a team with their points and prizes, in order. Players who have left the server for good are listed without a name.
    /// </summary>
    public List<(Profile Player, long Score, long Prize)> BestOf(Season season, long team, int most) => database.List(
        row => (Profile.Read(row), row.GetInt64(4), row.GetInt64(5)), """
        SELECT players.id, coalesce(name, '–'), level, prestige, score, prize FROM members JOIN players ON players.id = player
        WHERE season = @season AND team = @team ORDER BY score DESC, reached, player LIMIT @most
        """, ("@season", season.Id), ("@team", team), ("@most", most));

    /// <summary>Records the points that a match has earned so far. Repeated reports count only once.</summary>
    /// <param name="number">The season in which the match was played. Points that arrive after its end are lost.</param>
    /// <param name="match">The number that the client has given the match.</param>
    /// <param name="total">All points that the match has earned so far.</param>
    /// <returns>The player's points in this season; null if the player has no team or points don't count now.</returns>
    public JsonObject? Score(long id, long number, long match, long total) => database.Together(() =>
    {
        var season = seasons.Current;
        if (season.Id != number || match < 0 || seasons.Now < season.Plays || seasons.Now >= season.Ends || season.IsBooked || TeamOf(season, id) == null)
            return null;
        var known = (long?)database.Ask("SELECT score FROM matches WHERE player = @id AND match = @match", ("@id", id), ("@match", match)) ?? 0;
        var most = LimitOf(season);
        total = Math.Min(total, known + most);
        if (total > known)
        {
            // Match numbers are timestamps, and can go backwards when a clock is corrected. So keep the matches closest in time to this one, not
            // those with the highest numbers.
            database.Ask("""
                INSERT INTO matches (player, match, score) VALUES (@id, @match, @total) ON CONFLICT (player, match) DO UPDATE SET score = excluded.score;
                DELETE FROM matches WHERE player = @id AND match NOT IN
                    (SELECT match FROM matches WHERE player = @id ORDER BY max(match, @match) - min(match, @match) LIMIT @kept);
                """, ("@id", id), ("@match", match), ("@total", total), ("@kept", MatchesKept));
            Add(season, id, total - known, most);
        }
        var score = (long)database.Ask("SELECT score FROM members WHERE season = @season AND player = @id", ("@season", season.Id), ("@id", id))!;
        return Own(season, id, new() { ["user"] = new JsonObject { ["score"] = score } });
    });

    void Add(Season season, long id, long gain, int mostAnHour) => database.Ask("""
        UPDATE members SET hour_score = 0, hour = @hour WHERE season = @season AND player = @id AND hour <> @hour;
        UPDATE members SET score = score + min(@gain, @most - hour_score), hour_score = min(@most, hour_score + @gain), reached = @now
        WHERE season = @season AND player = @id AND hour_score < @most
        """, ("@season", season.Id), ("@id", id), ("@gain", gain), ("@most", mostAnHour), ("@now", seasons.Now), ("@hour", seasons.Now / SecondsOfHour));
}
