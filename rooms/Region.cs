namespace Skirmora.Rooms;

/// <summary>A part of the world with its own servers.</summary>
/// <param name="Name">Short, such as "eu".</param>
/// <param name="Open">Starts a connection to the server with this address, or to any of the region's servers if the address is empty.</param>
public sealed record Region(string Name, Func<string, IConnection> Open)
{
    /// <summary>The network address of its servers; null in tests.</summary>
    public Uri? Address { get; init; }
}
