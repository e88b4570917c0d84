using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms;

/// <summary>A client's connection to a server: whole messages, in order, until it breaks.</summary>
public interface IConnection
{
    /// <summary>False once the connection is broken, refused or closed.</summary>
    bool IsOpen { get; }

    /// <summary>Sends a message, or keeps it until the connection is made. The array isn't changed afterwards.</summary>
    void Send(byte[] message);

    /// <summary>Takes the next message that has arrived, on the calling thread.</summary>
    bool TryReceive([MaybeNullWhen(false)] out byte[] message);

    /// <summary>Closes the connection once everything has been sent.</summary>
    void Close();
}
