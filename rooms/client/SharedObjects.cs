using System.Numerics;
using System.Runtime.InteropServices;

namespace Skirmora.Rooms;

/// <summary>The shared objects of a room, their calls and their streams.</summary>
public sealed class SharedObjects
{
    readonly ServerTalk talk;
    readonly IRoomScene scene;
    readonly Action<string> log;
    readonly Dictionary<int, SharedObject> objects = [];
    readonly HashSet<int> reserved = [];
    // Objects that a master made for the room, but this peer refused. They take up space on the server until the next master removes them.
    readonly HashSet<int> refused = [];
    readonly Value[] values = new Value[Limits.Values];
    readonly List<Value> state = [];
    readonly MessageWriter streams = new();
    int lastId;

    // When the call or the object that is being handled was sent; null while none is being handled.
    double? saidAt;

    internal SharedObjects(ServerTalk talk, IRoomScene scene, CurrentRoom room, Action<string> log) =>
        (this.talk, this.scene, Room, this.log) = (talk, scene, room, log);

    internal CurrentRoom Room { get; }

    internal bool IsHearing => saidAt != null;

    internal double NewsAge => saidAt is { } time ? Math.Max(0, talk.Time - time) : 0;

    /// <summary>Every existing shared object.</summary>
    public IReadOnlyCollection<SharedObject> All => objects.Values;

    /// <summary>The object with that id; null if there is none.</summary>
    public SharedObject? Find(int id) => objects.GetValueOrDefault(id);

    /// <summary>Makes an object of this player on every peer. Returns null outside of a room, or if the scene refuses the object.</summary>
    public SharedObject? Make(string template, Vector3 position, params ReadOnlySpan<Value> about) =>
        Make(group: 0, belongsToRoom: false, template, position, about);

    /// <summary>Makes an object of the room on every peer. Only the master can.</summary>
    public SharedObject? MakeForRoom(string template, Vector3 position, params ReadOnlySpan<Value> about) =>
        Make(group: 0, belongsToRoom: true, template, position, about);

    /// <summary>Makes an object of this player, or of the room, with a number that the game can use for any purpose.</summary>
    public SharedObject? Make(byte group, bool belongsToRoom, string template, Vector3 position, params ReadOnlySpan<Value> about)
    {
        if (!Room.IsJoined || (belongsToRoom && !Room.IsMaster))
        {
            log($"{template} can't be made here and now.");
            return null;
        }
        using var memory = talk.Memory.Count();
        var made = new SharedObject(this, FreeId())
        {
            Template = template,
            Position = position,
            Group = group,
            BelongsToRoom = belongsToRoom,
            Values = about.ToArray(),
            MadeAt = talk.Time,
            Owner = Room.Local,
        };
        // Sent before the object is created here, because it may make its first calls while it is being created.
        talk.Writer.Start(ClientMessage.Make).Double(made.MadeAt)
            .Number(made.Id).Text(template).Vector(position).Byte(group).Bool(belongsToRoom).Values(about);
        talk.Send();
        if (Add(made, said: null))
            return made;
        Send(ClientMessage.Destroy, made.Id);
        return null;
    }

    bool Add(SharedObject made, double? said)
    {
        objects.Add(made.Id, made);
        // An object that is made while a call is being handled counts as made now, not when the call was sent.
        var (isTaken, before) = (false, saidAt);
        saidAt = said;
        try
        {
            isTaken = scene.Create(made);
            using var begun = talk.Memory.LeaveOut();
            if (isTaken)
                made.Tell();
        }
        finally
        {
            saidAt = before;
            // This also runs if creating the object throws.
            if (!isTaken)
                Refuse(made);
        }
        return isTaken;
    }

    void Refuse(SharedObject made)
    {
        log($"{made.Template} {made.Id} of player {made.Maker} is refused.");
        Remove(made);
        if (made.BelongsToRoom && made.Maker != Room.Local.Actor)
            refused.Add(made.Id);
    }

