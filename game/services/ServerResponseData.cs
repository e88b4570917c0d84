using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>What the game server answers.</summary>
/// <param name="Code">The HTTP code; 0 when no answer came.</param>
/// <param name="JsonData">What it tells; none when the answer can't be read.</param>
public sealed record ServerResponseData(int Code, JsonObject? JsonData)
{
    public static ServerResponseData Read(WebAnswer answer) => new(answer.Status, Json.Parse(answer.Text, out _).Object("data"));
}
