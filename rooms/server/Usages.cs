namespace Skirmora.Rooms;

/// <summary>Who has used how much lately. Reconnecting doesn't renew it.</summary>
sealed class Usages<TKey, TUsage>(Func<TKey, TUsage> make) where TKey : notnull where TUsage : Usage
{
    readonly Dictionary<TKey, TUsage> all = [];
    int space = 100;

    public TUsage Of(TKey who, double now)
    {
        if (all.TryGetValue(who, out var usage))
            return usage;
        if (all.Count >= space)
            MakeSpace(now);
        all.Add(who, usage = make(who));
        usage.Add(0, now);
        return usage;
    }

    /// <summary>Forgets everybody who has long been gone. Whoever is connected uses something every second.</summary>
    void MakeSpace(double now)
    {
        foreach (var (who, usage) in all)
        {
            if (now - usage.Last > Timing.Resume)
                all.Remove(who);
        }
        space = Math.Max(space, 2 * all.Count);
    }
}
