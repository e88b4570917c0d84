namespace Skirmora.Engine;

/// <summary>What happens in the program, told to the console and kept for tests and the developer panel. Any thread may write.</summary>
public static class Log
{
    const int Kept = 500;

    static readonly Queue<LogLine> Lines = new(Kept);

    /// <summary>The least level that is written.</summary>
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

    /// <summary>Writes what helps to find a fault; costs next to nothing while the level is off.</summary>
    public static void Debug(ref LogText text)
    {
        if (Level <= LogLevel.Debug)
            Write(LogLevel.Debug, text.Finish());
    }

    /// <summary>Writes what helps to find a fault.</summary>
    public static void Debug(string text) => Write(LogLevel.Debug, text);

    /// <summary>Writes what happens in the normal course.</summary>
    public static void Info(string text) => Write(LogLevel.Info, text);

    /// <summary>Writes what went wrong and was coped with.</summary>
    public static void Warning(string text) => Write(LogLevel.Warning, text);

    /// <summary>Writes what went wrong and is missed by the player.</summary>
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
            // Desktops write what programs say into a file, and its disk may be full.
        }
    }
}
