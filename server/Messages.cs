using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>
/// Messages from the server's owner to all players: the file "messages.json" in the data folder. Clients accept each id only once, so a gift with a
/// mistake couldn't be corrected. That's why nothing is sent until the whole file is valid.
/// </summary>
sealed class Messages(Settings settings, ILogger<Messages> log)
{
    const string Screen = "OpenGameScreen";

    static readonly string[] Parts = ["id", "text", "tags", "data"], Data = ["GiftGold", "GiftRubies", "GiftGlobes", "GiftSkill", Screen];

    readonly OwnersFile<JsonArray, string> file = new(settings, "messages.json", log, "[]", Read);

    public JsonArray All => JsonNode.Parse(file.Content ?? "[]")!.AsArray();

    /// <summary>Reads the file if it has changed, so that mistakes are logged.</summary>
    public void Check() => _ = file.Content;

    static string Read(JsonArray messages)
    {
        foreach (var (place, message) in messages.Index())
        {
            if (message.Text("id") == "")
                throw new JsonException($"Message {place + 1} has no id.");
            Check(message.Text("id"), message);
        }
        OwnersRow.CheckIds(messages.Select(message => message.Text("id")));
        return messages.ToJsonString();
    }

    static void Check(string id, JsonNode? message)
    {
        if (!message.Texts("text").ContainsKey("en"))
            throw new JsonException($"'{id}' has no text in English.");
        CheckNames(id, message, Parts);
        CheckNames(id, message.Member("tags"));
        CheckNames(id, message.Member("data"), Data);
        foreach (var (name, value) in message.Member("data") as JsonObject ?? [])
            if (name != Screen && !(int.TryParse($"{value}", out var amount) && amount > 0))
                throw new JsonException($"'{id}' can't give {name} '{value}': that is no number above 0.");
    }

    /// <param name="known">The allowed names; null allows any.</param>
    static void CheckNames(string id, JsonNode? written, string[]? known = null)
    {
        if (written is not (null or JsonObject))
            throw new JsonException($"'{id}' has {written.ToJsonString()} where names and values in braces belong.");
        foreach (var (name, _) in written as JsonObject ?? [])
            if (known?.Contains(name) == false)
                throw new JsonException($"'{id}' has '{name}', which no game knows: it can have {string.Join(", ", known)}.");
    }
}
