namespace Skirmora.Engine;

/// <summary>A value that changes with time: linear between its keys, constant before the first and after the last.</summary>
public sealed class Curve
{
    readonly (float Time, float Value)[] keys;

    /// <summary>A curve through these keys, in the order of their times.</summary>
    public Curve(params IEnumerable<(float Time, float Value)> keys) => this.keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<(float Time, float Value)> Keys => keys;

    /// <summary>The time of the last key; 0 if there are no keys.</summary>
    public float End => keys.Length > 0 ? keys[^1].Time : 0;

    /// <summary>The value at a time; 0 if there are no keys.</summary>
    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Value;
        if (next == keys.Length)
            return keys[^1].Value;
        var (from, to) = (keys[next - 1], keys[next]);
        return from.Value + (to.Value - from.Value) * (time - from.Time) / (to.Time - from.Time);
    }
}
