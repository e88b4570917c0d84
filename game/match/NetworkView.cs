namespace Skirmora;

/// <summary>Joins a scene object to its copies on the other peers. Its neighbours declare in their first hook what they receive.</summary>
public sealed class NetworkView(SharedObject shared) : Component
{
    /// <summary>The number of what leads the match. Objects of the map have higher ones.</summary>
    public const int Match = 0;

    /// <summary>For an object that every peer has by itself, such as one of the map: all give it the same number.</summary>
    public NetworkView(int number) : this(Multiplayer.Client.Room.Objects.Place(number))
    {
    }

    public SharedObject Shared { get; } = shared;

    protected override void Destroyed() => Shared.Destroy();
}
