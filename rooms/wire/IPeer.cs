namespace Skirmora.Rooms;

/// <summary>A peer, as the room service reaches it. None of this waits for the peer.</summary>
public interface IPeer
{
    /// <summary>How many messages haven't left yet, because the peer doesn't read them as fast as they come.</summary>
    int Waiting { get; }

    /// <summary>Sends a message as soon as possible. The array isn't changed afterwards.</summary>
    void Send(byte[] message);

    /// <summary>Closes the connection once everything has been sent. May be called twice, and after the peer has closed the connection.</summary>
    void Close();
}
