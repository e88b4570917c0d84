namespace Skirmora.Engine;

/// <summary>One line of the log, with the UTC time at which it was written.</summary>
public readonly record struct LogLine(DateTime Time, LogLevel Level, string Text)
{
    public override string ToString() => $"{Time:HH:mm:ss.fff} {Level}: {Text}";
}
