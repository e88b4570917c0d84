namespace Skirmora.Rooms;

/// <summary>The arguments of a remote call, read in order by type. If the handler's first parameter is a RoomPlayer, it gets the sender.</summary>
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
