using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Reads a row of a list that the server's owner has written, such as a message or an offer.</summary>
static class OwnersRow
{
    /// <summary>Clients ignore rows with longer ids, because they remember them.</summary>
    public const int LongestId = 50;

    extension(JsonNode? row)
    {
        public JsonNode? Member(string name) => (row as JsonObject)?[name];

        /// <summary>The text with this name; empty if there is none.</summary>
        public string Text(string name) => row.Member(name) is JsonValue value && value.TryGetValue<string>(out var text) ? text : "";

        /// <summary>The non-empty texts with this name, by language.</summary>
        /// <param name="longest">How many letters clients show. They cut off the rest.</param>
        /// <exception cref="JsonException">Players would only see the beginning of a text.</exception>
        public Dictionary<string, string> Texts(string name, int longest)
        {
            var texts = row.Member(name) as JsonObject ?? [];
            var written = texts.Select(text => (Language: text.Key, Text: texts.Text(text.Key))).Where(text => text.Text != "").ToDictionary();
            foreach (var (language, text) in written)
                if (text.EnumerateRunes().Count() is var length && length > longest)
                    throw new JsonException($"'{row.Text("id")}' has a {name} of {length} letters in '{language}'. Players would only see the first {longest}.");
            return written;
        }
    }

    /// <summary>Makes sure that no two rows have the same id: players would never get the second one.</summary>
    public static void CheckIds(IEnumerable<string> ids)
    {
        if (ids.CountBy(id => id).FirstOrDefault(id => id.Value > 1) is { Key: { } twice })
            throw new JsonException($"The id '{twice}' comes twice.");
    }
}
