using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>Reads and writes JSON. Members may be missing, and numbers may be written as text.</summary>
public static class Json
{
    static readonly JsonDocumentOptions Reading = new()
    {
        AllowDuplicateProperties = false,
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
    };

    static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    static readonly JsonSerializerOptions Writing = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Parses a JSON text. If it is invalid, returns null and sets <paramref name="reason"/>.</summary>
    public static JsonNode? Parse(string text, out string reason)
    {
        reason = "";
        try
        {
            var node = JsonNode.Parse(text, documentOptions: Reading);
            // An unpaired surrogate gets past the parser but would throw later, when it is read. Writing the value throws now.
            if (text.Contains(@"\ud", StringComparison.OrdinalIgnoreCase))
                node?.ToJsonString();
            if (node is null)
                reason = "The text is only null.";
            return node;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            reason = error.Message;
            return null;
        }
    }

    /// <summary>The JSON text of a value, its members in the order in which they were added.</summary>
    public static string Write(JsonNode node) => node.ToJsonString(Writing);

    /// <summary>How many bytes the JSON text of a value takes up when it is saved or sent.</summary>
    public static int CountBytes(JsonNode node) => Encoding.UTF8.GetByteCount(Write(node));

    /// <summary>What a record holds for a date: the seconds since 1970.</summary>
    public static long Seconds(DateTime date) => (date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    extension(JsonNode? node)
    {
        /// <summary>The member as text; numbers and booleans are returned as they are written.</summary>
        public string Text(string key, string missing = "") => node.Member(key).AsText(missing);

        /// <summary>The member as an integer; a fraction is cut off.</summary>
        public int Int(string key, int missing = 0) => node.Member(key).AsInt(missing);

        /// <summary>The member as a 64-bit integer; a fraction is cut off.</summary>
        public long Long(string key, long missing = 0) => node.Member(key).AsLong(missing);

        /// <summary>The member as a number.</summary>
        public float Float(string key, float missing = 0) => node.Member(key).AsFloat(missing);

        /// <summary>The member as a boolean; a number is true unless it is 0.</summary>
        public bool Bool(string key, bool missing = false) => node.Member(key).AsBool(missing);

        /// <summary>The member as a date, which is 1970 if there is none, and 2106 at the latest.</summary>
        public DateTime Date(string key) => DateTime.UnixEpoch.AddSeconds(Math.Clamp(node.Long(key), 0, uint.MaxValue));

        /// <summary>The member if it is an object.</summary>
        public JsonObject? Object(string key) => node.Member(key) as JsonObject;

        /// <summary>The member if it is a list.</summary>
        public JsonArray? List(string key) => node.Member(key) as JsonArray;

        /// <summary>The value itself as text, for the elements of a list.</summary>
        public string AsText(string missing = "") => node is JsonValue ? node.ToString() : missing;

        /// <summary>The value itself as an integer; a fraction is cut off.</summary>
        public int AsInt(int missing = 0) => (int)Math.Clamp(node.AsLong(missing), int.MinValue, int.MaxValue);

        /// <summary>The value itself as a 64-bit integer; a fraction is cut off.</summary>
        public long AsLong(long missing = 0) =>
            long.TryParse(node.AsText(), Invariant, out var whole) ? whole
            : double.TryParse(node.AsText(), NumberStyles.Float, Invariant, out var number) && double.IsFinite(number) ? (long)number
            : missing;

        /// <summary>The value itself as a number.</summary>
        public float AsFloat(float missing = 0) =>
            float.TryParse(node.AsText(), NumberStyles.Float, Invariant, out var number) && float.IsFinite(number) ? number : missing;

        /// <summary>The value itself as a boolean.</summary>
        public bool AsBool(bool missing = false) =>
            bool.TryParse(node.AsText(), out var isOn) ? isOn : node.AsFloat(missing ? 1 : 0) != 0;

        JsonNode? Member(string key) => (node as JsonObject)?[key];
    }
}
