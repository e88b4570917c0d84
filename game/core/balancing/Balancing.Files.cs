using System.Collections;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora.SwarmLogic;

// Reads the tuning values from JSON. A file is applied as a whole or not at all.
public sealed partial class Balancing
{
    const string SceneValues = "data/balancing.json";

    static readonly Dictionary<string, FieldInfo> Fields = typeof(Balancing)
        .GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .ToDictionary(field => field.Name);

    /// <summary>The values of the game's content, as they are written there.</summary>
    JsonObject ownValues = [];

    /// <summary>The checksum of all values that affect battles. Only players with the same checksum can meet.</summary>
    public string Checksum { get; private set; } = "";

    void ReadSceneValues()
    {
        if (Content.ReadJson(SceneValues) is not JsonObject values)
            return;
        ownValues = values;
        var record = new Balancing();
        if (record.TryRead(values, out var reason))
            Take(record, values);
        else
            Log.Error($"'{SceneValues}' doesn't fit the tuning record: {reason}");
    }

    /// <summary>Applies a tuning file's field "data", which is JSON with single instead of double quotes. Returns false if it is unusable.</summary>
    bool ParseJSON(string data)
    {
        var record = new Balancing();
        record.Copy(this, Fields.Values.Where(field => field.IsDefined(typeof(AuthoredAttribute))));
        if (Json.Parse(Unquote(data), out var reason) is JsonObject values && record.TryRead(Restore(values), out reason))
        {
            Take(record, values);
            Log.Info("The tuning file is applied.");
            OnBalancingUpdated.Raise();
            return true;
        }
        Log.Warning($"The tuning file can't be used: {reason}");
        return false;
    }

    static string Unquote(string data) => data.Replace("\"", "").Replace('\'', '"');

    /// <summary>Puts the game's own values back in place of those that no server can change.</summary>
    JsonObject Restore(JsonObject values)
    {
        foreach (var (name, field) in Fields)
        {
            if (!field.IsDefined(typeof(FixedAttribute)) || JsonNode.DeepEquals(values[name], ownValues[name]))
                continue;
            if (values.Remove(name))
                Log.Warning($"'{name}' comes with the game, and can't be changed.");
            if (ownValues[name] is { } own)
                values[name] = own.DeepClone();
        }
        return values;
    }

    void Take(Balancing record, JsonObject values)
    {
        Copy(record, Fields.Values);
        var ofBattles = values.Where(value => IsOfBattles(value.Key)).OrderBy(value => value.Key, StringComparer.Ordinal);
        var text = string.Join(',', ofBattles.Select(value => $"{value.Key}:{value.Value?.ToJsonString()}"));
        Checksum = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..8];
    }

    static bool IsOfBattles(string name) =>
        Fields.TryGetValue(name, out var field) && !field.IsDefined(typeof(MayDifferAttribute)) && !field.IsDefined(typeof(UnusedAttribute));

    void Copy(Balancing other, IEnumerable<FieldInfo> fields)
    {
        foreach (var field in fields)
            field.SetValue(this, field.GetValue(other));
    }

    bool TryRead(JsonObject values, out string reason)
    {
        reason = "";
        foreach (var (name, written) in values)
            try
            {
                if (!Fields.TryGetValue(name, out var field))
                {
                    Log.Warning($"There is no tuning value '{name}'.");
                    continue;
                }
                if (field.IsDefined(typeof(UnusedAttribute)))
                    Log.Warning($"'{name}' changes nothing.");
                field.SetValue(this, TuningJson.Read(written, field.FieldType));
            }
            catch (Exception error) when (error is FormatException or ArgumentException or InvalidOperationException)
            {
                reason = $"{name}: {error.Message}";
                return false;
            }
        reason = Fault() ?? "";
        return reason == "";
    }

    /// <summary>Returns a message about the first value that would break battles or prices; null if all values are fine.</summary>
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
