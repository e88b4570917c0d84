using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.SwarmLogic;

// The record as named values in JSON. A file is taken whole or not at all.
public sealed partial class Balancing
{
    const string SceneValues = "data/balancing.json";

    static readonly Dictionary<string, FieldInfo> Fields = typeof(Balancing)
        .GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .ToDictionary(field => field.Name);

    void ReadSceneValues()
    {
        if (Content.ReadJson(SceneValues) is not JsonObject values)
            return;
        var record = new Balancing();
        if (record.TryRead(values, out var reason))
            Take(record, Fields.Values);
        else
            Log.Error($"'{SceneValues}' doesn't fit the tuning record: {reason}");
    }

    /// <summary>Applies what the tuning file's field "data" holds: an object whose double quotes are written as single ones.</summary>
    void ParseJSON(string data)
    {
        var record = new Balancing();
        record.Take(this, Fields.Values.Where(field => field.IsDefined(typeof(AuthoredAttribute))));
        var text = data.Replace("\"", "").Replace('\'', '"');
        if (Json.Parse(text, out var reason) is JsonObject values && record.TryRead(values, out reason))
        {
            Take(record, Fields.Values);
            Log.Info("The tuning file is applied.");
            OnBalancingUpdated.Raise();
        }
        else
        {
            Log.Warning($"The tuning file can't be used: {reason}");
            NoBalancingFound();
        }
    }

    void Take(Balancing other, IEnumerable<FieldInfo> fields)
    {
        foreach (var field in fields)
            field.SetValue(this, field.GetValue(other));
    }

    bool TryRead(JsonObject values, out string reason)
    {
        try
        {
            foreach (var (name, written) in values)
            {
                if (!Fields.TryGetValue(name, out var field))
                    Log.Warning($"There is no tuning value '{name}'.");
                else if (!HasGap(written) && written.Deserialize(field.FieldType, TuningJson.Options) is { } value)
                    field.SetValue(this, value);
                else
                    throw new JsonException($"{name} is null, or has a null in a list.");
            }
            reason = Fault() ?? "";
        }
        catch (JsonException error)
        {
            reason = error.Message;
        }
        return reason == "";
    }

    // The deserializer sees to it that no member is null, but not to the elements of lists.
    static bool HasGap(JsonNode? written) => written switch
    {
        JsonArray elements => elements.Any(element => element == null || HasGap(element)),
        JsonObject members => members.Any(member => HasGap(member.Value)),
        _ => false,
    };

    /// <summary>What would break a battle or a price.</summary>
    string? Fault()
    {
        if (GoldToRubiesFactor <= 0)
            return $"{nameof(GoldToRubiesFactor)} is {GoldToRubiesFactor}.";
        foreach (var field in Fields.Values)
            if (field.GetCustomAttribute<AtLeastAttribute>()?.Entries is { } least && ((ICollection)field.GetValue(this)!).Count < least)
                return $"{field.Name} has fewer than {least} entries.";
        return null;
    }
}
