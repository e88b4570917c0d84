using System.Numerics;

namespace Skirmora.Rooms;

/// <summary>An object that exists on every peer of the room. Its copies talk through remote calls and the owner's stream.</summary>
public sealed partial class SharedObject
{
    readonly SharedObjects objects;
    Action<List<Value>>? writeStream;
    Action<ReadOnlySpan<Value>>? readStream;

    internal SharedObject(SharedObjects objects, int id) => (this.objects, Id) = (objects, id);

    /// <summary>The object has been made on this peer and is active; now its values count. Raised once, on the maker's own peer too.</summary>
    public event Action? Made;

    /// <summary>The room has a new master.</summary>
    public event Action<RoomPlayer>? MasterChanged;

    /// <summary>The same on every peer, unique in the room, and never a player's number.</summary>
    public int Id { get; }

    /// <summary>The template it was made from; empty for an object that every peer makes for itself.</summary>
    public string Template { get; init; } = "";

    /// <summary>Where it was made.</summary>
    public Vector3 Position { get; init; }

    /// <summary>A mark that its maker gave it.</summary>
    public byte Group { get; init; }

    /// <summary>What its maker said about it.</summary>
    public IReadOnlyList<Value> Values { get; init; } = [];

    /// <summary>The shared time in seconds at which it was made; if its maker had fallen silent, a moment before the others heard of it.</summary>
    public double MadeAt { get; init; }

    /// <summary>Whether it is the room's: then it belongs to whoever is master, and outlasts the player who made it.</summary>
    public bool BelongsToRoom { get; init; }

    /// <summary>The number of the player who made it; 0 for an object that every peer makes for itself.</summary>
    public int Maker => ObjectIds.MakerOf(Id);

    /// <summary>Whether an id is one that only the maker of this object gives out.</summary>
    public bool IsOfItsMaker(int id) => ObjectIds.MakerOf(id) == Maker;

    /// <summary>Who runs it; for an object of the room, always the master. Setting it tells nobody: every peer does the same.</summary>
    public RoomPlayer? Owner
    {
        get => BelongsToRoom ? objects.Room.Master : field;
        set;
    }

    /// <summary>Whether this peer runs it.</summary>
    public bool IsMine => BelongsTo(objects.Room.Local, objects.Room.IsMaster);

    /// <summary>Whether it is still shared.</summary>
    public bool IsAlive => objects.Find(Id) == this;

    internal bool BelongsTo(RoomPlayer player, bool isMaster) => BelongsToRoom ? isMaster : Owner == player;

    /// <summary>
    /// Calls the receivers of this name on the copies of this object. If this peer is meant too, it runs inside the call.
    /// Calls that the receivers wouldn't accept from this player aren't sent.
    /// </summary>
    public void Call(string name, To to, params ReadOnlySpan<Value> values) => objects.Call(this, name, to, values);

    /// <summary>Twice a second the owner's copy writes its state, and the other copies read it.</summary>
    public void Stream(Action<List<Value>> write, Action<ReadOnlySpan<Value>> read) => (writeStream, readStream) = (write, read);

    /// <summary>Removes it on every peer if it is this player's, otherwise on this peer alone.</summary>
    public void Destroy() => objects.Destroy(this);

    internal void Tell() => Made?.Invoke();

    internal void TellMaster(RoomPlayer master) => MasterChanged?.Invoke(master);

    internal bool Write(List<Value> state)
    {
        writeStream?.Invoke(state);
        return writeStream != null;
    }

    internal void Read(ReadOnlySpan<Value> state) => readStream?.Invoke(state);
}
