using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The saved data about the league.</summary>
sealed class LeagueRecord
{
    public const int NoTeam = -1;

    /// <summary>The maximum number of cards for invitations.</summary>
    public const int MostCards = 100;

    /// <summary>The keys that record which explanations the player has seen.</summary>
    public const string
        AboutSeen = "LeagueWelcomeModuleAboutSeen",
        JoinSeen = "LeagueWelcomeModuleJoinSeen",
        PrewarmSeen = "LeagueWelcomeModulePrewarmSeen",
        PlayingSeen = "LeagueWelcomeModulePlayingSeen",
        RunningWithoutTeamSeen = "LeagueWelcomeModuleRunningWithoutTeamSeen",
        ResultSeen = "LeagueWelcomeModuleResultSeen",
        SinglePlayerIntroduced = "LeagueSinglePlayerModeIntroduced",
        OnlineIntroduced = "LeagueOnlineModeIntroduced";

    public static readonly string[] WelcomeModules = [AboutSeen, JoinSeen, PrewarmSeen, PlayingSeen, RunningWithoutTeamSeen, ResultSeen];

    public int SeasonId { get; set; }
    public bool JoinProcessStarted { get; set; }
    public int JoinRequestedTeamId { get; set; } = NoTeam;
    public int JoinedTeamId { get; set; } = NoTeam;
    public DateTime JoinRequestDate { get; set; }
    public int LastSeenNewsId { get; set; }
    public HashSet<string> Seen { get; } = [];

    /// <summary>The invitation cards by slot, in the order in which they were created.</summary>
    public OrderedDictionary<int, LeagueController.InviteStateData> Cards { get; } = [];

    /// <summary>The points of the current match, and those of earlier matches that the server doesn't have yet.</summary>
    public List<LeagueScore> Scores { get; } = [];

    public JsonObject ToJson()
    {
        var json = new JsonObject
        {
            ["LeagueSeasonId"] = SeasonId,
            ["LeagueJoinProcessStarted"] = JoinProcessStarted,
            ["LeagueJoinRequestedTeamId"] = JoinRequestedTeamId,
            ["LeagueJoinedTeamId"] = JoinedTeamId,
            ["LeagueJoinRequestDate"] = JoinRequestDate == default ? 0 : Helpers.UnixTimestampFromDateTime(JoinRequestDate),
            ["LeagueLastSeenNewsId"] = LastSeenNewsId,
            ["LeagueCardInviteStates"] = new JsonArray([.. Cards.Values.Select(card => card.ToJson())]),
            ["LeagueScores"] = new JsonArray([.. Scores.Select(score => score.ToJson())]),
        };
        foreach (var name in (string[])[.. WelcomeModules, SinglePlayerIntroduced, OnlineIntroduced])
            json[name] = Seen.Contains(name);
        return json;
    }

    public static LeagueRecord Read(JsonObject json)
    {
        var record = new LeagueRecord
        {
            SeasonId = json.Int("LeagueSeasonId"),
            JoinProcessStarted = json.Bool("LeagueJoinProcessStarted"),
            JoinRequestedTeamId = json.Int("LeagueJoinRequestedTeamId", NoTeam),
            JoinedTeamId = json.Int("LeagueJoinedTeamId", NoTeam),
            JoinRequestDate = json.Int("LeagueJoinRequestDate") is > 0 and var date ? Helpers.TimeFromUnixTimestamp(date) : default,
            LastSeenNewsId = json.Int("LeagueLastSeenNewsId"),
        };
        foreach (var name in (string[])[.. WelcomeModules, SinglePlayerIntroduced, OnlineIntroduced])
            if (json.Bool(name))
                record.Seen.Add(name);
        foreach (var card in json.List("LeagueCardInviteStates") ?? [])
            if (LeagueController.InviteStateData.Read(card) is { Id: >= 0 and < MostCards } known)
                record.Cards.TryAdd(known.Id, known);
        record.Scores.AddRange((json.List("LeagueScores") ?? []).Select(LeagueScore.Read));
        return record;
    }
}
