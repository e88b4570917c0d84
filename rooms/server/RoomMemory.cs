namespace Skirmora.Rooms;

/// <summary>The messages sent to a player who joins late: the creation of all existing shared objects, and the stored calls, in order.</summary>
sealed class RoomMemory
{
    /// <param name="Number">Rises with every entry in the room.</param>
    /// <param name="Author">The player who created the object or made the call.</param>
    /// <param name="Stays">Whether it is kept after its author has left the room.</param>
    /// <param name="News">The message as everybody received it.</param>
    readonly record struct Entry(int Number, int Author, bool Stays, byte[] News)
    {
        /// <summary>What it costs to send it to a newcomer.</summary>
        public int Work => Limits.WorkFor(News.Length);
    }

    /// <summary>Used as the owner of objects that belong to the room.</summary>
    public const int Nobody = 0;

    // Each object's entries, in the order in which they were stored.
    readonly Dictionary<int, List<Entry>> entries = [];
    // The owner of each existing object. When a player leaves, their objects are removed.
    readonly Dictionary<int, int> owners = [];
    readonly Dictionary<int, int> workOfAuthors = [];
    int last;

    /// <summary>What it would cost to send everything to a newcomer. It takes up about as much memory.</summary>
    public int Work { get; private set; }

    /// <summary>
    /// Whether the room has no space for more objects. A player who tries to add one anyway isn't disconnected, because former masters may have
    /// filled it.
    /// </summary>
    public bool IsFull => Work >= Limits.RoomMemory;

    /// <summary>Whether no more calls can be stored. The rest of the space is for objects, such as the armies of new players.</summary>
    public bool IsFullOfCalls => Work >= Limits.RoomMemory / 2;

    public bool Holds(int id) => owners.ContainsKey(id);

    public int OwnerOf(int id) => owners[id];

    public void Make(int id, int maker, bool belongsToRoom, byte[] news)
    {
        Add(id, new Entry(++last, maker, belongsToRoom, news));
        owners.Add(id, belongsToRoom ? Nobody : maker);
    }

    public void Keep(int id, int caller, byte[] news) => Add(id, new Entry(++last, caller, Stays: false, news));

    void Add(int id, Entry entry)
    {
        if (workOfAuthors.GetValueOrDefault(entry.Author) + entry.Work > Limits.Memory)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"Player {entry.Author} fills the room's memory.");
        if (!entries.TryGetValue(id, out var ofObject))
            entries.Add(id, ofObject = []);
        ofObject.Add(entry);
        Count(entry.Author, entry.Work);
    }

    void Count(int author, int change)
    {
        Work += change;
        workOfAuthors[author] = workOfAuthors.GetValueOrDefault(author) + change;
    }

    public void Forget(int id)
    {
        owners.Remove(id);
        Remove(id, _ => true);
    }

    /// <summary>Removes the player's own objects, and its calls on others' objects.</summary>
    public void ForgetPlayer(int actor)
    {
        foreach (var (id, owner) in owners)
        {
            if (owner == actor)
                Forget(id);
        }
        foreach (var id in entries.Keys)
            Remove(id, entry => entry.Author == actor && !entry.Stays);
    }

    void Remove(int id, Predicate<Entry> match)
    {
        if (!entries.TryGetValue(id, out var ofObject))
            return;
        foreach (var entry in ofObject.FindAll(match))
            Count(entry.Author, -entry.Work);
        ofObject.RemoveAll(match);
        if (ofObject.Count == 0)
            entries.Remove(id);
    }

    public void Tell(Member newcomer)
    {
        foreach (var entry in entries.Values.SelectMany(ofObject => ofObject).OrderBy(entry => entry.Number))
            newcomer.Send(entry.News, isShared: true);
    }

    /// <summary>Sends a player all stored messages about one object.</summary>
    public void Tell(Member member, int id)
    {
        foreach (var entry in entries.GetValueOrDefault(id, []))
            member.Send(entry.News);
    }
}
