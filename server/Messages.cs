using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>What the server's owner tells all players: the file "messages.json" in the data folder.</summary>
sealed class Messages(Settings settings, ILogger<Messages> log)
{
    readonly OwnersFile<JsonArray, string> file = new(settings, "messages.json", log, "[]", messages => messages.ToJsonString());

    public JsonArray All => JsonNode.Parse(file.Content ?? "[]")!.AsArray();
}
