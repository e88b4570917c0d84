namespace Skirmora.Engine;

/// <summary>Sorts visuals so that nearer ones cover those farther away. Visuals at equal depth keep their order, so nothing flickers.</summary>
sealed class DepthOrder
{
    /// <summary>How finely depth is measured. The steps have to fit into 16 bits, which limits how deep a view can be.</summary>
    const float StepsPerUnit = 64;

    readonly List<Visual> items = [];
    uint[] keys = new uint[256], spareKeys = new uint[256];
    int[] places = new int[256], sparePlaces = new int[256];
    Visual[] sorted = new Visual[256];
    bool isSorted;

    public void Clear()
    {
        items.Clear();
        isSorted = false;
    }

    /// <param name="depth">Its distance from the middle of the view, measured up the map.</param>
    public void Add(Visual visual, float depth)
    {
        if (items.Count == keys.Length)
            Grow();
        var nearness = (uint)Math.Clamp((int)(32768 - depth * StepsPerUnit), 0, 65535);
        var order = (uint)(Math.Clamp((int)visual.Order, -16384, 16383) + 16384);
        keys[items.Count] = (visual.Lies && visual.Order <= 0 ? 0 : 1u << 31) | order << 16 | nearness;
        items.Add(visual);
    }

    void Grow()
    {
        var size = keys.Length * 2;
        Array.Resize(ref keys, size);
        Array.Resize(ref spareKeys, size);
        Array.Resize(ref places, size);
        Array.Resize(ref sparePlaces, size);
        Array.Resize(ref sorted, size);
    }

    /// <summary>The visuals that were added, the farthest first.</summary>
    public ReadOnlySpan<Visual> Sorted
    {
        get
        {
            if (!isSorted)
                Sort();
            return sorted.AsSpan(0, items.Count);
        }
    }

    void Sort()
    {
        Span<int> starts = stackalloc int[4 * 256];
        starts.Clear();
        foreach (var key in keys.AsSpan(0, items.Count))
            for (var digit = 0; digit < 4; digit++)
                starts[DigitOf(key, digit)]++;
        for (var i = 0; i < items.Count; i++)
            places[i] = i;
        for (var digit = 0; digit < 4; digit++)
            SortBy(digit, starts);

        // Writing to a span is faster than to the array, which would check the type of each visual.
        var to = sorted.AsSpan();
        for (var i = 0; i < items.Count; i++)
            to[i] = items[places[i]];
        to[items.Count..].Clear();
        isSorted = true;
    }

    /// <summary>The value of one of a key's four bytes, as an index into the counts of all four.</summary>
    static int DigitOf(uint key, int digit) => digit * 256 + (int)(key >> digit * 8 & 255);

    /// <summary>
    /// One pass of the radix sort. At first, <paramref name="starts"/> holds how often each value of the digit occurs. Equal ones keep their order.
    /// </summary>
    void SortBy(int digit, Span<int> starts)
    {
        var count = items.Count;
        if (count == 0 || starts[DigitOf(keys[0], digit)] == count)
            return;
        var start = 0;
        foreach (ref var value in starts.Slice(digit * 256, 256))
            (value, start) = (start, start + value);
        var (fromKeys, fromPlaces, toKeys, toPlaces) = (keys, places, spareKeys, sparePlaces);
        for (var i = 0; i < count; i++)
        {
            var key = fromKeys[i];
            var to = starts[DigitOf(key, digit)]++;
            toKeys[to] = key;
            toPlaces[to] = fromPlaces[i];
        }
        (keys, places, spareKeys, sparePlaces) = (toKeys, toPlaces, fromKeys, fromPlaces);
    }
}
