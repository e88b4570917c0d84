using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>
/// Messages from the server's owner to all players: the file "messages.json" in the data folder. Clients accept each id only once, so a gift with a
/// mistake couldn't be corrected. That's why nothing is sent until the whole file is valid.
/// </summary>
sealed class Messages(Settings settings, ILogger<Messages> log)
{
    const int LongestText = 500;

    const string Screen = "OpenGameScreen", Card = "GiftSkill";

    static readonly string[] Parts = ["id", "text", "tags", "data"], Data = ["GiftGold", "GiftRubies", "GiftGlobes", Card, Screen];

    /// <summary>The screens and tags that the game knows.</summary>
    static readonly JsonObject Known = GameFile.Read("messages.json");

    static readonly string[] Screens = ListOf(Known["Screens"]);

    /// <summary>The tags that the game can set, with their values; without any if they can't be listed.</summary>
    static readonly Dictionary<string, string[]> Tags = Known["Tags"]!.AsObject().ToDictionary(tag => tag.Key, tag => ListOf(tag.Value));

    static readonly HashSet<int> Cards = [.. GameFile.Read("cards.json")["ActiveSkills"]!.AsArray().Select(card => (int)card!["ID"]!)];

    readonly OwnersFile<JsonArray, string> file = new(settings, "messages.json", log, "[]", Read);

    public JsonArray All => JsonNode.Parse(file.Content ?? "[]")!.AsArray();

    /// <summary>Reads the file if it has changed, so that mistakes are logged.</summary>
    public void Check() => _ = file.Content;

    static string Read(JsonArray messages)
    {
        foreach (var (place, message) in messages.Index())
        {
            if (message.Text("id").Length is 0 or > OwnersRow.LongestId)
                throw new JsonException($"Message {place + 1} needs an id of at most {OwnersRow.LongestId} letters.");
            Check(message.Text("id"), message);
        }
        OwnersRow.CheckIds(messages.Select(message => message.Text("id")));
        return messages.ToJsonString();
    }

    static void Check(string id, JsonNode? message)
    {
        if (!message.Texts("text", LongestText).ContainsKey("en"))
            throw new JsonException($"'{id}' has no text in English.");
        CheckNames(id, message, Parts);
        CheckNames(id, message.Member("tags"), [.. Tags.Keys]);
        CheckNames(id, message.Member("data"), Data);
        foreach (var (name, value) in message.Member("tags") as JsonObject ?? [])
            if (Tags[name] is [_, ..] values && !values.Contains($"{value}"))
                throw new JsonException($"'{id}' is for players with {name} '{value}', which nobody can have: it can be {string.Join(", ", values)}.");
        foreach (var (name, value) in message.Member("data") as JsonObject ?? [])
            CheckData(id, name, $"{value}");
    }

    static void CheckData(string id, string name, string value)
    {
        if (name == Screen)
        {
            if (!Screens.Contains(value))
                throw new JsonException($"'{id}' can't open '{value}': it can open {string.Join(", ", Screens)}.");
        }
        else if (!int.TryParse(value, out var amount) || amount <= 0)
            throw new JsonException($"'{id}' can't give {name} '{value}': that is no number above 0.");
        else if (name == Card && !Cards.Contains(amount))
            throw new JsonException($"'{id}' can't give {name} '{value}': content/data/cards.json has no such card.");
    }

    static void CheckNames(string id, JsonNode? written, string[] known)
    {
        if (written is not (null or JsonObject))
            throw new JsonException($"'{id}' has {written.ToJsonString()} where names and values in braces belong.");
        foreach (var (name, _) in written as JsonObject ?? [])
            if (!known.Contains(name))
                throw new JsonException($"'{id}' has '{name}', which no game knows: it can have {string.Join(", ", known)}.");
    }

    static string[] ListOf(JsonNode? texts) => [.. texts!.AsArray().Select(text => (string)text!)];
}
