namespace Skirmora.Rooms;

/// <summary>
/// Named texts, numbers and flags of a room or a player, the same on every peer. A change shows here at once, and on the other peers a moment later.
/// </summary>
public sealed class Properties
{
    readonly Dictionary<string, Value> values = [];
    // How many of this player's changes to each key are still on their way. Until the last one comes back, changes by others are ignored, because
    // they are older.
    readonly Dictionary<string, int> pending = [];

    internal Properties()
    {
    }

    /// <summary>Whether this player may change these properties.</summary>
    internal Func<bool> IsWritable { get; init; } = () => false;

    /// <summary>Sends changes, and returns whether there is a room to receive them.</summary>
    internal Func<KeyValuePair<string, Value>[], bool> Publish { get; init; } = _ => false;

    /// <summary>The value of a key has changed, or was removed.</summary>
    public event Action<string>? Changed;

    /// <summary>The keys and their values.</summary>
    public IReadOnlyDictionary<string, Value> All => values;

    /// <summary>The value of a key, absent if it has none. Writing an absent value removes the key.</summary>
    public Value this[string key]
    {
        get => values.GetValueOrDefault(key);
        set => Set(new KeyValuePair<string, Value>(key, value));
    }

    /// <summary>The value of a key, or <paramref name="otherwise"/> if it is absent or of another type.</summary>
    public T Get<T>(string key, T otherwise) => this[key].Or(otherwise);

    /// <summary>Whether a change by this player is still on its way. Afterwards the key has the value that everybody sees.</summary>
    public bool IsUnderway(string key) => pending.ContainsKey(key);

    /// <summary>Changes several keys in one message. Only works on this player's own properties or, as master, on the room's.</summary>
    public void Set(params KeyValuePair<string, Value>[] changes)
    {
        if (!IsWritable())
            return;
        var comesBack = Publish(changes);
        foreach (var (key, value) in changes)
        {
            if (comesBack)
                pending[key] = pending.GetValueOrDefault(key) + 1;
            Put(key, value);
        }
    }

    internal void Receive(KeyValuePair<string, Value>[] changes, bool areOwn)
    {
        foreach (var (key, value) in changes)
        {
            var underway = pending.GetValueOrDefault(key) - (areOwn ? 1 : 0);
            if (underway > 0)
            {
                pending[key] = underway;
                continue;
            }
            pending.Remove(key);
            Put(key, value);
        }
    }

    void Put(string key, Value value)
    {
        if (values.GetValueOrDefault(key) == value)
            return;
        if (value.Kind == ValueKind.None)
            values.Remove(key);
        else
            values[key] = value;
        Changed?.Invoke(key);
    }

    /// <summary>Replaces all keys with those that the server sends.</summary>
    internal void Reset(KeyValuePair<string, Value>[] changes)
    {
        Settle();
        values.Clear();
        foreach (var (key, value) in changes)
            values[key] = value;
    }

    /// <summary>Stops waiting for the server to send back this player's pending changes, because it no longer will.</summary>
    internal void Settle() => pending.Clear();
}
