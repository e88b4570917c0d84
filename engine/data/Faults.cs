namespace Skirmora.Engine;

/// <summary>Exceptions that were caught where they happened, so that everything else keeps running. Each is logged once.</summary>
public static class Faults
{
    /// <summary>The most faults that are logged, so that nobody can fill the memory by provoking them.</summary>
    const int Most = 200;

    static readonly HashSet<string> Known = [];

    static Faults() => App.OnRestart(Known.Clear);

    /// <param name="place">What has failed, for developers.</param>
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
