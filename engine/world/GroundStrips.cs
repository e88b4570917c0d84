namespace Skirmora.Engine;

/// <summary>The ground cut into strips along one axis. Each has a bit for every volume that reaches into it.</summary>
/// <remarks>The strips wrap around, so the world can be any size.</remarks>
sealed class GroundStrips
{
    const int Strips = 64;
    const float Width = 8;

    // Each word holds the bits of 64 volumes in one strip. The words of the same volumes are adjacent.
    ulong[] bits = [];
    readonly List<(int First, int Count)> places = [];

    /// <summary>The strips between two edges.</summary>
    public static (int First, int Count) Between(float low, float high)
    {
        var first = MathF.Floor(low / Width);
        return ((int)first, (int)Math.Min(MathF.Floor(high / Width) - first + 1, Strips));
    }

    /// <summary>Records which strips a volume reaches into, replacing what was recorded before.</summary>
    public void Place(int volume, (int First, int Count) place)
    {
        if (volume == places.Count)
            places.Add(default);
        if (volume / 64 * Strips == bits.Length)
            Array.Resize(ref bits, bits.Length + Strips);
        if (places[volume] == place)
            return;
        Flip(volume, places[volume]);
        Flip(volume, place);
        places[volume] = place;
    }

    void Flip(int volume, (int First, int Count) place)
    {
        for (var i = 0; i < place.Count; i++)
            bits[Index(volume / 64, place.First + i)] ^= 1ul << volume;
    }

    /// <summary>Which of the 64 volumes of a word reach into any of these strips.</summary>
    public ulong Find(int word, (int First, int Count) place)
    {
        var found = 0ul;
        for (var i = 0; i < place.Count; i++)
            found |= bits[Index(word, place.First + i)];
        return found;
    }

    static int Index(int word, int strip) => word * Strips + (strip & (Strips - 1));
}
