using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms;

/// <summary>A connection to a service in the same process: messages arrive at once, unless the user has to wait.</summary>
public sealed class LocalConnection : IConnection, IPeer
{
    readonly Queue<byte[]> leaving = new();
    readonly Queue<byte[]> arrived = new();
    readonly RoomService service;
    readonly Visitor visitor;

    public LocalConnection(RoomService service, string userId, string home = "")
    {
        this.service = service;
        visitor = service.Connect(userId, this, home);
    }

    public bool IsOpen { get; private set; } = true;

    int IPeer.Waiting => 0;

    void IPeer.Send(byte[] message) => arrived.Enqueue(message);

    void IPeer.Close() => IsOpen = false;

    public void Send(byte[] message)
    {
        leaving.Enqueue(message);
        PassOn();
    }

    void PassOn()
    {
        while (IsOpen && leaving.TryPeek(out var message) && service.Receive(visitor, message) <= 0)
            leaving.Dequeue();
    }

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
    {
        PassOn();
        return arrived.TryDequeue(out message);
    }

    public void Close()
    {
        IsOpen = false;
        service.Disconnect(visitor);
    }
}
