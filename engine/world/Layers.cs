namespace Skirmora.Engine;

/// <summary>The layers by name, and which of them touch each other.</summary>
public static class Layers
{
    internal const int Most = 32;

    static readonly List<string> Names = ["Default"];
    static readonly uint[] Partners = new uint[Most];

    /// <summary>Adds a layer, unless there is already one with this name, and returns its number.</summary>
    public static int Add(string name)
    {
        var number = Names.IndexOf(name);
        if (number >= 0)
            return number;
        if (Names.Count == Most)
            throw new InvalidOperationException($"There are {Most} layers already, so '{name}' can't be one.");
        Names.Add(name);
        return Names.Count - 1;
    }

    /// <summary>The number of a layer that has been added.</summary>
    public static int Number(string name) =>
        Names.IndexOf(name) is >= 0 and var number ? number : throw new ArgumentException($"There is no layer '{name}'.");

    /// <summary>A mask of these layers.</summary>
    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        var mask = 0u;
        foreach (var layer in layers)
            mask |= 1u << layer;
        return mask;
    }

    /// <summary>From now on, contacts between a volume on one of these layers and one on the other are reported.</summary>
    public static void Meet(int one, int other)
    {
        Partners[one] |= Mask(other);
        Partners[other] |= Mask(one);
        Volumes.Renew();
    }

    /// <summary>A mask of all layers whose contacts with this one are reported.</summary>
    public static uint PartnersOf(int layer) => Partners[layer];
}
