namespace Skirmora.Rooms;

/// <summary>Who has used how much lately. Reconnecting doesn't renew it.</summary>
sealed class Usages<TKey, TUsage>(Func<TKey, TUsage> make) where TKey : notnull where TUsage : Usage
{
    readonly Dictionary<TKey, TUsage> all = [];

    public TUsage Of(TKey who)
    {
        if (!all.TryGetValue(who, out var usage))
            all.Add(who, usage = make(who));
        return usage;
    }

    public TUsage? Find(TKey who) => all.GetValueOrDefault(who);

    /// <summary>Forgets everybody who has long been gone. Whoever is connected uses something every second.</summary>
    public void ForgetOld(double now)
    {
        foreach (var (who, usage) in all)
        {
            if (now - usage.Last > Timing.Resume)
                all.Remove(who);
        }
    }
}
