using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An answer from the game server.</summary>
/// <param name="Code">The HTTP status code; 0 if there was no answer.</param>
/// <param name="JsonData">The "data" object in the answer; null if there was no answer.</param>
public sealed record ServerResponseData(int Code, JsonObject? JsonData)
{
    /// <summary>
    /// Reads an answer. The server's always have "data". Anything else, such as the login page of a hotel's Wi-Fi, comes from somebody else, and counts as
    /// no answer, whatever its code.
    /// </summary>
    public static ServerResponseData Read(WebAnswer answer) =>
        Json.Parse(answer.Text, out _).Object("data") is { } data ? new(answer.Status, Cut.Answer(data)) : new(0, null);
}
