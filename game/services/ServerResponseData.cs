using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An answer from the game server.</summary>
/// <param name="Code">The HTTP status code; 0 if there was no answer.</param>
/// <param name="JsonData">The "data" object in the answer; null if there is none.</param>
public sealed record ServerResponseData(int Code, JsonObject? JsonData)
{
    public static ServerResponseData Read(WebAnswer answer) => new(answer.Status, Cut.Answer(Json.Parse(answer.Text, out _).Object("data")));
}
