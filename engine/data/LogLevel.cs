namespace Skirmora.Engine;

/// <summary>How important a line of the log is.</summary>
public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
}
