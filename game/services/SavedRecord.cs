using System.Buffers;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>How the game's controllers keep their records in the settings: as one text, or each number under its own key.</summary>
static class SavedRecord
{
    static readonly ArrayBufferWriter<byte> Written = new();
    static readonly Utf8JsonWriter Writer = new(Written);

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

    /// <summary>Hands over a given record, or without one what this machine remembers under the key.</summary>
    public static bool Load(JsonObject? given, string key, Action<JsonObject> take)
    {
        if (given == null)
            return Load(key, take);
        take(given);
        return true;
    }

    /// <summary>Keeps the record under a key, and returns it.</summary>
    public static JsonObject Save(string key, JsonObject record)
    {
        Settings.SetText(key, Json.Write(record));
        return record;
    }

    /// <summary>Keeps under a key the record whose members are written there. That leaves no garbage but its text.</summary>
    public static void Write(string key, Action<Utf8JsonWriter> write)
    {
        Written.ResetWrittenCount();
        Writer.Reset();
        Writer.WriteStartObject();
        write(Writer);
        Writer.WriteEndObject();
        Writer.Flush();
        Settings.SetText(key, Encoding.UTF8.GetString(Written.WrittenSpan));
    }

    /// <summary>Also returns the record, so that one that is stored in battles needs no second way to build it.</summary>
    public static JsonObject WriteAndReturn(string key, Action<Utf8JsonWriter> write)
    {
        Write(key, write);
        return JsonNode.Parse(Written.WrittenSpan)!.AsObject();
    }

    /// <summary>The number that a record has under a key, or without a record the one that this machine remembers.</summary>
    public static int LoadNumber(JsonObject? record, string key, int missing = 0) =>
        record?.Int(key, missing) ?? Settings.Int(key, missing);

    /// <summary>Keeps each number under its own key, and adds it to the record if there is one.</summary>
    public static void SaveNumbers(JsonObject? record, params ReadOnlySpan<(string Key, int Value)> numbers)
    {
        foreach (var (key, value) in numbers)
        {
            Settings.SetInt(key, value);
            record?[key] = value;
        }
    }
}
