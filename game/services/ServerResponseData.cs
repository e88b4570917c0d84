using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An answer of the game server.</summary>
/// <param name="Code">The HTTP code; 0 if no answer came.</param>
/// <param name="JsonData">The content; null if the answer can't be read.</param>
public sealed record ServerResponseData(int Code, JsonObject? JsonData)
{
    public static ServerResponseData Read(WebAnswer answer) => new(answer.Status, Json.Parse(answer.Text, out _).Object("data"));
}
