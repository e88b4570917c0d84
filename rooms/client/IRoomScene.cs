namespace Skirmora.Rooms;

/// <summary>What a room needs from the game: its maps and its objects.</summary>
public interface IRoomScene
{
    /// <summary>Replaces the current map, and calls <paramref name="loaded"/> when that is done. Nothing else happens in the room until then.</summary>
    void Load(string map, Action loaded);

    /// <summary>
    /// Creates and activates this peer's copy of a shared object, whose components declare which calls they receive. Returns false to refuse an object
    /// with an unknown template or impossible values.
    /// </summary>
    bool Create(SharedObject made);

    /// <summary>
    /// Limits a value from another player to what the game can handle. All values of objects, calls and streams pass through here; any text among
    /// them is a name.
    /// </summary>
    Value Cut(Value value) => value;

    /// <summary>Removes this peer's copy of a shared object.</summary>
    void Destroy(SharedObject gone);
}
