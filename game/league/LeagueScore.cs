using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The league points from one match.</summary>
/// <param name="Match">The number of the match: its start in Unix seconds.</param>
sealed record LeagueScore(int Season, int Match)
{
    public int Total { get; set; }

    /// <summary>How many of the points the server already has.</summary>
    public int Sent { get; set; }

    /// <summary>How many of the points the player has already been shown.</summary>
    public int Told { get; set; }

    public bool IsOpen => Total > Sent;

    public JsonObject ToJson() => new() { ["Season"] = Season, ["Match"] = Match, ["Total"] = Total, ["Sent"] = Sent, ["Told"] = Told };

    public static LeagueScore Read(JsonNode? json) =>
        new(json.Int("Season"), json.Int("Match")) { Total = json.Int("Total"), Sent = json.Int("Sent"), Told = json.Int("Told") };
}
