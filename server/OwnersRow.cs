using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Reads a row of a list that the server's owner has written, such as a message or an offer.</summary>
static class OwnersRow
{
    extension(JsonNode? row)
    {
        public JsonNode? Member(string name) => (row as JsonObject)?[name];

        /// <summary>The text with this name; empty if there is none.</summary>
        public string Text(string name) => row.Member(name) is JsonValue value && value.TryGetValue<string>(out var text) ? text : "";

        /// <summary>The non-empty texts with this name, by language.</summary>
        public Dictionary<string, string> Texts(string name)
        {
            var texts = row.Member(name) as JsonObject ?? [];
            return texts.Select(text => (Language: text.Key, Text: texts.Text(text.Key))).Where(text => text.Text != "").ToDictionary();
        }
    }

    /// <summary>Makes sure that no two rows have the same id: players would never get the second one.</summary>
    public static void CheckIds(IEnumerable<string> ids)
    {
        if (ids.CountBy(id => id).FirstOrDefault(id => id.Value > 1) is { Key: { } twice })
            throw new JsonException($"The id '{twice}' comes twice.");
    }
}
