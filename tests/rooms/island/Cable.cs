using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms.Tests;

/// <summary>A player's connection, which can be cut without a word to the service.</summary>
sealed class Cable(IConnection inner, Islander player) : IConnection
{
    bool isCut = player.IsCut;

    public bool IsOpen => !isCut && inner.IsOpen;

    public void Cut() => isCut = true;

    public void Send(byte[] message)
    {
        player.Overhear(message);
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
