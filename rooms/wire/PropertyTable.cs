namespace Skirmora.Rooms;

/// <summary>What a table of properties does with changes from outside.</summary>
static class PropertyTable
{
    /// <summary>Sets the given keys; an absent value removes its key.</summary>
    public static void Change(this Dictionary<string, Value> table, ReadOnlySpan<KeyValuePair<string, Value>> changes)
    {
        foreach (var (key, value) in changes)
        {
            if (value.Kind == ValueKind.None)
                table.Remove(key);
            else
                table[key] = value;
        }
        if (table.Count > Limits.Properties)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"A table of {table.Count} properties.");
    }
}
