using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Stores the controllers' records in the settings, either as one text or with each number under its own key.</summary>
static class SavedRecord
{
    static readonly ArrayBufferWriter<byte> Written = new();
    static readonly Utf8JsonWriter Writer = new(Written, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });

    /// <summary>Passes the record stored under a key to a method. False if there is none. Throws an exception if it is invalid.</summary>
    public static bool Load(string key, Action<JsonObject> take)
    {
        if (!Settings.Has(key))
            return false;
        take(Json.Parse(Settings.Text(key), out var reason) as JsonObject ?? throw new JsonException($"'{key}' is no record. {reason}"));
        return true;
    }

    /// <summary>Passes the given record to a method or, if that is null, the record stored under the key.</summary>
    public static bool Load(JsonObject? given, string key, Action<JsonObject> take)
    {
        if (given == null)
            return Load(key, take);
        take(given);
        return true;
    }

    /// <summary>Stores the record under a key, and returns it.</summary>
    public static JsonObject Save(string key, JsonObject record)
    {
        Settings.SetText(key, Json.Write(record));
        return record;
    }

    /// <summary>Stores the record that a method writes. Apart from its text, this allocates nothing.</summary>
    public static void Write(string key, Action<Utf8JsonWriter> write) => Settings.SetText(key, Compose(write));

    /// <summary>Like <see cref="Write"/>, but also returns the record for the saved game.</summary>
    public static JsonObject WriteAndReturn(string key, Action<Utf8JsonWriter> write)
    {
        Write(key, write);
        return JsonNode.Parse(Written.WrittenSpan)!.AsObject();
    }

    /// <summary>The text of the record that a method writes.</summary>
    public static string Compose(Action<Utf8JsonWriter> write)
    {
        Written.ResetWrittenCount();
        Writer.Reset();
        Writer.WriteStartObject();
        write(Writer);
        Writer.WriteEndObject();
        Writer.Flush();
        return Encoding.UTF8.GetString(Written.WrittenSpan);
    }

    /// <summary>The number under this key in the record or, if that is null, in this machine's settings.</summary>
    public static int LoadNumber(JsonObject? record, string key, int missing = 0) =>
        record?.Int(key, missing) ?? Settings.Int(key, missing);

    /// <summary>Stores each number under its own key, and also adds it to the record, if any.</summary>
    public static void SaveNumbers(JsonObject? record, params ReadOnlySpan<(string Key, int Value)> numbers)
    {
        foreach (var (key, value) in numbers)
        {
            Settings.SetInt(key, value);
            record?[key] = value;
        }
    }
}
