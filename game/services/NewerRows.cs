using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// The rows of a saved list that only a newer version of the game knows, such as its new cards. They are saved again as they are: on one of the player's
/// machines, the game may be older, and the newer one continues with what the older one has saved.
/// </summary>
sealed class NewerRows
{
    readonly List<JsonNode> rows = [];

    /// <param name="isKnown">Whether this version knows the id.</param>
    public void Load(JsonArray? saved, Func<int, bool> isKnown)
    {
        rows.Clear();
        foreach (var row in saved ?? [])
            if (row is JsonObject && !isKnown(row.Int("ID", row.Int("Id"))))
                rows.Add(row.DeepClone());
    }

    /// <summary>Adds them to the list that is being saved, and returns it.</summary>
    public JsonArray AddTo(JsonArray saved)
    {
        foreach (var row in rows)
            saved.Add(row.DeepClone());
        return saved;
    }

    /// <summary>Does the same where the list is written without nodes.</summary>
    public void Write(Utf8JsonWriter list)
    {
        foreach (var row in rows)
            row.WriteTo(list);
    }
}
