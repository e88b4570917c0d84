namespace Skirmora.Engine;

/// <summary>Exceptions that were caught where they happened, so that everything else keeps running. Each is logged once.</summary>
public static class Faults
{
    /// <summary>At most this many faults are logged, so that an attacker can't fill the memory by causing errors.</summary>
    const int Most = 200;

    static readonly HashSet<string> Known = [];

    static Faults() => App.OnRestart(Known.Clear);

    /// <param name="place">Says in the log where the exception was caught.</param>
    public static void Report(string place, Exception fault)
    {
        lock (Known)
        {
            if (Known.Count >= Most || !Known.Add($"{place} {fault.GetType()}"))
                return;
        }
        Log.Error($"{place}: {fault}");
    }
}
