using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms.Tests;

/// <summary>A connection that can be cut without a word to the service.</summary>
sealed class Cable(IConnection inner, bool isCut) : IConnection
{
    bool isCut = isCut;

    public bool IsOpen => !isCut && inner.IsOpen;

    public void Cut() => isCut = true;

    public void Send(byte[] message)
    {
        if (!isCut)
            inner.Send(message);
    }

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
    {
        message = null;
        return !isCut && inner.TryReceive(out message);
    }

    public void Close()
    {
        if (!isCut)
            inner.Close();
    }
}
