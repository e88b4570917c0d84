namespace Skirmora.Engine;

/// <summary>The layers by name, and which of them touch each other.</summary>
public static class Layers
{
    internal const int Most = 32;

    static readonly List<string> Names = ["Default"];
    static readonly uint[] Partners = new uint[Most];

    /// <summary>The number of a layer; a new name gets the next one.</summary>
    public static int Number(string name)
    {
        var number = Names.IndexOf(name);
        if (number >= 0)
            return number;
        if (Names.Count == Most)
            throw new InvalidOperationException($"There are {Most} layers already, so '{name}' can't be one.");
        Names.Add(name);
        return Names.Count - 1;
    }

    /// <summary>A mask that holds the named layers.</summary>
    public static uint Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0u;
        foreach (var name in names)
            mask |= 1u << Number(name);
        return mask;
    }

    /// <summary>From now on, volumes on these two layers report their contacts.</summary>
    public static void Meet(string one, string other)
    {
        Partners[Number(one)] |= Mask(other);
        Partners[Number(other)] |= Mask(one);
        Volumes.Renew();
    }

    /// <summary>The layers that a layer touches.</summary>
    public static uint PartnersOf(int layer) => Partners[layer];
}
