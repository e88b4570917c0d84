using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Skirmora.Server.Tests;

/// <summary>Remembers the warnings that a server logs.</summary>
public sealed class Diary : ILoggerProvider, ILogger
{
    public ConcurrentQueue<string> Warnings { get; } = new();

    ILogger ILoggerProvider.CreateLogger(string categoryName) => this;

    bool ILogger.IsEnabled(LogLevel level) => level >= LogLevel.Warning;

    IDisposable? ILogger.BeginScope<TState>(TState state) => null;

    void ILogger.Log<TState>(LogLevel level, EventId id, TState state, Exception? fault, Func<TState, Exception?, string> format)
    {
        if (level >= LogLevel.Warning)
            Warnings.Enqueue($"{format(state, fault)} {fault}");
    }

    public void Dispose()
    {
    }
}
