using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The records that the game's controllers keep as texts in the settings.</summary>
static class SavedRecord
{
    /// <summary>
    /// Hands over the record under a key. False when there is none or it can't be used; then it is kept aside,
    /// so that the next save doesn't replace it.
    /// </summary>
    public static bool Load(string key, Action<JsonObject> take)
    {
        var text = Settings.Text(key);
        if (text == "")
            return false;
        try
        {
            take(Json.Parse(text, out var reason) as JsonObject ?? throw new JsonException(reason));
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"The saved record '{key}' can't be used and is kept aside: {error.Message}");
            Settings.SetText($"{key}.unreadable", text);
            Settings.Delete(key);
            return false;
        }
    }

    public static void Save(string key, JsonObject record) => Settings.SetText(key, Json.Write(record));
}
