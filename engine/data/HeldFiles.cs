using System.Diagnostics;

namespace Skirmora.Engine;

/// <summary>
/// Waits for files that another program holds, usually for a few milliseconds, such as a virus scanner or a backup. On Windows, nobody else can replace
/// such a file, and often not even read it.
/// </summary>
public static class HeldFiles
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5), Pause = TimeSpan.FromMilliseconds(25);

    /// <summary>Does something with a file or folder. While another program holds what it needs, it starts over, for half a second at most.</summary>
    public static void Use(string path, Action<string> use)
    {
        for (var start = Stopwatch.GetTimestamp(); ; Thread.Sleep(Pause))
            try
            {
                use(path);
                return;
            }
            catch (Exception error) when (IsHeld(error) && Stopwatch.GetElapsedTime(start) < Patience)
            {
            }
    }

    /// <summary>The same, for something that has a result.</summary>
    public static T Use<T>(string path, Func<string, T> use)
    {
        T? result = default;
        Use(path, path => { result = use(path); });
        return result!;
    }

    static bool IsHeld(Exception error)
    {
        // The last three are about a replacement that got stuck halfway.
        const int denied = 5, inUse = 32, locked = 33, mapped = 1224, notRemoved = 1175, notMoved = 1176, onlyRemoved = 1177;
        return OperatingSystem.IsWindows()
            && (error.HResult & 0xFFFF) is denied or inUse or locked or mapped or notRemoved or notMoved or onlyRemoved;
    }
}
