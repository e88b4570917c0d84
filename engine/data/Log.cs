namespace Skirmora.Engine;

/// <summary>A record of what happens in the program, written to the console and kept for tests and the developer panel. Any thread may write.</summary>
public static class Log
{
    const int Kept = 500;

    static readonly Queue<LogLine> Lines = new(Kept);

    /// <summary>The lowest level that is written.</summary>
    public static LogLevel Level { get; set; } = LogLevel.Info;

    /// <summary>Raised for each written line, on the thread that wrote it.</summary>
    public static event Action<LogLine>? Written;

    /// <summary>The last lines, oldest first.</summary>
    public static LogLine[] Recent
    {
        get
        {
            lock (Lines)
                return [.. Lines];
        }
    }

    internal static void Reset()
    {
        lock (Lines)
            Lines.Clear();
    }

    /// <summary>Writes something that helps with debugging; costs next to nothing while that level is off.</summary>
    public static void Debug(ref LogText text)
    {
        if (Level <= LogLevel.Debug)
            Write(LogLevel.Debug, text.Finish());
    }

    /// <summary>Writes something that helps with debugging.</summary>
    public static void Debug(string text) => Write(LogLevel.Debug, text);

    /// <summary>Writes something that happens in the normal course of things.</summary>
    public static void Info(string text) => Write(LogLevel.Info, text);

    /// <summary>Writes something that went wrong and was dealt with.</summary>
    public static void Warning(string text) => Write(LogLevel.Warning, text);

    /// <summary>Writes something that went wrong and that the player will notice.</summary>
    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (level < Level)
            return;
        var line = new LogLine(DateTime.UtcNow, level, text);
        lock (Lines)
        {
            if (Lines.Count == Kept)
                Lines.Dequeue();
            Lines.Enqueue(line);
        }
        Print(line);
        Written?.Invoke(line);
    }

    static void Print(LogLine line)
    {
        try
        {
            (line.Level >= LogLevel.Warning ? Console.Error : Console.Out).WriteLine(line);
        }
        catch (IOException)
        {
            // The desktop may have redirected the output to a file on a full disk. The game must keep running.
        }
    }
}
