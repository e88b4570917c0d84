using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The saved data about a server's league.</summary>
sealed class LeagueRecord
{
    public const int NoTeam = -1;

    /// <summary>The maximum number of cards for invitations.</summary>
    public const int MostCards = 100;

    public int SeasonId { get; set; }
    public bool JoinProcessStarted { get; set; }
    public int JoinRequestedTeamId { get; set; } = NoTeam;
    public int JoinedTeamId { get; set; } = NoTeam;
    public DateTime JoinRequestDate { get; set; }
    public int LastSeenNewsId { get; set; }

    /// <summary>Whether the player has been told that the season's results are available.</summary>
    public bool IsResultSeen { get; set; }

    /// <summary>The invitation cards by slot, in the order in which they were created.</summary>
    public OrderedDictionary<int, LeagueController.InviteStateData> Cards { get; } = [];

    /// <summary>The points of the current match, and those of earlier matches that the server doesn't have yet.</summary>
    public List<LeagueScore> Scores { get; } = [];

    public JsonObject ToJson() => new()
    {
        ["LeagueSeasonId"] = SeasonId,
        ["LeagueJoinProcessStarted"] = JoinProcessStarted,
        ["LeagueJoinRequestedTeamId"] = JoinRequestedTeamId,
        ["LeagueJoinedTeamId"] = JoinedTeamId,
        ["LeagueJoinRequestDate"] = JoinRequestDate == default ? 0 : Helpers.UnixTimestampFromDateTime(JoinRequestDate),
        ["LeagueLastSeenNewsId"] = LastSeenNewsId,
        ["LeagueResultSeen"] = IsResultSeen,
        ["LeagueCardInviteStates"] = new JsonArray([.. Cards.Values.Select(card => card.ToJson())]),
        ["LeagueScores"] = new JsonArray([.. Scores.Select(score => score.ToJson())]),
    };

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
            IsResultSeen = json.Bool("LeagueResultSeen"),
        };
        foreach (var card in json.List("LeagueCardInviteStates") ?? [])
            if (LeagueController.InviteStateData.Read(card) is { Id: >= 0 and < MostCards } known)
                record.Cards.TryAdd(known.Id, known);
        record.Scores.AddRange((json.List("LeagueScores") ?? []).Select(LeagueScore.Read));
        return record;
    }
}