    /// <summary>
    /// Shares an object that every peer creates locally, such as a part of the map. It belongs to the room. All peers must give it the same number
    /// (0 or higher), and no other existing object may be using it.
    /// </summary>
    public SharedObject Place(int number)
    {
        var placed = new SharedObject(this, ObjectIds.Of(0, number)) { BelongsToRoom = true };
        if (!ObjectIds.IsPlaced(placed.Id) || !objects.TryAdd(placed.Id, placed))
            throw new ArgumentException($"The number {number} isn't free.", nameof(number));
        return placed;
    }

    /// <summary>Reserves an id that no shared object will get, for something that needs one without being shared itself, such as a bot.</summary>
    public int ReserveId()
    {
        var id = FreeId();
        reserved.Add(id);
        return id;
    }

    /// <summary>Releases a reserved id.</summary>
    public void ReleaseId(int id) => reserved.Remove(id);

    // Reuses an id as late as possible, so that a late call to a removed object doesn't reach a new one.
    int FreeId()
    {
        for (var tries = 1; tries < ObjectIds.Block; tries++)
        {
            lastId = lastId % (ObjectIds.Block - 1) + 1;
            var id = ObjectIds.Of(Room.Local.Actor, lastId);
            if (!objects.ContainsKey(id) && !reserved.Contains(id))
                return id;
        }
        throw new InvalidOperationException("This player has used up its ids.");
    }

    internal void Destroy(SharedObject gone)
    {
        if (!gone.IsAlive)
            return;
        if (gone.Maker != 0 && gone.IsMine)
            Send(ClientMessage.Destroy, gone.Id);
        Remove(gone);
    }

    void Send(ClientMessage kind, int id)
    {
        using var memory = talk.Memory.Count();
        talk.Writer.Start(kind).Number(id);
        talk.Send();
    }

    void Remove(SharedObject gone)
    {
        if (objects.Remove(gone.Id))
            scene.Destroy(gone);
    }

    internal void RemoveOf(int actor)
    {
        foreach (var shared in objects.Values.ToArray())
        {
            if (shared.Maker == actor && !shared.BelongsToRoom)
                Remove(shared);
        }
    }

    /// <summary>Called when the room has been left. Removes its objects, except those that every peer created locally.</summary>
    internal void Clear()
    {
        foreach (var shared in objects.Values.ToArray())
        {
            if (shared.Maker != 0)
                Remove(shared);
        }
        reserved.Clear();
        refused.Clear();
    }

    internal void TellMaster(RoomPlayer master)
    {
        if (Room.IsMaster)
        {
            foreach (var id in refused)
                Send(ClientMessage.Destroy, id);
            refused.Clear();
        }
        foreach (var shared in objects.Values.ToArray())
            shared.TellMaster(master);
    }

    internal void Call(SharedObject on, string name, To to, ReadOnlySpan<Value> about)
    {
        using var memory = talk.Memory.Count();
        var key = Receiver.Key(name);
        var receiver = on.FindReceiver(key);
        if (!Room.IsJoined || !on.IsAlive)
        {
            log($"{name} is called on what isn't shared.");
            return;
        }
        if (receiver != null && !IsAllowed(receiver, on, Room.Local, to.IsPublic, Room.IsMaster && !to.IsKept))
        {
            log($"{name} isn't sent: {WhyNot(receiver, on, Room.Local, Room.IsMaster)}.");
            return;
        }
        var isMeant = to.Who switch
        {
            To.Circle.All => true,
            To.Circle.Master => Room.IsMaster,
            To.Circle.Player => to.Actor == Room.Local.Actor,
            _ => false,
        };
        if (!isMeant || to.Who == To.Circle.All)
        {
            to.Write(talk.Writer.Start(ClientMessage.Call));
            talk.Writer.Double(talk.Time).Number(on.Id).Int(key).Values(about);
            talk.Send();
        }
        if (isMeant && receiver == null)
            log($"{on.Template} {on.Id} doesn't receive {name}.");
        else if (isMeant)
            Run(receiver!, Room.Local, said: null, about);
    }

    static bool IsAllowed(Receiver receiver, SharedObject on, RoomPlayer caller, bool isPublic, bool isMaster) =>
        receiver.From.HasFlag(From.Anybody)
        || (isPublic && receiver.From.HasFlag(From.Master) && isMaster)
        || (isPublic && receiver.From.HasFlag(From.Owner) && on.BelongsTo(caller, isMaster));

