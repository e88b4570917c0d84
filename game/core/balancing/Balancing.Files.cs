using System.Collections;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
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

    /// <summary>Stands for all values that battles depend on: only players meet who have the same.</summary>
    public string Checksum { get; private set; } = "";

    void ReadSceneValues()
    {
        if (Content.ReadJson(SceneValues) is not JsonObject values)
            return;
        var record = new Balancing();
        if (record.TryRead(values, out var reason))
            Take(record, values);
        else
            Log.Error($"'{SceneValues}' doesn't fit the tuning record: {reason}");
    }

    /// <summary>
    /// Applies what the tuning file's field "data" holds: an object whose double quotes are written as single ones. False if it can't be used.
    /// </summary>
    bool ParseJSON(string data)
    {
        var record = new Balancing();
        record.Copy(this, Fields.Values.Where(field => field.IsDefined(typeof(AuthoredAttribute))));
        var text = data.Replace("\"", "").Replace('\'', '"');
        if (Json.Parse(text, out var reason) is JsonObject values && record.TryRead(values, out reason))
        {
            Take(record, values);
            Log.Info("The tuning file is applied.");
            OnBalancingUpdated.Raise();
            return true;
        }
        Log.Warning($"The tuning file can't be used: {reason}");
        return false;
    }

    void Take(Balancing record, JsonObject values)
    {
        Copy(record, Fields.Values);
        var ofBattles = values.Where(value => Fields.TryGetValue(value.Key, out var field) && !field.IsDefined(typeof(MayDifferAttribute)));
        var text = string.Join(',', ofBattles.OrderBy(value => value.Key, StringComparer.Ordinal).Select(value => $"{value.Key}:{value.Value?.ToJsonString()}"));
        Checksum = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..8];
    }

    void Copy(Balancing other, IEnumerable<FieldInfo> fields)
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
