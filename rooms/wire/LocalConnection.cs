using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms;

/// <summary>A connection to a service in the same process: messages arrive at once.</summary>
public sealed class LocalConnection : IConnection
{
    readonly Queue<byte[]> arrived = new();
    readonly RoomService service;
    readonly Visitor visitor;

    public LocalConnection(RoomService service, string userId, string home = "")
    {
        this.service = service;
        visitor = service.Connect(userId, arrived.Enqueue, () => IsOpen = false, home);
    }

    public bool IsOpen { get; private set; } = true;

    public void Send(byte[] message)
    {
        if (IsOpen)
            service.Receive(visitor, message);
    }

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message) => arrived.TryDequeue(out message);

    public void Close()
    {
        IsOpen = false;
        service.Disconnect(visitor);
    }
}
