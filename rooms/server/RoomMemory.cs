namespace Skirmora.Rooms;

/// <summary>The messages sent to a player who joins late: the creation of all existing shared objects, and the stored calls, in order.</summary>
sealed class RoomMemory
{
    /// <param name="Object">The object that was created or called.</param>
    /// <param name="Author">The player who created it or made the call.</param>
    /// <param name="Stays">Whether it is kept after its author has left the room.</param>
    /// <param name="News">The message as everybody received it.</param>
    readonly record struct Entry(int Object, int Author, bool Stays, byte[] News)
    {
        /// <summary>What it costs to send it to a newcomer.</summary>
        public int Work => Limits.WorkFor(News.Length);
    }

    /// <summary>Used as the owner of objects that belong to the room.</summary>
    public const int Nobody = 0;

    readonly List<Entry> entries = [];
    // The owner of each existing object. When a player leaves, their objects are removed.
    readonly Dictionary<int, int> owners = [];
    int work;

    /// <summary>
    /// Whether the room has no space for more objects. A player who tries to add one anyway isn't disconnected, because former masters may have
    /// filled it.
    /// </summary>
    public bool IsFull => work >= Limits.RoomMemory;

    /// <summary>Whether no more calls can be stored. The rest of the space is for objects, such as the armies of new players.</summary>
    public bool IsFullOfCalls => work >= Limits.RoomMemory / 2;

    public bool Holds(int id) => owners.ContainsKey(id);

    public int OwnerOf(int id) => owners[id];

    public void Make(int id, int maker, bool belongsToRoom, byte[] news)
    {
        Add(new Entry(id, maker, belongsToRoom, news));
        owners.Add(id, belongsToRoom ? Nobody : maker);
    }

    public void Keep(int id, int caller, bool byMaster, byte[] news) => Add(new Entry(id, caller, byMaster, news));

    void Add(Entry entry)
    {
        if (entries.Where(other => other.Author == entry.Author).Sum(other => other.Work) + entry.Work > Limits.Memory)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"Player {entry.Author} fills the room's memory.");
        entries.Add(entry);
        work += entry.Work;
    }

    public void Forget(int id)
    {
        owners.Remove(id);
        Remove(entry => entry.Object == id);
    }

    /// <summary>Removes the player's own objects, and its calls on others' objects unless it made them as the master.</summary>
    public void ForgetPlayer(int actor)
    {
        foreach (var (id, owner) in owners)
        {
            if (owner == actor)
                owners.Remove(id);
        }
        Remove(entry => (entry.Author == actor && !entry.Stays) || (!ObjectIds.IsPlaced(entry.Object) && !Holds(entry.Object)));
    }

    void Remove(Predicate<Entry> match)
    {
        entries.RemoveAll(match);
        work = entries.Sum(entry => entry.Work);
    }

    public void Tell(Member newcomer)
    {
        foreach (var entry in entries)
            newcomer.Send(entry.News);
    }

    /// <summary>Sends a player all stored messages about one object.</summary>
    public void Tell(Member member, int id)
    {
        foreach (var entry in entries.Where(entry => entry.Object == id))
            member.Send(entry.News);
    }
}
