namespace Skirmora.Rooms;

/// <summary>A place where servers stand.</summary>
/// <param name="Name">Short, such as "eu".</param>
/// <param name="Open">Starts a connection to the server with this address, or to any server there if it is empty.</param>
public sealed record Region(string Name, Func<string, IConnection> Open)
{
    /// <summary>Where its servers are on the network; none for those of a test.</summary>
    public Uri? Address { get; init; }
}
