using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.SwarmLogic;

/// <summary>
/// Reads tuning values from JSON: enumerations by name, a curve as [[time, value], ...], a vector as [x, y], a colour as "#RRGGBB". The standard
/// serializer would compile hundreds of methods for this at each start, which takes a fifth of the time until the first frame.
/// </summary>
static class TuningJson
{
    /// <exception cref="FormatException">The value isn't of this type, or contains a null.</exception>
    /// <exception cref="ArgumentException">An enumeration has no such name.</exception>
    /// <exception cref="InvalidOperationException">A value is of the wrong kind, such as a text instead of a number.</exception>
    public static object Read(JsonNode? written, Type type) => written switch
    {
        JsonValue value => ReadValue(value.GetValue<JsonElement>(), type),
        JsonArray entries when type == typeof(Curve) => ToCurve((float[][])ReadList(entries, typeof(float[][]))),
        JsonArray entries when type == typeof(Vector2) => ToVector((float[])ReadList(entries, typeof(float[]))),
        JsonArray entries when type.IsAssignableTo(typeof(IList)) => ReadList(entries, type),
        JsonObject members when type.GetConstructor([]) is { } maker => ReadMembers(members, maker.Invoke(null)),
        _ => throw new FormatException($"{written?.ToJsonString() ?? "null"} is no {type.Name}."),
    };

    static object ReadValue(JsonElement value, Type type) => Type.GetTypeCode(type) switch
    {
        // A number without end, such as 1e39, can't be saved.
        _ when value.ValueKind == JsonValueKind.Number && !float.IsFinite(value.GetSingle()) => throw new FormatException($"{value} is too large."),
        _ when type.IsEnum => Enum.Parse(type, value.GetString()!, ignoreCase: true),
        TypeCode.Boolean => value.GetBoolean(),
        TypeCode.Byte => value.GetByte(),
        TypeCode.UInt16 => value.GetUInt16(),
        TypeCode.Int32 => value.GetInt32(),
        TypeCode.UInt32 => value.GetUInt32(),
        TypeCode.Single => value.GetSingle(),
        TypeCode.String => value.GetString()!,
        _ when type == typeof(Color) => ToColor(value.GetString()!),
        _ => throw new FormatException($"{value} is no {type.Name}."),
    };

    static object ReadList(JsonArray entries, Type type)
    {
        var kind = type.GetElementType() ?? type.GenericTypeArguments[0];
        var list = Array.CreateInstance(kind, entries.Count);
        for (var i = 0; i < entries.Count; i++)
            list.SetValue(Read(entries[i], kind), i);
        return type.IsArray ? list : Activator.CreateInstance(type, new object[] { list })!;
    }

    static object ReadMembers(JsonObject members, object made)
    {
        foreach (var (name, member) in members)
            if (made.GetType().GetProperty(name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase) is { CanWrite: true } property)
                property.SetValue(made, Read(member, property.PropertyType));
        return made;
    }

    static Curve ToCurve(float[][] keys) =>
        keys.Length > 0 && keys.All(key => key.Length == 2)
            ? new(keys.Select(key => (key[0], key[1])))
            : throw new FormatException("A curve is a list of [time, value].");

    static Vector2 ToVector(float[] numbers) => numbers is [var x, var y] ? new(x, y) : throw new FormatException("A vector is [x, y].");

    static Color ToColor(string text) =>
        text is ['#', .. { Length: 6 } digits] && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb)
            ? Color.Of(rgb)
            : throw new FormatException($"'{text}' is no colour like #FF8000.");
}
