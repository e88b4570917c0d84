namespace Skirmora.Rooms;

/// <summary>A place where servers stand.</summary>
/// <param name="Name">Short, such as "eu".</param>
/// <param name="Open">Starts a connection to a server there.</param>
public sealed record Region(string Name, Func<IConnection> Open);
