namespace Skirmora.Engine;

/// <summary>The listeners of a signal. If one throws an exception, that is reported, and the others are still called.</summary>
public abstract class Listeners<T> : IHeard where T : Delegate
{
    // Null stands for a listener that was removed while the listeners were being called.
    readonly List<T?> listeners = [];
    int tellings;

    public bool IsHeard => listeners.Exists(static listener => listener != null);

    /// <summary>For listeners that aren't components. Components use <c>Component.Hear</c> instead.</summary>
    public void Add(T listener) => listeners.Add(listener);

    public void Remove(T listener) => Remove((Delegate)listener);

    /// <summary>Makes a listener out of a method that takes no values.</summary>
    internal abstract T Ignore(Action listener);

    void IHeard.Add(Delegate listener) => Add((T)listener);
    void IHeard.Remove(Delegate listener) => Remove(listener);

    void Remove(Delegate listener)
    {
        var place = listeners.Count - 1;
        while (place >= 0 && !listener.Equals(listeners[place]))
            place--;
        if (place < 0)
            return;
        if (tellings > 0)
            listeners[place] = null;
        else
            listeners.RemoveAt(place);
    }

    private protected void Tell<TNews>(TNews news, Action<T, TNews> tell)
    {
        tellings++;
        // Listeners that are added meanwhile aren't called until the next time.
        var count = listeners.Count;
        for (var i = 0; i < count; i++)
        {
            if (listeners[i] is not { } listener)
                continue;
            try
            {
                tell(listener, news);
            }
            catch (Exception error)
            {
                Report(listener, error);
            }
        }
        if (--tellings == 0)
            listeners.RemoveAll(static listener => listener == null);
    }

    static void Report(T listener, Exception error)
    {
        if (listener.Target is Component component)
            Loop.Report(component, error);
        else
            Faults.Report($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}", error);
    }
}
