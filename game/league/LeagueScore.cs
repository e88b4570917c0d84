using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>What a match has brought for the league.</summary>
/// <param name="Server">To which server it belongs.</param>
/// <param name="Match">Its number: when it began, in Unix seconds.</param>
sealed record LeagueScore(string Server, int Season, int Match)
{
    public int Total { get; set; }

    /// <summary>So much of it the server has.</summary>
    public int Sent { get; set; }

    /// <summary>So much of it the player has been told.</summary>
    public int Told { get; set; }

    public bool IsOpen => Total > Sent;

    public JsonObject ToJson() => new() { ["Server"] = Server, ["Season"] = Season, ["Match"] = Match, ["Total"] = Total, ["Sent"] = Sent, ["Told"] = Told };

    public static LeagueScore Read(JsonNode? json) =>
        new(json.Text("Server"), json.Int("Season"), json.Int("Match")) { Total = json.Int("Total"), Sent = json.Int("Sent"), Told = json.Int("Told") };
}
