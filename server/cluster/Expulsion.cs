namespace Skirmora.Server;

/// <summary>
/// When a server has stood still for a while, the others of its cluster have given it up, and it can only join again as a new one. So it stops in
/// order, and its players find another server at once.
/// </summary>
sealed class Expulsion(IHostApplicationLifetime program, ILogger<Expulsion> log) : IFatalErrorHandler
{
    public bool IsUnexpected(Exception exception) => true;

    public void OnFatalException(object? sender, string? context, Exception? exception)
    {
        log.LogError("This server ends, because it has lost its cluster. Once it is started again, it can join as a new one.");
        program.StopApplication();
    }
}
