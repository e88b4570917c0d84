namespace Skirmora.Rooms;

/// <summary>Updates a property table with changes received over the network.</summary>
static class PropertyTable
{
    public static bool HasSpaceFor(this Dictionary<string, Value> table, KeyValuePair<string, Value>[] changes) =>
        table.Count + changes.Count(change => !table.ContainsKey(change.Key)) <= Limits.Properties;

    /// <summary>Sets the given keys, all or none; an absent value removes its key.</summary>
    public static void Change(this Dictionary<string, Value> table, KeyValuePair<string, Value>[] changes)
    {
        if (!table.HasSpaceFor(changes))
            throw new OffenceException(DisconnectCause.LimitExceeded, "A table has too many properties.");
        foreach (var (key, value) in changes)
        {
            if (value.Kind == ValueKind.None)
                table.Remove(key);
            else
                table[key] = value;
        }
    }
}
