using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms.Tests;

/// <summary>A player's line to the service. It can be cut without a word to the service, and stays so for every new connection.</summary>
/// <param name="connect">Starts a connection, as that of a region.</param>
public sealed class Cable(Func<string, IConnection> connect)
{
    public Cable(RoomService service, string userId)
        : this(_ => new LocalConnection(service, userId))
    {
    }

    /// <summary>Hears what the player sends.</summary>
    public Action<byte[]> Overhear { get; set; } = _ => { };

    public bool IsCut { get; set; }

    public IConnection Connect(string server) => new Wire(this, connect(server));

    sealed class Wire(Cable cable, IConnection inner) : IConnection
    {
        bool isBroken;

        public bool IsOpen => !(isBroken |= cable.IsCut) && inner.IsOpen;

        public void Send(byte[] message)
        {
            cable.Overhear(message);
            if (IsOpen)
                inner.Send(message);
        }

        public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
        {
            message = null;
            return !(isBroken |= cable.IsCut) && inner.TryReceive(out message);
        }

        public void Close()
        {
            if (IsOpen)
                inner.Close();
        }
    }
}
