using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Skirmora.SwarmLogic;

/// <summary>
/// The forms of tuning values in JSON: enumerations by name, a curve as [[time, value], ...], a vector as [x, y], a colour as "#RRGGBB".
/// </summary>
static class TuningJson
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        PropertyNameCaseInsensitive = true,
        RespectNullableAnnotations = true,
        Converters =
        {
            new JsonStringEnumConverter(),
            new Form<Curve, float[][]>(ToCurve, curve => [.. curve.Keys.Select(key => (float[])[key.Time, key.Value])]),
            new Form<Vector2, float[]>(ToVector, vector => [vector.X, vector.Y]),
            new Form<Color, string>(ToColor, color => $"#{color.R:X2}{color.G:X2}{color.B:X2}"),
        },
    };

    static Curve ToCurve(float[][] keys) =>
        keys.Length > 0 && keys.All(key => key.Length == 2)
            ? new(keys.Select(key => (key[0], key[1])))
            : throw new JsonException("A curve is a list of [time, value].");

    static Vector2 ToVector(float[] numbers) => numbers is [var x, var y] ? new(x, y) : throw new JsonException("A vector is [x, y].");

    static Color ToColor(string text) =>
        text is ['#', .. { Length: 6 } digits] && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb)
            ? Color.Of(rgb)
            : throw new JsonException($"'{text}' is no colour like #FF8000.");

    /// <summary>Reads and writes a type as another one that JSON knows.</summary>
    sealed class Form<T, TWritten>(Func<TWritten, T> read, Func<T, TWritten> write) : JsonConverter<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            read(JsonSerializer.Deserialize<TWritten>(ref reader, options) ?? throw new JsonException("A value is null."));

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, write(value), options);
    }
}
