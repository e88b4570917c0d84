namespace Skirmora.Rooms;

/// <summary>Who may make a remote call, and what it does.</summary>
/// <param name="Name">The call's name.</param>
/// <param name="From">Whose calls are taken.</param>
/// <param name="Run">Runs the call if its values have the right types.</param>
sealed record Receiver(string Name, From From, Receiver.Handler Run)
{
    public delegate bool Handler(Arguments arguments);

    /// <summary>Names travel as 32 bits, the same on every machine.</summary>
    public static int Key(string name)
    {
        var key = 2166136261u;
        foreach (var letter in name)
            key = unchecked((key ^ letter) * 16777619);
        return (int)key;
    }
}

/// <summary>The values of a remote call, taken one after the other by type. A receiver may take the sender before them.</summary>
ref struct Arguments(RoomPlayer sender, ReadOnlySpan<Value> values)
{
    readonly ReadOnlySpan<Value> values = values;
    int next;
    bool isWrong;

    public T Next<T>()
    {
        if (next == 0 && sender is T player)
            return player;
        if (next < values.Length && values[next].TryGet(out T value))
        {
            next++;
            return value;
        }
        isWrong = true;
        return default!;
    }

    /// <summary>Whether all values were taken and all had the right type.</summary>
    public readonly bool Fit => !isWrong && next == values.Length;
}
