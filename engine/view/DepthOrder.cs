namespace Skirmora.Engine;

/// <summary>Sorts what is seen so that the nearer covers the farther. What stands equally deep keeps its order, so nothing flickers.</summary>
sealed class DepthOrder
{
    /// <summary>Depth is told apart in steps of this part of a unit, over as many units as 16 bits hold.</summary>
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

    /// <param name="depth">How far up the map it stands from the middle of the view.</param>
    public void Add(Visual visual, float depth)
    {
        if (items.Count == keys.Length)
            Grow();
        var nearness = (uint)Math.Clamp((int)(32768 - depth * StepsPerUnit), 0, 65535);
        var order = (uint)(visual.Order + 16384) & 0x7FFF;
        keys[items.Count] = (visual.Lies ? 0 : 1u << 31) | order << 16 | nearness;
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

    /// <summary>Those that were added, the farthest first.</summary>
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
        for (var i = 0; i < items.Count; i++)
            places[i] = i;
        for (var shift = 0; shift < 32; shift += 8)
            SortBy(shift);
        for (var i = 0; i < items.Count; i++)
            sorted[i] = items[places[i]];
        sorted.AsSpan(items.Count).Clear();
        isSorted = true;
    }

    /// <summary>Sorts by eight bits of the keys; what is equal there keeps its order.</summary>
    void SortBy(int shift)
    {
        Span<int> next = stackalloc int[257];
        next.Clear();
        var count = items.Count;
        for (var i = 0; i < count; i++)
            next[(int)(keys[i] >> shift & 255) + 1]++;
        if (next.Contains(count))
            return;
        for (var i = 1; i < 257; i++)
            next[i] += next[i - 1];
        for (var i = 0; i < count; i++)
        {
            var to = next[(int)(keys[i] >> shift & 255)]++;
            (spareKeys[to], sparePlaces[to]) = (keys[i], places[i]);
        }
        (keys, spareKeys) = (spareKeys, keys);
        (places, sparePlaces) = (sparePlaces, places);
    }
}
