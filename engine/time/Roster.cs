namespace Skirmora.Engine;

/// <summary>The components that have one of the recurring hooks, in the order in which they were switched on.</summary>
sealed class Roster<T>(Phases phase, Action<T> hook) where T : class
{
    readonly List<T> items = [];

    public void Enrol(Component component)
    {
        if (component is not T item || component.Enrolled.HasFlag(phase))
            return;
        component.Enrolled |= phase;
        items.Add(item);
    }

    /// <summary>
    /// Calls the hook of every component that is on. Components that are added meanwhile wait until the next call; those that are off are dropped.
    /// </summary>
    public void Run()
    {
        Life.StartNew();
        var count = items.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var item = items[i];
            var component = (Component)(object)item;
            if (!component.IsOn)
            {
                component.Enrolled &= ~phase;
                continue;
            }
            items[kept++] = item;
            if (!component.IsStarted)
                continue;
            try
            {
                hook(item);
            }
            catch (Exception error)
            {
                Loop.Report(component, error);
            }
        }
        items.RemoveRange(kept, count - kept);
    }

    public void Clear() => items.Clear();
}
