namespace Skirmora.Rooms;

/// <summary>What a room needs of the game: its maps and its objects.</summary>
public interface IRoomScene
{
    /// <summary>Loads a map in place of all others, then says so. Nothing else happens in the room until then.</summary>
    void Load(string map, Action loaded);

    /// <summary>
    /// Makes and activates what stands for a shared object on this peer; its parts declare here what they receive.
    /// False refuses the object: there is no such template, or its values can't be true.
    /// </summary>
    bool Create(SharedObject made);

    /// <summary>
    /// Cuts a value from another player down to what the game can hold. Objects, receivers and streams get nothing else, and any text among
    /// them is a name.
    /// </summary>
    Value Cut(Value value) => value;

    /// <summary>The shared object is gone, and so is what stands for it.</summary>
    void Destroy(SharedObject gone);
}
