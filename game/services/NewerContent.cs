using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// What only a newer version of the game knows of a saved game, such as its new cards. The player may have that version on another machine, so an older
/// one saves all this again as it is. A version always writes everything that it knows, even what the player doesn't have, and each thing under its id. So
/// whatever it doesn't write is new. Lists belong to the version that wrote them last.
/// </summary>
static class NewerContent
{
    /// <summary>What a saved record holds in addition to this version's; null if that is nothing.</summary>
    public static JsonObject? Find(JsonObject saved, JsonObject own)
    {
        JsonObject? newer = null;
        foreach (var (name, value) in saved)
            if (!own.TryGetPropertyValue(name, out var known))
                (newer ??= [])[name] = value?.DeepClone();
            else if (value is JsonObject members && known is JsonObject knownMembers && Find(members, knownMembers) is { } part)
                (newer ??= [])[name] = part;
        return newer;
    }

    /// <summary>Adds to a record what it doesn't hold yet.</summary>
    public static void Add(JsonObject record, JsonObject newer)
    {
        foreach (var (name, value) in newer)
            if (!record.TryGetPropertyValue(name, out var known))
                record[name] = value?.DeepClone();
            else if (value is JsonObject members && known is JsonObject knownMembers)
                Add(knownMembers, members);
    }

    /// <summary>Called after an update: puts into a record what this version now knows. False if that is nothing.</summary>
    public static bool Learn(JsonObject record, JsonObject newer)
    {
        var isKnown = false;
        foreach (var (name, value) in newer)
            if (!record.TryGetPropertyValue(name, out var known))
                continue;
            else if (value is JsonObject members && known is JsonObject knownMembers)
                isKnown |= Learn(knownMembers, members);
            else
            {
                record[name] = value?.DeepClone();
                isKnown = true;
            }
        return isKnown;
    }
}
