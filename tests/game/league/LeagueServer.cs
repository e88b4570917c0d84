/*
 * Stands in for the league's server in tests and holds a single player's season in memory. A test
 * sets the properties and hands Answer to the game as its web handler; Answer logs the request,
 * picks a status and data by its text, and lets Join and Count change the state. Later answers are
 * built from that state, so recorded matches show up in the team table and the player's score. The
 * season's dates hang on the fixed start time and Plays, while the game's clock decides whether
 * points are accepted.
 */
using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>A fake server that answers a game's requests about the league.</summary>
sealed class LeagueServer(DateTime now)
{
    /// <summary>
    /// Describe hands out a deep clone, because a JSON node can have only one parent and this array
    /// serves each config answer.
    /// </summary>
    static readonly JsonArray Prizes = new(new JsonArray(1, 1500), new JsonArray(4, 300));

    /// <summary>The points of each match, by its number.</summary>
    public Dictionary<string, int> Matches { get; } = [];

    /// <summary>Every request about the league, in order.</summary>
    public List<string> Asked { get; } = [];

    public int Season { get; set; } = 3;
    public bool IsSingle { get; set; }
    /// <summary>
    /// Negative means no team yet; only then does Join record one.
    /// </summary>
    public int Team { get; set; } = -1;

    /// <summary>Hours until the season's matches start.</summary>
    public double Plays { get; set; } = 10;

    /// <summary>Who has accepted the player's invitations, and how many rewards for that the player hasn't received yet.</summary>
    public List<string> Guests { get; } = [];
    /// <summary>
    /// Must not exceed the number of Guests. The last ones are owed: with three guests and one gift
    /// owed, the offer has transaction 2.
    /// </summary>
    public int GiftsOwed { get; set; }

    /// <summary>The team that gets a message from the server's owner.</summary>
    public int? WritesTo { get; set; }

    /// <summary>Whether all teams are full.</summary>
    public bool IsFull { get; set; }

    /// <summary>Whether the server's answers get lost, although it handles all requests.</summary>
    public bool IsMute { get; set; }

    /// <summary>A request that gets no answer.</summary>
    public string Silence { get; set; } = "";

    /// <summary>
    /// The start counts, the end doesn't: with Plays at -39.995, points are accepted for the first
    /// 18 seconds only.
    /// </summary>
    bool IsPlayed => Time.Now / 3600 >= Plays && Time.Now / 3600 < Plays + 40;

    long After(double hours) => new DateTimeOffset(now.AddHours(hours)).ToUnixTimeSeconds();

    public WebAnswer Answer(string request, ILookup<string, string> form)
    {
        Asked.Add(request);
        // Requests that no case matches, including messages while WritesTo is null, get the
        // player's identity with status 200.
        var (code, data) = request switch
        {
            "GET config" => (200, new JsonObject { ["values"] = new JsonObject { ["league"] = Describe() } }),
            "GET offer/list" => (200, new()
            {
                ["transactions"] = new JsonArray([.. Enumerable.Range(Guests.Count - GiftsOwed, GiftsOwed).Select(Gift)]),
                ["guests"] = new JsonArray([.. Guests.Select(name => (JsonNode)name)]),
            }),
            "GET teams" => (200, new() { ["teams"] = new JsonArray(Entry(1, 10, 50 + Matches.Values.Sum()), Entry(2, 900, 12), Entry(9, 1, 1)) }),
            "GET teams/best" => (Team > 0 ? 200 : 400, new()
            {
                ["score"] = Matches.Count > 0 ? Matches.Values.Sum() : 30,
                ["rank"] = 2,
                ["best"] = new JsonArray(new JsonObject { ["name"] = "ANN_4711", ["score"] = 70 }, new JsonObject { ["name"] = "OLE_1042", ["score"] = 30 }),
            }),
            "GET messages" when WritesTo is { } team => (200, new()
            {
                ["messages"] = new JsonArray(new JsonObject
                {
                    ["id"] = "team",
                    ["text"] = new JsonObject { ["en"] = "Well fought!" },
                    ["tags"] = new JsonObject { ["JoinedTeam"] = $"Team{team}" },
                }),
            }),
            "PUT team" when IsFull => (400, []),
            "PUT team" => (200, Join(int.Parse(form["team_id"].Single()))),
            "PUT score" => IsPlayed ? (200, Count(form)) : (400, []),
            _ => (200, new() { ["user"] = new JsonObject { ["multiplayer_id"] = "1042", ["name"] = "OLE_1042" } }),
        };
        // Set after the switch, so that the answer to a successful "PUT team" already names the
        // new team.
        if (request != "GET config")
            (data["season"], data["team"]) = (Season, Team);
        // The request has been handled by now, so a lost answer still leaves its points or team
        // recorded.
        return IsMute || request == Silence ? new(0, "") : new(code, new JsonObject { ["data"] = data }.ToJsonString())
        {
            Headers = new Dictionary<string, string> { ["date"] = now.AddSeconds(Time.Now).ToString("r") },
        };
    }

    JsonObject Describe() => new()
    {
        ["season"] = Season,
        ["single"] = IsSingle,
        ["joins"] = After(Plays - 20),
        ["plays"] = After(Plays),
        ["ends"] = After(Plays + 40),
        ["closes"] = After(Plays + 50),
        ["wait"] = 600,
        ["prizes"] = Prizes.DeepClone(),
    };

    static JsonObject Entry(int id, int members, int score) => new() { ["id"] = id, ["member_count"] = members, ["score"] = score };

    static JsonObject Gift(int number) => new() { ["transactionId"] = $"{number}", ["type"] = "invite", ["currency"] = "gold", ["amount"] = 100 };

    /// <summary>
    /// The first team stays: a later application also gets status 200, but the answer names the
    /// team already recorded.
    /// </summary>
    JsonObject Join(int team)
    {
        if (Team < 0)
            Team = team;
        return [];
    }

    JsonObject Count(ILookup<string, string> form)
    {
        var (match, score) = (form["match"].Single(), int.Parse(form["score"].Single()));
        // Sending a match again can't count it twice: 400 and then 300 for the same number stay
        // 400, while two numbers add up to 700.
        Matches[match] = Math.Max(Matches.GetValueOrDefault(match), score);
        return new() { ["user"] = new JsonObject { ["score"] = Matches.Values.Sum() } };
    }
}
