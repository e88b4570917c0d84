namespace Skirmora;

/// <summary>
/// Connects a scene object with its copies on the other peers. The object's other components use their <c>Created</c> hook to register handlers for
/// remote calls.
/// </summary>
public sealed class NetworkView : Component
{
    /// <summary>The number of the object that runs the match. Objects of the map have higher numbers.</summary>
    public const int Match = 0;

    int? number;
    SharedObject? shared;

    /// <summary>For an object that is part of a map, which gives it a number.</summary>
    public NetworkView()
    {
    }

    /// <summary>For any other object that exists on every peer, with the same number everywhere.</summary>
    public NetworkView(int number) => this.number = number;

    /// <summary>For an object that one peer has created for everybody.</summary>
    public NetworkView(SharedObject shared) => this.shared = shared;

    /// <summary>Not available before the <c>Created</c> hook: while a map is being built, the previous map may still be using the numbers.</summary>
    public SharedObject Shared => shared ??= Multiplayer.Client.Room.Objects.Place(
        number ?? throw new InvalidOperationException($"'{Object.Name}' is of no map that could number it."));

    protected override void Created() => _ = Shared;

    protected override void Destroyed() => shared?.Destroy();

    /// <summary>Numbers the objects of a map in order. The numbers only depend on the map, so they are the same on every peer.</summary>
    public static IEnumerable<SceneObject> Number(IEnumerable<SceneObject> map)
    {
        var last = Match;
        List<NetworkView> views = [];
        foreach (var item in map)
        {
            views.Clear();
            item.CollectInChildren(views, includeInactive: true);
            foreach (var view in views)
                view.number ??= ++last;
            yield return item;
        }
    }
}