    static string WhyNot(Receiver receiver, SharedObject on, RoomPlayer caller, bool isMaster) =>
        IsAllowed(receiver, on, caller, isPublic: true, isMaster) ? "this call only counts To.All or To.Others" : "it isn't that player's to call";

    void Run(Receiver receiver, RoomPlayer caller, double? said, ReadOnlySpan<Value> about)
    {
        using var done = talk.Memory.LeaveOut();
        // A call made from inside a handler counts as sent now. It doesn't inherit the send time of the call being handled.
        var before = saidAt;
        saidAt = said;
        try
        {
            if (!receiver.Run(new Arguments(caller, about)))
                log($"{receiver.Name} from {caller} has other values than {string.Join<Type>(", ", receiver.Values)}.");
        }
        finally
        {
            saidAt = before;
        }
    }

    internal void Receive(ServerMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ServerMessage.Made:
                ReceiveMade(message);
                break;
            case ServerMessage.Destroyed:
                var id = message.Number();
                refused.Remove(id);
                if (Find(id) is { } gone)
                    Remove(gone);
                break;
            case ServerMessage.Called:
                ReceiveCall(message);
                break;
            case ServerMessage.Streamed:
                ReceiveStreams(message);
                break;
        }
    }

    void ReceiveMade(MessageReader message)
    {
        var (said, madeAt, id, template) = (message.Double(), message.Double(), message.Number(), message.Name());
        var (position, group, belongsToRoom) = (scene.Cut(message.Vector()).Or(Vector3.Zero), message.Byte(), message.Bool());
        var count = ReadValues(ref message);
        var made = new SharedObject(this, id)
        {
            Template = template,
            Position = position,
            Group = group,
            BelongsToRoom = belongsToRoom,
            Values = values[..count],
            MadeAt = madeAt,
            Owner = Room.Find(ObjectIds.MakerOf(id)),
        };
        Add(made, said);
    }

    void ReceiveCall(MessageReader message)
    {
        var (caller, isPublic, isMaster, said) = (ReadCaller(ref message), message.Bool(), message.Bool(), message.Double());
        var (id, key) = (message.Number(), message.Int());
        var count = ReadValues(ref message);
        // Calls to an object that has just been removed, or was refused, are ignored.
        if (Find(id) is not { } on)
            return;
        var receiver = on.FindReceiver(key);
        if (receiver == null)
            log($"{on.Template} {on.Id} doesn't receive the call {key:x8}.");
        else if (!IsAllowed(receiver, on, caller, isPublic, isMaster))
            log($"{receiver.Name} from {caller} is dropped: {WhyNot(receiver, on, caller, isMaster)}.");
        else
            Run(receiver, caller, said, values.AsSpan(0, count));
    }

    int ReadValues(ref MessageReader message)
    {
        var count = message.Values(values);
        for (var i = 0; i < count; i++)
            values[i] = scene.Cut(values[i]);
        return count;
    }

    // A stored call may come from somebody who has left.
    RoomPlayer ReadCaller(ref MessageReader message)
    {
        var actor = message.Number();
        return Room.Find(actor) ?? new RoomPlayer(actor, $"gone {actor}", "");
    }

    internal void SendStreams()
    {
        streams.Start(ClientMessage.Streams);
        var isEmpty = true;
        foreach (var shared in objects.Values)
        {
            state.Clear();
            if (!shared.IsMine || !shared.Write(state))
                continue;
            isEmpty = false;
            streams.Number(shared.Id).Values(CollectionsMarshal.AsSpan(state));
        }
        if (!isEmpty)
            talk.Send(streams);
    }

    void ReceiveStreams(MessageReader message)
    {
        var (sender, isMaster) = (ReadCaller(ref message), message.Bool());
        while (!message.Rest.IsEmpty)
        {
            var shared = Find(message.Number());
            var count = ReadValues(ref message);
            using var done = talk.Memory.LeaveOut();
            if (shared?.BelongsTo(sender, isMaster) == true)
                shared.Read(values.AsSpan(0, count));
        }
    }
}
