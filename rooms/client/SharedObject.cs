using System.Numerics;

namespace Skirmora.Rooms;

/// <summary>An object that exists on every peer of the room. Its copies communicate through remote calls and the owner's stream.</summary>
public sealed partial class SharedObject
{
    readonly SharedObjects objects;
    Action<List<Value>>? writeStream;
    Action<ReadOnlySpan<Value>>? readStream;

    internal SharedObject(SharedObjects objects, int id) => (this.objects, Id) = (objects, id);

    /// <summary>
    /// This peer's copy has been created and activated, and can now use its values. Raised once on every peer, including the one that made the
    /// object.
    /// </summary>
    public event Action? Made;

    /// <summary>The room has a new master.</summary>
    public event Action<RoomPlayer>? MasterChanged;

    /// <summary>The same on every peer, unique in the room, and never a player's number.</summary>
    public int Id { get; }

    /// <summary>The template it was made from; empty for an object that every peer creates locally.</summary>
    public string Template { get; init; } = "";

    /// <summary>Where it was made.</summary>
    public Vector3 Position { get; init; }

    /// <summary>A number that the game can use for any purpose.</summary>
    public byte Group { get; init; }

    /// <summary>The values that it was created with.</summary>
    public IReadOnlyList<Value> Values { get; init; } = [];

    /// <summary>
    /// The shared time in seconds at which it was made. If its maker was disconnected at the time, this is shortly before the others received it.
    /// </summary>
    public double MadeAt { get; init; }

    /// <summary>Whether it belongs to the room. Then the master owns it, and it stays when the player who made it leaves.</summary>
    public bool BelongsToRoom { get; init; }

    /// <summary>The number of the player who made it; 0 for an object that every peer creates locally.</summary>
    public int Maker => ObjectIds.MakerOf(Id);

    /// <summary>Whether only this object's maker can have assigned this id.</summary>
    public bool IsOfItsMaker(int id) => ObjectIds.MakerOf(id) == Maker;

    /// <summary>
    /// The player who controls it; for an object of the room, always the master. Setting this sends nothing, so every peer has to set it.
    /// </summary>
    public RoomPlayer? Owner
    {
        get => BelongsToRoom ? objects.Room.Master : field;
        set;
    }

    /// <summary>Whether this peer controls it.</summary>
    public bool IsMine => BelongsTo(objects.Room.Local, objects.Room.IsMaster);

    /// <summary>Whether it still exists.</summary>
    public bool IsAlive => objects.Find(Id) == this;

    internal bool BelongsTo(RoomPlayer player, bool isMaster) => BelongsToRoom ? isMaster : Owner == player;

    /// <summary>
    /// Makes a remote call to the copies of this object. If this peer is included, its receiver runs immediately. A call that wouldn't be accepted
    /// from this player isn't sent.
    /// </summary>
    public void Call(string name, To to, params ReadOnlySpan<Value> values) => objects.Call(this, name, to, values);

    /// <summary>Twice a second the owner's copy writes its state, and the other copies read it.</summary>
    public void Stream(Action<List<Value>> write, Action<ReadOnlySpan<Value>> read) => (writeStream, readStream) = (write, read);

    /// <summary>Removes it on every peer if this player controls it, otherwise only on this peer.</summary>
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
