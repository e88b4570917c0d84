using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms.Tests;

/// <summary>A player's connection to the service. It can be cut without telling the service, and then stays cut for every new connection.</summary>
/// <param name="open">Starts a connection to the server with this address, or to the usual one if the address is empty.</param>
public sealed class Cable(Func<string, IConnection> open)
{
    readonly List<Wire> wires = [];

    public Cable(RoomService service, string userId, string home = "")
        : this(_ => new LocalConnection(service, userId, home))
    {
    }

    /// <summary>Starts a connection to the service.</summary>
    public Func<string, IConnection> Open { get; set; } = open;

    /// <summary>Receives a copy of everything that the player sends.</summary>
    public Action<byte[]> Overhear { get; set; } = _ => { };

    public bool IsCut { get; set; }

    /// <summary>Which of the player's messages get lost, although the connection stays open.</summary>
    public Func<byte[], bool> Loses { get; set; } = _ => false;

    /// <summary>Whether the service has answered everything that needs an answer.</summary>
    public bool IsAnswered => wires.TrueForAll(wire => wire.IsAnswered);

    public IConnection Connect(string server)
    {
        var wire = new Wire(this, Open(server));
        wires.Add(wire);
        return wire;
    }

    sealed class Wire(Cable cable, IConnection inner) : IConnection
    {
        readonly Queue<byte[]> arrived = new();
        int questions;
        bool isBroken;

        public bool IsOpen => !IsBroken && (inner.IsOpen || arrived.Count > 0);

        bool IsBroken => isBroken |= cable.IsCut;

        public bool IsAnswered
        {
            get
            {
                TakeIn();
                return questions == 0 || IsBroken || !inner.IsOpen;
            }
        }

        public void Send(byte[] message)
        {
            cable.Overhear(message);
            if (!IsOpen || cable.Loses(message))
                return;
            if ((ClientMessage)message[0] is ClientMessage.Ping or ClientMessage.Hello or ClientMessage.Resume)
                questions++;
            inner.Send(message);
        }

        void TakeIn()
        {
            while (!IsBroken && inner.TryReceive(out var message))
            {
                arrived.Enqueue(message);
                if ((ServerMessage)message[0] is ServerMessage.Pong or ServerMessage.Welcome or ServerMessage.Resumed)
                    questions--;
            }
        }

        public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
        {
            TakeIn();
            message = null;
            return !IsBroken && arrived.TryDequeue(out message);
        }

        public void Close()
        {
            if (!IsOpen)
                return;
            questions = 0;
            inner.Close();
        }
    }
}
